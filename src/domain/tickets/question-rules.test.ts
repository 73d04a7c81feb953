/*
 * Pins down how the same question behaves under three rule profiles: a task, a new ticket and a
 * ticket being worked on. Small adapters bring the shared question functions into one shape, a
 * question and a profile in and a comparable value out, so that a single table can run them side
 * by side. Some of these functions write their result into the question, and the adapters read it
 * back from there. Separate tests cover the attachment offer, the verdict on scanned items and the
 * search for unanswered required questions.
 */
import { isAddInfoRequired } from '@app/domain/perform/add-info';
import { judgeAnswer } from '@app/domain/perform/answer';
import { getTriggerId } from '@app/domain/perform/answer-triggers';
import { attachmentOffer } from '@app/domain/perform/attachment-rules';
import { itemsCompliance } from '@app/domain/perform/compliance';
import { controlOf, readingOf } from '@app/domain/perform/controls';
import { prepareAnswers } from '@app/domain/perform/loaded-answers';
import { aChoice, aGroup, aProbeQuestion, aQuestion } from '@app/domain/perform/questions.fixture';
import { selectByNewReading, unreadableFormulas } from '@app/domain/perform/readings';
import { isAnswered } from '@app/domain/perform/required';
import { type RuleProfile, TASK_RULES } from '@app/domain/perform/rule-profile';
import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';
import { NEW_TICKET_RULES, TICKET_VIEW_RULES, unansweredQuestions } from './question-rules';

/**
 * The result is unknown because the table compares numbers, strings, lists and booleans alike.
 * Functions that already take a question and a profile go in without an adapter.
 */
type Rule = (question: QuestionLog, profile: RuleProfile) => unknown;

/**
 * Judging leaves its result in two fields. Joining them lets a row tell null from false, and show
 * a verdict that stands without counting, as in "true, uncounted".
 */
const verdict: Rule = (question, profile) => {
  judgeAnswer(question, profile);
  return `${question.compliance}, ${question.count ? 'counts' : 'uncounted'}`;
};
const asksAddInfo: Rule = (question, profile) => {
  judgeAnswer(question, profile);
  return question.isShowAddInfo;
};
/**
 * Reads the choice after judging, because judging can replace it: with a reading of 50 and option
 * 2 chosen, a task ends at 1, while both ticket profiles stay at 2.
 */
const judgedChoice: Rule = (question, profile) => {
  judgeAnswer(question, profile);
  return question.selectedValueInt;
};
/**
 * A reading that meets no formula clears the choice to null. Undefined means that none was made,
 * as for a single choice on a ticket, where formulaFormats names only the dropdown.
 */
const choiceByReading: Rule = (question, profile) => {
  selectByNewReading(question, profile);
  return question.selectedValueInt;
};
/**
 * A stored false turns true in a task, which judges again on load. The ticket profiles switch
 * judgesOnLoad off and keep it.
 */
const complianceOnLoad: Rule = (question, profile) => {
  prepareAnswers(question, profile);
  return question.compliance;
};
const mainControl: Rule = (question, profile) => controlOf(question, 'main', profile);
const subControl: Rule = (question, profile) => controlOf(question, 'sub', profile);

/**
 * Option 0 is labelled "Yes" and option 1 "No", so this answer meets its criterion.
 */
const YES = { complianceCriteria: 'Yes', selectedValueInt: 0 };
const COUNTED = { ...YES, countList: 'Yes|No' };
/**
 * Pairs of option and trigger: option 1 leads to 57. The choice is stored both as a number and as
 * a list, so that one fixture serves single and multiple choice formats.
 */
const TRIGGERS = { immediateTriggerIds: '0=0|1=57', selectedValueInt: 1, selectedValueArray: [1] };
/**
 * Option 1 is "No", the very answer for which additional information is wanted.
 */
const EXPLAINED = { questionAddlInfo: 'No', selectedValueInt: 1 };
/**
 * "Monday" is no date, so a task with its date field takes the question as unanswered. Ticket
 * profiles have no date fields, and there any typed text will do.
 */
const DATE = aQuestion(Format.INPUT, { isInputDate: true, logValue: 'Monday' });
/**
 * The reading 38 is put before each comparison and AND becomes &&. The second formula, "> 41", can
 * be read and is therefore not reported. The spaces belong to the expected text.
 */
const UNREADABLE = [' 38>=35&& 38<=cold'];

