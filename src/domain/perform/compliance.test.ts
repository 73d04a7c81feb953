/*
 * Checks how an answer gets its verdict, from a picked option or a probe reading through to the
 * mark on the screen and the warning before completing. In the choice fixtures `selectedValueInt`
 * 0 stands for the label 'Yes', 1 for 'No' and 2 for 'Yes, partly'. The functions that judge, load
 * and clear answers change the question they are given, so the tests look at the same object
 * afterwards. Verdicts rest on `TASK_RULES` unless a test passes another profile.
 */
import { describe, expect, it } from 'vitest';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { isCompliance, nonComplianceWarning, shownCompliance } from './compliance';
import { clearAnswers, prepareAnswers } from './loaded-answers';
import { aChoice, aGroup, aProbeQuestion } from './questions.fixture';
import { getFormula, isNumericPerformFormat, selectByNewReading } from './readings';
import { TASK_RULES } from './rule-profile';

const countList = ['Yes', 'No', 'Yes, partly'];

describe('the verdict on an answer', () => {
  // Picks are judged in the order of the array, and the first one that does not count ends the
  // loop. With `[1, 0]` and the full list, 'No' counts but is no criterion, then 'Yes' makes the
  // answer compliant. With just 'Yes' in the list, 'No' already leaves the verdict open. The value
  // 9 has no option and format 14 is not a judged one, so both skip the loop and end as false
  // without counting.
  it.each<[string, number, QuestionLog, boolean | null, boolean]>([
    ['no criteria', 2, { selectedValueInt: 0, complianceCriteria: '' }, null, false],
    ['no answer', 2, { selectedValueInt: '-1' }, null, false],
    ['a dropdown counts without a list', 2, { selectedValueInt: '0' }, true, true],
    ['so does a single choice', 5, { selectedValueInt: 1 }, false, true],
    ['a radio list does not', 3, { selectedValueInt: 0 }, null, false],
    ['a counted radio', 3, { selectedValueInt: 0, countList }, true, true],
    ['whole labels only', 3, { selectedValueInt: 2, countList }, false, true],
    [
      'an answer outside the count list',
      2,
      { selectedValueInt: 1, countList: 'Yes|Not now' },
      null,
      false,
    ],
    ['an answer without an option', 2, { selectedValueInt: 9 }, false, false],
    ['one compliant pick is enough', 4, { selectedValueArray: [1, 0], countList }, true, true],
    ['no compliant pick', 4, { selectedValueArray: ['1'], countList }, false, true],
    [
      'a first pick that does not count',
      4,
      { selectedValueArray: [1, 0], countList: ['Yes'] },
      null,
      false,
    ],
    ['no pick', 4, { selectedValueArray: [], countList }, null, false],
    ['a scan question is never counted', 14, { selectedValueInt: 0 }, false, false],
  ])('%s', (_, format, more, compliance, count) => {
    const question = aChoice(format, { complianceCriteria: 'Yes', ...more });
    // The order matters: `isCompliance` sets `question.count` as a side effect, so the count has
    // to be read after the call.
    expect([isCompliance(question), question.count]).toEqual([compliance, count]);
  });

  it('follows the profile of the screen', () => {
    // The default rules call this answer compliant, because a dropdown counts without a list. With
    // `countsWithoutList` emptied nothing makes it count, and the verdict stays open.
    const question = aChoice(2, { complianceCriteria: 'Yes', selectedValueInt: 0 });
    expect(isCompliance(question, { ...TASK_RULES, countsWithoutList: [] })).toBeNull();
  });

  it('is marked only where it counts and marks are on', () => {
    const judged = aChoice(2, { compliance: false, count: true });
    expect(shownCompliance(judged, { complianceNoShow: false })).toBe(false);
    expect(shownCompliance(judged, { complianceNoShow: true })).toBeNull();
    expect(shownCompliance({ ...judged, count: false }, { complianceNoShow: false })).toBeNull();
  });
});

