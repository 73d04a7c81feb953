import type { QuestionLog } from '@app/domain/tasks/question-log';
import { showAddInfo } from './add-info';
import { answerOf } from './answer';
import { calcAllFlagShowReactivate } from './answer-triggers';
import { hydrateComplianceOnLoad } from './compliance';
import { getSelectedOption } from './options';
import { Roots, traverseQuestionLog } from './question-tree';
import { initFormulaOptionDisabledStates } from './readings';
import { TASK_RULES } from './rule-profile';

const TEXTS = [
  'questionNo',
  'questionContent',
  'logValue',
  'dateForInputType',
  'numericAttachmentValue',
  'logAddlInfo',
  'questionAddlInfo',
  'addlinfoType',
  'addlinfovalidation',
  'inputvalidation',
  'complianceCriteria',
  'formulaList',
  'immediateTriggerIds',
  'valueList',
  'attachmentRequiredType',
] as const;

/** Derives from the stored answers what the screen shows. Run it on all questions that arrive from the portal. */
export function prepareAnswers(roots: Roots, profile = TASK_RULES): void {
  traverseQuestionLog(roots, readTexts);
  if (!profile.judgesOnLoad) return;
  traverseQuestionLog(roots, (question) => {
    normalizeDropdownAnswerOnLoad(question);
    initFormulaOptionDisabledStates(question);
    hydrateComplianceOnLoad(question, profile);
    if (question.questionAddlInfo) question.isShowAddInfo = showAddInfo(question);
  });
  for (const root of [roots ?? []].flat()) calcAllFlagShowReactivate(root);
}

/** Removes all answers, for the preview of a template. The portal may send it with the answers of some store. */
export function clearAnswers(roots: Roots): void {
  traverseQuestionLog(roots, (question) => {
    // Fields that the portal has not sent must stay missing.
    for (const field in answerOf(question)) Reflect.set(question, field, null);
    if (question.attachmentList) question.attachmentList = [];
  });
}

/** Converts numbers to text: the portal can send a text that consists of digits as a number. */
function readTexts(question: QuestionLog): void {
  for (const member of TEXTS)
    if (typeof question[member] === 'number') question[member] = String(question[member]);
}

/** Replaces a choice that was sent as text by the value of its option, which is a number. */
function normalizeDropdownAnswerOnLoad(question: QuestionLog): void {
  const option = getSelectedOption(question);
  if (option) question.selectedValueInt = option.value;
}
