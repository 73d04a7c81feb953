import { enteredText } from '@app/domain/tasks/entered-answers';
import { type Answer, ANSWER_FIELDS, type QuestionLog } from '@app/domain/tasks/question-log';
import type { TaskData } from '@app/domain/tasks/task-data';
import { showAddInfo } from './add-info';
import { getAttachmentsSize } from './attachment-rules';
import { isCompliance } from './compliance';
import { chosenValues } from './options';
import { isShown } from './question-tree';
import { initFormulaOptionDisabledStates } from './readings';
import type { RuleProfile } from './rule-profile';

const FIELDS = Object.keys(ANSWER_FIELDS) as (keyof Answer)[];

/**
 * A snapshot of the answer, to restore it later. Missing fields stay missing, since the portal distinguishes them from
 * null.
 */
export function answerOf(question: QuestionLog): Answer {
  const fields = FIELDS.filter((field) => field in question);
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

/** Tells the portal which question was answered last. The copy leaves out what the task carries anyway. */
export function markAnswered(task: TaskData, question: QuestionLog): void {
  const { attachmentList, subQuestionLogList, triggeredTaskList, ...answered } = question;
  task.currentActionQuestion = answered;
}

/** Equal for equal answers, in whatever order their options were chosen. */
export function getAnswerSignature(question: QuestionLog): string {
  const { logValue, temperature } = question;
  return [chosenValues(question).map(String).sort(), logValue, temperature].join('|');
}

/** Whether the user has entered anything in this question or below it. */
export function isBegun(question: QuestionLog): boolean {
  return (
    !!enteredText(question) ||
    getAttachmentsSize(question.attachmentList) > 0 ||
    (question.subQuestionLogList ?? []).filter(isShown).some(isBegun)
  );
}

function writeAnswer(question: QuestionLog, answer: Answer): QuestionLog {
  for (const field of FIELDS) Reflect.deleteProperty(question, field);
  return Object.assign(question, answer);
}
