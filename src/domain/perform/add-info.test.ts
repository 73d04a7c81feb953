/*
 * Checks the rule for additional information twice over, while the user types and when the task is
 * saved, because the two differ on purpose in several cases. The rule comes from lists separated
 * by "#", in which the value of the chosen option is the position of its entry. Questions come
 * from a fixture and rules are parsed from texts such as "1|2|5", which hold a type, a minimum and
 * a maximum. The last group covers the hint and the counter that are derived from the same rule.
 */
import { describe, expect, it } from 'vitest';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { AddInfoRule, checkAddInfo, parseAddInfoValidation, showAddInfo } from './add-info';
import { addInfoCounterDisplay, getAddInfoTypeDesc, validateAddInfoInput } from './add-info-typing';
import { parseInputRule, validateInput } from './input-rules';
import { aChoice } from './questions.fixture';

/**
 * Option 1 is chosen by default, so the second entry of each "#" list applies. The information
 * itself is left blank, which makes `checkAddInfo` report it where it is required.
 */
const asking = (format: number, more: QuestionLog) =>
  aChoice(format, {
    questionAddlInfo: 'Yes|No',
    isShowAddInfo: true,
    selectedValueInt: 1,
    ...more,
  });
const ruleOf = (rule: string, required = true): AddInfoRule => ({
  ...parseInputRule(rule),
  required,
});

describe('the rule of additional information', () => {
  it('applies to whole labels only', () => {
    const asks = (selectedValueInt: number) =>
      showAddInfo(aChoice(2, { questionAddlInfo: 'Yes, partly', selectedValueInt }));
    expect([-1, 0, 2].map(asks)).toEqual([false, false, true]);
  });

  // An empty code counts as required, except while typing in a radio list, which needs an explicit
  // 1 and rules. A list that is too short gives no code at all: typing then treats the text as
  // required, but saving lets it pass. Without any codes, both require it.
  it.each<[string, number, QuestionLog, boolean, boolean]>([
    ['code 1', 2, { addlinfoType: '2#1' }, true, true],
    ['code 2', 2, { addlinfoType: '1#2' }, false, false],
    ['an empty code', 5, { addlinfoType: '2#' }, true, true],
    [
      'an empty code in a radio list',
      3,
      { addlinfoType: '2#', addlinfovalidation: '#1' },
      false,
      true,
    ],
    ['a radio list without rules', 3, { addlinfoType: '2#1' }, false, true],
    ['too few codes', 14, { addlinfoType: '2' }, true, false],
    ['no codes', 2, {}, true, true],
  ])('%s: required while typing and at saving', (_, format, more, whileTyping, atSaving) => {
    const question = asking(format, more);
    expect([parseAddInfoValidation(question).required, !!checkAddInfo(question)]).toEqual([
      whileTyping,
      atSaving,
    ]);
  });

  // With "2#1", option 1 is the first that requires the text, so its rule 3 makes it a number.
  // With "2#2" none requires it, and option 0 decides as the first that asks, with rule 2 for
  // text.
  it.each([
    ['2#1', 'number'],
    ['2#2', 'text'],
  ])('of a multiple choice with the codes %s is a %s', (addlinfoType, type) => {
    const question = asking(4, {
      selectedValueArray: [2, 0, 1],
      addlinfoType,
      addlinfovalidation: '2#3',
    });
    expect(parseAddInfoValidation(question).type).toBe(type);
  });

  it('names the fault at saving', () => {
    const question = asking(2, {
      addlinfoType: '2#1',
      addlinfovalidation: '#2',
      logAddlInfo: 'two words',
    });
    expect(checkAddInfo(question)).toBe('task.validation.addInfoLetters');
  });
});

describe('the checks while typing and at saving', () => {
  // The last column is the fault at saving, where 0 means none. Saving is stricter about 'Two
  // words!' but accepts '7kg', a maximum of 0 for a number and a date of the wrong length. While
  // typing, a maximum of 0 binds a number but not a length.
  it.each([
    ['1|2|5', 'abc', '', 0],
    ['1|2|5', 'a', 'minTip', 1],
    ['1|2|5', 'abcdef', 'maxTip', 2],
    ['1|2|0', 'abcdefgh', '', 0],
    ['2|1|3', 'ab1', 'textOnlyTip', 3],
    ['2', 'Two words!', '', 3],
    ['2|2|3', 'a', 'minTip', 4],
    ['2||3', 'abcd', 'maxTip', 5],
    ['3|1|10', 'x', 'numberOnlyTip', 6],
    ['3|1|10', '7kg', 'numberOnlyTip', 0],
    ['3|0|', '-1', 'minNumberTip', 7],
    ['3|1|10', ' 10.5 ', 'maxNumberTip', 8],
    ['3||0', '4', 'maxNumberTip', 0],
    ['3|x|y', '4', '', 0],
    ['4|8|10', '3/5', 'minTip', 0],
  ])('%s with "%s"', (rule, typed, tip, fault) => {
    // An empty tip stays an empty error. Just the tips that end in "OnlyTip" stand for a wrong
    // type.
    expect(validateAddInfoInput(ruleOf(rule), typed)).toEqual({
      error: tip && `task.addInfo.${tip}`,
      valid: !tip,
      typeError: tip.endsWith('OnlyTip'),
    });
    expect(validateInput(typed, rule)).toBe(fault);
  });

  // The blank text is handled before the bounds, so the minimum of 5 causes no message.
  it.each([true, false])('say nothing of a blank text (required: %s)', (required) => {
    expect(validateAddInfoInput(ruleOf('1|5|', required), ' ')).toMatchObject({
      error: '',
      valid: !required,
    });
  });
});

describe('hint and counter', () => {
  it.each([
    ['2|5|50', '(textOnly, 5–50 characters)'],
    ['3|1|', '(numberOnly, min 1)'],
    ['1|0|200', '(max 200 characters)'],
    ['', ''],
  ])('%s reads %s', (rule, hint) => {
    expect(getAddInfoTypeDesc(ruleOf(rule)).replaceAll('task.addInfo.', '')).toBe(hint);
  });

  // A blank number shows a dash and is not out of bounds, although 0 would be below 1. '05.0' is
  // shown as the number 5, and a length without a maximum has '--' on the right.
  it.each([
    ['3|1|10', '', '—', '1–10', false],
    ['3|1|10', 'abc', '?', '1–10', true],
    ['3|1|10', '12', '12', '1–10', true],
    ['3|1|', '05.0', '5', '≥1', false],
    ['1|5|', 'abc', '3', '--', true],
    ['1||20', 'abc', '3', '20', false],
  ])('%s counts "%s"', (rule, typed, left, right, isOutOfBounds) => {
    expect(addInfoCounterDisplay(ruleOf(rule), typed)).toEqual({ left, right, isOutOfBounds });
  });

  // The bound still holds: '-1' is refused under the same rule above.
  it('has no counter for a bound of 0', () => {
    expect(addInfoCounterDisplay(ruleOf('3|0|'), '1')).toBeUndefined();
  });
});
