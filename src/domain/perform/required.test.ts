/*
 * Feeds small question trees from the fixture to `checkRequired` and compares the outcome with the
 * first finding expected. The table covers one question per case inside a group, and the last test
 * covers the order in which a nested tree is searched.
 */
import { describe, expect, it } from 'vitest';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { aChoice, aGroup, aQuestion } from './questions.fixture';
import { checkRequired } from './required';

const PHOTO = { attachmentType: 1, attachmentTypeRequired: 1, attachmentRequiredType: '0' };

describe('the check before completing', () => {
  it.each<[string, number, QuestionLog, string]>([
    ['the first option', 3, { selectedValueInt: 0 }, ''],
    ['the placeholder', 2, { selectedValueInt: '-1' }, 'questionRequired'],
    ['no pick', 4, { selectedValueArray: [] }, 'questionRequired'],
    ['no text', 12, { logValue: '' }, 'questionRequired'],
    ['an optional question', 12, { critical: false }, ''],
    ['a text in place of a date', 6, { isInputDate: true, logValue: 'x' }, 'questionRequired'],
    [
      'a date',
      6,
      { isInputDate: true, dateForInputType: '03/05/2026', inputvalidation: '1|8|' },
      '',
    ],
    ['a text against its rule', 6, { logValue: 'ab1', inputvalidation: '2|3|8' }, 'answerLetters'],
    ['nothing scanned', 14, {}, 'questionRequired'],
    ['a scanned item', 14, { completed: true, selectedValueInt: -1 }, ''],
    ['an information line', 10, {}, ''],
    ['only a removed photo', 3, { ...PHOTO, attachmentList: [{ delete: true }] }, 'photorequired'],
    ['information before the photo', 3, { ...PHOTO, isShowAddInfo: true }, 'addlInfoRequired'],
  ])('%s', (_, format, more, key) => {
    // The enclosing group is the root and is checked too, but its format takes no answer, so a
    // finding can come only from the choice below it.
    const finding = checkRequired(aGroup([aChoice(format, { critical: true, ...more })]));
    // The message starts with the untranslated text key here, so the pattern keeps its last part,
    // such as `photorequired`. No finding gives an empty string.
    expect(finding?.message.match(/^task\.\w+\.([A-Za-z]+)/)?.[1] ?? '').toBe(key);
  });

  it('skips hidden groups, and finds the first question at any depth', () => {
    const open = () => aChoice(3, { critical: true });
    const deep = open();
    const scanned = aQuestion(14, { completed: true, subQuestionLogList: [aGroup([deep])] });
    // The root is hidden yet still searched, because only questions below it are filtered by
    // visibility.
    const root = aGroup([aGroup([open()], { visible: false }), scanned, open()], { shown: false });
    expect(checkRequired(root)?.question).toBe(deep);
  });
});
