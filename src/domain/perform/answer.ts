import { isNullOrEmpty } from '@app/common/records';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { showAddInfo } from './add-info';
import { getAttachmentsSize } from './attachment-rules';
import { isCompliance } from './compliance';
import { chosenValues, hasDropdownAnswer } from './options';
import { isShown } from './question-tree';
import { initFormulaOptionDisabledStates } from './readings';
import type { RuleProfile } from './rule-profile';

const ANSWER_FIELDS = [
  'selectedValueInt',
  'selectedValueArray',
  'logValue',
  'dateForInputType',
  'numericAttachmentValue',
  'showReEnter',
  'temperature',
  'tempDate',
  'tempDevice',
  'logAddlInfo',
  'isShowAddInfo',
  'compliance',
  'count',
  'answerDateTime',
] as const;

/** All fields that an answer can change. */
export type Answer = Pick<QuestionLog, (typeof ANSWER_FIELDS)[number]>;

/**
 * A snapshot of the answer, to restore it later. Missing fields stay missing, since the portal distinguishes them from
 * null.
 */
export function answerOf(question: QuestionLog): Answer {
  const fields = ANSWER_FIELDS.filter((field) => field in question);
  return structuredClone(Object.fromEntries(fields.map((field) => [field, question[field]])));
}

export function restoreAnswer(question: QuestionLog, answer: Answer): void {
  writeAnswer(question, answer);
  initFormulaOptionDisabledStates(question);
}

/** A copy of the question as it was with an earlier answer. */
export function withAnswer(question: QuestionLog, answer: Answer): QuestionLog {
  return writeAnswer({ ...question }, answer);
}

/** Updates everything on the question that depends on its answer. */
export function judgeAnswer(question: QuestionLog, profile: RuleProfile): void {
  question.compliance = isCompliance(question, profile);
  question.isShowAddInfo = showAddInfo(question, profile);
}

/** Equal for equal answers, in whatever order their options were chosen. */
export function getAnswerSignature(question: QuestionLog): string {
  const { logValue, temperature } = question;
  return [chosenValues(question).map(String).sort(), logValue, temperature].join('|');
}

/** Whether the user has entered anything in this question or below it. */
export function isBegun(question: QuestionLog): boolean {
  const { temperature, logValue, dateForInputType, numericAttachmentValue } = question;
  return (
    [temperature, logValue, dateForInputType, numericAttachmentValue].some(
      (value) => !isNullOrEmpty(value),
    ) ||
    hasDropdownAnswer(question) ||
    !!question.selectedValueArray?.length ||
    getAttachmentsSize(question.attachmentList) > 0 ||
    (question.subQuestionLogList ?? []).filter(isShown).some(isBegun)
  );
}

function writeAnswer(question: QuestionLog, answer: Answer): QuestionLog {
  for (const field of ANSWER_FIELDS) Reflect.deleteProperty(question, field);
  return Object.assign(question, answer);
}
