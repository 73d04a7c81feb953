import { isBlank } from '@app/common/blank';
import { QuestionFormatType, QuestionLog } from '@app/domain/tasks/question-log';

const TYPED: readonly number[] = [
  QuestionFormatType.INPUT,
  QuestionFormatType.VALUE,
  QuestionFormatType.LONG_TEXT,
];

/** The questions that are answered by a text, in their order. */
export function typedQuestions(root: QuestionLog): QuestionLog[] {
  return questionsBelow(root).filter(
    ({ formatType, isInputDate }) => TYPED.includes(Number(formatType)) && !isInputDate,
  );
}

/** Required questions of every kind, also of those that are not asked here: without them no task is complete. */
export function missingQuestions(root: QuestionLog): QuestionLog[] {
  return questionsBelow(root).filter((question) => question.critical && !isAnswered(question));
}

export function isAnswered(question: QuestionLog): boolean {
  const { logValue, selectedValueInt, dateForInputType, temperature } = question;
  const answers = [logValue, selectedValueInt, dateForInputType, temperature];
  return !answers.every(isBlank) || !!question.selectedValueArray?.length;
}

function questionsBelow({ subQuestionLogList }: QuestionLog): QuestionLog[] {
  return (subQuestionLogList ?? [])
    .filter(({ shown, visible }) => shown && visible)
    .flatMap((question) => [question, ...questionsBelow(question)]);
}

export function isLong({ formatType }: QuestionLog): boolean {
  return Number(formatType) === QuestionFormatType.LONG_TEXT;
}