describe('a reading', () => {
  // Skips the placeholder, so position 0 of the result belongs to `selectedValueInt` 0.
  const disabled = ({ optionList }: QuestionLog) =>
    optionList?.slice(1).map((option) => option.disabled);

  it('selects the option of its formula and rules out the others', () => {
    const question = aProbeQuestion({ temperature: 50, selectedValueInt: 0 });
    selectByNewReading(question);
    expect([question.selectedValueInt, getFormula(question)]).toEqual([1, '(>= 45)']);
    expect(disabled(question)).toEqual([true, false, false]);
  });

  it('that meets no formula clears the answer and is not compliant; a later pick stays', () => {
    const question = aProbeQuestion({
      temperature: 43,
      selectedValueInt: 0,
      complianceCriteria: 'Yes|Yes, partly',
    });
    // 43 meets none of the formulas, so the answer is emptied. The verdict then finds no chosen
    // value, and the reading turns it into a counted failure instead of an open one.
    selectByNewReading(question);
    expect([isCompliance(question), question.count, question.selectedValueInt]).toEqual([
      false,
      true,
      null,
    ]);
    // `isCompliance` follows the reading again before it judges. That pass must not clear a pick
    // made by hand after the reading.
    question.selectedValueInt = 2;
    expect([isCompliance(question), question.selectedValueInt]).toEqual([true, 2]);
  });

  it('is needed to reach an option with a formula', () => {
    const question = aProbeQuestion({ temperature: null });
    prepareAnswers(question);
    expect(disabled(question)).toEqual([true, true, false]);
  });

  it('comes from the number pad where a dropdown has formulas and no probe', () => {
    const questions = [
      aChoice(2, { formulaList: '< 1' }),
      aChoice(2, { formulaList: '|' }),
      aProbeQuestion(),
    ];
    expect(questions.map(isNumericPerformFormat)).toEqual([true, false, false]);
  });
});

describe('answers at loading', () => {
  // Loading judges the stored answer without following the reading, so option 0 stays chosen and
  // compliant although 43 meets no formula. The radio list has no count list, which leaves the
  // app's verdict at null, and the stored `true` survives.
  it.each<[string, QuestionLog, QuestionLog]>([
    [
      'a choice stored as text',
      aChoice(2, { selectedValueInt: '1', complianceCriteria: 'Yes' }),
      { selectedValueInt: 1, compliance: false },
    ],
    [
      'a verdict that the app cannot make',
      aChoice(3, { selectedValueInt: 0, complianceCriteria: 'Yes', compliance: true, count: true }),
      { compliance: true, count: true },
    ],
    [
      'a reading that meets no formula',
      aProbeQuestion({ temperature: '43', selectedValueInt: 0 }),
      { selectedValueInt: 0, compliance: true },
    ],
    [
      'additional information',
      aChoice(3, { selectedValueInt: 1, questionAddlInfo: 'No' }),
      { isShowAddInfo: true },
    ],
  ])('%s, in a grid cell too', (_, question, expected) => {
    prepareAnswers([aGroup([]), { gridRowQuestionLogs: [question] }]);
    expect(question).toMatchObject(expected);
  });

  it('are all taken from a template, whose questions stay as they are asked', () => {
    const reading = aProbeQuestion({ temperature: 38, tempDevice: 'Probe 2', compliance: true });
    const typed = aChoice(6, { logValue: '12', logAddlInfo: 'Wet', attachmentList: [{ id: 1 }] });
    clearAnswers([aGroup([reading, typed])]);
    expect(reading).toMatchObject({ temperature: null, tempDevice: null, compliance: null });
    // A field that the question never had must not be added as null.
    expect(reading).not.toHaveProperty('logValue');
    expect(typed).toMatchObject({ logValue: null, logAddlInfo: null, attachmentList: [] });
  });
});

describe('the warning before completing', () => {
  const failed = (questionNo: string, more: QuestionLog = {}) =>
    aChoice(3, { questionNo, compliance: false, count: true, ...more });
  // Keeps the first word of each line: a text key, a question number, or nothing for an empty
  // line.
  const lines = (...questions: QuestionLog[]) =>
    nonComplianceWarning(aGroup(questions))
      .split('<br>')
      .map((line) => line.split(' ')[0]);

  it('lists the questions with an empty line between groups', () => {
    // Each group puts a `<br>` before that of its question, which makes the empty line above
    // '2.1.'. The pair before '1.1.' is cut to one, so none follows the lead.
    expect(lines(aGroup([failed('1.1.')]), aGroup([failed('2.1.')]))).toEqual([
      'additionalTranslation.questionsConfirm',
      '1.1.',
      '',
      '2.1.',
      'task.taskQuestionList.dowanttoconitnue',
    ]);
  });

  it('leaves out what is hidden or does not count', () => {
    const others = [failed('2.', { visible: false }), failed('3.', { count: false })];
    expect(lines(failed('1.'), ...others).slice(0, -1)).toEqual([
      'additionalTranslation.questionConfirm',
      '1.',
    ]);
    // An empty warning still splits into one empty line.
    expect(lines(...others)).toEqual(['']);
  });
});
