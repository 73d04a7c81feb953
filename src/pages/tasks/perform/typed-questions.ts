/*
 * Finds the visible questions that take typed text, including nested ones, and tells whether one
 * is answered or long.
 */
import { isNullOrEmpty } from '@app/common/records';
import { QuestionFormatType, QuestionLog } from '@app/domain/tasks/question-log';

const TYPED: readonly number[] = [
  QuestionFormatType.INPUT,
  QuestionFormatType.VALUE,
  QuestionFormatType.LONG_TEXT,
];

/** The questions on the screen that are answered by a text, in their order. */
export function typedQuestions({ subQuestionLogList }: QuestionLog): QuestionLog[] {
  // Hidden questions are dropped before the descent, so their subquestions disappear with them.
  // The type is checked last, so a visible question of another type still contributes its typed
  // subquestions.
  return (subQuestionLogList ?? [])
    .filter(({ shown, visible }) => shown && visible)
    .flatMap((question) => [question, ...typedQuestions(question)])
    .filter(({ formatType, isInputDate }) => TYPED.includes(Number(formatType)) && !isInputDate);
}

export function isAnswered({ logValue }: QuestionLog): boolean {
  return !isNullOrEmpty(logValue);
}

export function isLong({ formatType }: QuestionLog): boolean {
  return Number(formatType) === QuestionFormatType.LONG_TEXT;
}
