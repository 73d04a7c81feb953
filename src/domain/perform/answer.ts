import type { QuestionLog } from '@app/domain/tasks/question-log';
import { showAddInfo } from './add-info';
import { isCompliance } from './compliance';
import { chosenValues } from './options';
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

/** All that answering writes on a question. */
export type Answer = Pick<QuestionLog, (typeof ANSWER_FIELDS)[number]>;

/** A snapshot for a rollback. Fields that the question lacks stay absent: the portal tells that from null. */
export function answerOf(question: QuestionLog): Answer {
  const fields = ANSWER_FIELDS.filter((field) => field in question);
  return structuredClone(Object.fromEntries(fields.map((field) => [field, question[field]])));
}

export function restoreAnswer(question: QuestionLog, answer: Answer): void {
  for (const field of ANSWER_FIELDS) Reflect.deleteProperty(question, field);
  Object.assign(question, answer);
  initFormulaOptionDisabledStates(question);
}

/** Brings what follows from an answer up to date. */
export function judgeAnswer(question: QuestionLog, profile: RuleProfile): void {
  question.compliance = isCompliance(question, profile);
  question.isShowAddInfo = showAddInfo(question, profile);
}

/** Equal for equal answers, in whatever order their options were chosen. */
export function getAnswerSignature(question: QuestionLog): string {
  const { logValue, temperature } = question;
  return [chosenValues(question).map(String).sort(), logValue, temperature].join('|');
}
