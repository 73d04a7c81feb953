import { isNumberText } from '@app/common/number-text';
import { textOf } from '@app/common/records';
import { text } from '@app/common/text';
import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';
import { hasFormat } from './question-tree';
import { isDateQuestion, TASK_RULES } from './rule-profile';

/** The rule for a typed text. The bounds limit the value of a number, or the length of any other text. */
export interface InputRule {
  type: 'any' | 'text' | 'number' | 'date';
  min: number | null;
  max: number | null;
}

const InputFault = {
  NONE: 0,
  TOO_SHORT: 1,
  TOO_LONG: 2,
  NOT_LETTERS: 3,
  TOO_FEW_LETTERS: 4,
  TOO_MANY_LETTERS: 5,
  NOT_A_NUMBER: 6,
  TOO_SMALL: 7,
  TOO_LARGE: 8,
} as const;

/** The keys of the error messages for one kind of field. */
export type FaultTexts = Record<'length' | 'letters' | 'number' | 'range', string>;

const ANSWER_TEXTS: FaultTexts = {
  length: 'task.validation.answerLength',
  letters: 'task.validation.answerLetters',
  number: 'task.validation.answerNumber',
  range: 'task.validation.answerRange',
};

const KIND_OF_FAULT: Record<number, keyof FaultTexts> = {
  [InputFault.TOO_SHORT]: 'length',
  [InputFault.TOO_LONG]: 'length',
  [InputFault.NOT_LETTERS]: 'letters',
  [InputFault.TOO_FEW_LETTERS]: 'length',
  [InputFault.TOO_MANY_LETTERS]: 'length',
  [InputFault.NOT_A_NUMBER]: 'number',
  [InputFault.TOO_SMALL]: 'range',
  [InputFault.TOO_LARGE]: 'range',
};

const TYPES: Record<string, InputRule['type']> = { 2: 'text', 3: 'number', 4: 'date' };

/** The maximum length of a text field if the task sets none. */
const DEFAULT_MAX_LENGTH = 4000;

/** Parses "type|min|max". A bound that is missing or not a number means no bound. */
export function parseInputRule(rule: string | null | undefined): InputRule {
  const [code, min, max] = textOf(rule).split('|');
  return { type: TYPES[code] ?? 'any', min: boundOf(min), max: boundOf(max) };
}

/**
 * Checks a text when the task is saved, and returns an `InputFault`. This differs on purpose from the check while
 * typing: only the letters A to Z count, a number may be followed by text, a maximum of 0 means none, and dates are not
 * checked.
 */
export function validateInput(
  value: string | null | undefined,
  rule: string | null | undefined,
): number {
  const typed = String(value ?? '');
  const { min, max } = boundsAtSaving(rule);
  const isBelow = (size: number) => min !== null && size < min;
  const isAbove = (size: number) => max !== null && size > max;

  switch (textOf(rule).split('|')[0]) {
    case '1':
      if (isAbove(typed.length)) return InputFault.TOO_LONG;
      return isBelow(typed.length) ? InputFault.TOO_SHORT : InputFault.NONE;
    case '2':
      if (!/^[A-Za-z]+$/.test(typed)) return InputFault.NOT_LETTERS;
      if (isBelow(typed.length)) return InputFault.TOO_FEW_LETTERS;
      return isAbove(typed.length) ? InputFault.TOO_MANY_LETTERS : InputFault.NONE;
    case '3': {
      const number = parseFloat(typed);
      if (Number.isNaN(number)) return InputFault.NOT_A_NUMBER;
      if (isBelow(number)) return InputFault.TOO_SMALL;
      return isAbove(number) ? InputFault.TOO_LARGE : InputFault.NONE;
    }
    default:
      return InputFault.NONE;
  }
}

/** The error message for a value that can't be saved; empty if it can. */
export function faultMessage(
  question: QuestionLog,
  value: string | null | undefined,
  rule: string | null | undefined,
  texts: FaultTexts,
): string {
  const fault = validateInput(value, rule);
  if (fault === InputFault.NONE) return '';
  return text(texts[KIND_OF_FAULT[fault]], {
    question: nameOfQuestion(question),
    bounds: boundsText(rule),
  });
}

export function checkValidationForInput(question: QuestionLog, profile = TASK_RULES): string {
  if (!hasFormat(question, Format.INPUT) || isDateQuestion(question, profile)) return '';
  const { logValue, inputvalidation } = question;
  const isNumber = parseInputRule(inputvalidation).type === 'number';
  // The field already marks such a text as wrong, so the number at its beginning must not be saved.
  if (isNumber && !isNumberText(String(logValue ?? '')))
    return text(ANSWER_TEXTS.number, { question: nameOfQuestion(question) });
  return faultMessage(question, logValue, inputvalidation, ANSWER_TEXTS);
}

export function checkMaxLength(maxLength: number | string | null | undefined): number {
  return Number(maxLength) > 0 ? Number(maxLength) : DEFAULT_MAX_LENGTH;
}

/** The name of a question in messages, which may include the portal's markup. */
export function nameOfQuestion({ questionNo, questionContent }: QuestionLog): string {
  return `${questionNo ?? ''}${questionContent ?? ''}`;
}

function boundsText(rule: string | null | undefined): string {
  const { min, max } = boundsAtSaving(rule);
  if (max === null) return text('task.validation.atLeast', { min });
  return text(min === null ? 'task.validation.atMost' : 'task.validation.between', { min, max });
}

function boundsAtSaving(rule: string | null | undefined): Omit<InputRule, 'type'> {
  const { min, max } = parseInputRule(rule);
  return { min, max: max !== null && max > 0 ? max : null };
}

function boundOf(field: string | undefined): number | null {
  const bound = parseFloat(field ?? '');
  return Number.isNaN(bound) ? null : bound;
}
