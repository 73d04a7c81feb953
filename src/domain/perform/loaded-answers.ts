import type { QuestionLog } from '@app/domain/tasks/question-log';
import { showAddInfo } from './add-info';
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

const ENTERED = [
  'logValue',
  'numericAttachmentValue',
  'temperature',
  'tempDate',
  'tempDevice',
  'logAddlInfo',
  'answerDateTime',
] as const;

/** For the preview of a template, which can come with the answers of some store. */
export function clearAnswers(roots: Roots): void {
  traverseQuestionLog(roots, (question) => {
    question.selectedValueArray = [];
    question.selectedValueInt = question.compliance = question.dateForInputType = null;
    // A member that the portal has not sent stays absent: that means something.
    for (const member of ENTERED) if (question[member] !== undefined) question[member] = null;
    if (question.attachmentList) question.attachmentList = [];
  });
}

/** A text that is one number can arrive as a number, which has none of the methods of a text. */
function readTexts(question: QuestionLog): void {
  for (const member of TEXTS)
    if (typeof question[member] === 'number') question[member] = String(question[member]);
}

/** A choice can arrive as text where its option has a number. */
function normalizeDropdownAnswerOnLoad(question: QuestionLog): void {
  const option = getSelectedOption(question);
  if (option) question.selectedValueInt = option.value;
}