describe('the three screens with questions', () => {
  // prettier-ignore
  it.each<[string, Rule, QuestionLog, task: unknown, newTicket: unknown, ticketView: unknown]>([
    ['a counted answer', verdict, aChoice(Format.DROPDOWN, COUNTED), 'true, counts', 'true, counts', 'true, counts'],
    ['a dropdown without a count list', verdict, aChoice(Format.DROPDOWN, YES), 'true, counts', 'null, uncounted', 'true, uncounted'],
    ['an option that does not count', verdict, aChoice(Format.RADIO, { ...YES, countList: 'Yes', selectedValueInt: 1 }), 'null, uncounted', 'null, uncounted', 'false, uncounted'],
    ['an answer that was taken back', verdict, aChoice(Format.DROPDOWN, { ...COUNTED, selectedValueInt: null }), 'null, uncounted', 'false, uncounted', 'false, uncounted'],
    ['a label inside a longer one', verdict, aChoice(Format.RADIO, { ...COUNTED, complianceCriteria: 'Yes, partly' }), 'false, counts', 'false, counts', 'false, counts'],
    ['a stored verdict', complianceOnLoad, aChoice(Format.RADIO, { ...COUNTED, compliance: false }), true, false, false],

    ['the trigger of a radio list', getTriggerId, aChoice(Format.RADIO, TRIGGERS), 57, null, 57],
    ['the trigger of a multiple choice', getTriggerId, aChoice(Format.MULTIPLE_CHOICE, TRIGGERS), 57, null, null],
    ['the trigger of a template dropdown', getTriggerId, aChoice(Format.DROPDOWN_TEMPLATE, TRIGGERS), 57, null, null],
    ['additional information of a scan question', asksAddInfo, aChoice(Format.UPC, EXPLAINED), true, true, false],
    ['required additional information', isAddInfoRequired, aChoice(Format.DROPDOWN, EXPLAINED), true, true, false],

    ['a reading that meets a formula', choiceByReading, aProbeQuestion({ temperature: 50 }), 1, 1, 1],
    ['a reading that meets none', choiceByReading, aProbeQuestion({ temperature: 43, selectedValueInt: 0 }), null, null, null],
    ['the verdict on such a reading', verdict, aProbeQuestion({ temperature: 43, complianceCriteria: 'Yes' }), 'false, counts', 'false, uncounted', 'false, uncounted'],
    ['formulas of a single choice', choiceByReading, aProbeQuestion({ formatType: Format.SINGLE_CHOICE, temperature: 50 }), 1, undefined, undefined],
    ['a choice after the reading', judgedChoice, aProbeQuestion({ temperature: 50, selectedValueInt: 2 }), 1, 2, 2],
    ['an unreadable formula', unreadableFormulas, aProbeQuestion({ temperature: 38, formulaList: '>= 35 AND <= cold|> 41' }), [], UNREADABLE, UNREADABLE],

    ['formulas without a probe', readingOf, aChoice(Format.DROPDOWN, { formulaList: '<= 41|> 41' }), 'number', undefined, undefined],
    ['the control of a date', mainControl, DATE, 'date', 'typed', 'typed'],
    ['a typed date', isAnswered, DATE, false, true, true],
    ['the control of a multiple choice', mainControl, aChoice(Format.MULTIPLE_CHOICE), 'multiSelect', 'checkbox', 'checkbox'],
    ['a main dropdown without options', mainControl, aChoice(Format.DROPDOWN, { showOptions: false }), undefined, undefined, 'select'],
    ['a completed sub-question', subControl, aChoice(Format.UPC, { showOptions: true, completed: true }), undefined, 'select', 'select'],
  ])('%s', (_case, rule, question, ...expected) => {
    // The order must match the last three columns of the table.
    const profiles = [TASK_RULES, NEW_TICKET_RULES, TICKET_VIEW_RULES];
    // Each profile gets its own clone, because rules write into the question. Otherwise the
    // verdict of the first profile would leak into the next, and into other rows that share a
    // fixture such as DATE.
    expect(profiles.map((profile) => rule(structuredClone(question), profile))).toEqual(expected);
  });
});

describe('the questions of a ticket', () => {
  // Shared by the two cases in which a file is required; they differ in attachmentTypeRequired
  // alone.
  const always = { attachmentType: 33, attachmentRequiredType: '0,0' };

  // When working on a ticket, the manager is offered for a required photo only: optional files
  // give undefined, and the last case asks for a photo where a new ticket accepts any file.
  it.each<[QuestionLog, newTicket: string, ticketView: string | undefined]>([
    [{ attachmentType: 1 }, 'v15.Photooptional', undefined],
    [{ attachmentType: 33 }, 'v15.AnyFileoptional', undefined],
    [{ ...always, attachmentTypeRequired: 17 }, 'v15.Photorequired', 'v15.Photorequired'],
    [{ ...always, attachmentTypeRequired: 33 }, 'v15.AnyFilerequired', 'v15.Photorequired'],
  ])('offer the attachment manager for %o', (question, ...notes) => {
    const offers = [NEW_TICKET_RULES, TICKET_VIEW_RULES].map((one) =>
      attachmentOffer(question, one),
    );
    expect(offers.map((offer) => offer?.note)).toEqual(notes);
  });

  // Order matters: the first item that isn't true decides. With null before false the verdict is
  // still open, with false before null it is false.
  it.each([
    [[true, null, false], null],
    [[true, false, null], false],
    [[true, true], true],
  ])('give a scan question with the items %j the verdict %s', (verdicts, expected) => {
    // toBe keeps null and false apart, which is the point of the first two cases.
    expect(itemsCompliance(verdicts.map((compliance) => ({ compliance })))).toBe(expected);
  });
});

// The first level of the tree holds two single questions and three groups. The empty single
// question is found, the answered one is not. The first group skips its optional question and
// yields the second, but not the third, as one for each group is enough. The answered group and
// the hidden one yield nothing.
it('finds one unanswered question for each group', () => {
  const required = (logValue = '') => aQuestion(Format.INPUT, { critical: true, logValue });
  const main = required();
  const second = required();
  const root = aGroup([
    ...[main, required('WO-88')],
    ...[aGroup([aQuestion(Format.INPUT), second, required()]), aGroup([required('WO-88')])],
    aGroup([required()], { shown: false }),
  ]);
  const found = unansweredQuestions(root);
  // Looks the questions up by identity, since their contents are alike. A wrong one would show as
  // -1.
  expect(found.map((question) => [main, second].indexOf(question))).toEqual([0, 1]);
});
