import { isNullOrEmpty, isSameValue } from '@app/common/records';
import {
  QuestionFormatType as Format,
  type QuestionLog,
  type QuestionOption,
} from '@app/domain/tasks/question-log';
import {
  evaluateFormula,
  evaluateFormulaAtIndex,
  formulaExpression,
  getMatchedFormulaIndex,
  getOptionForFormulaIndex,
} from './formula';
import { getSelectedOption, hasDropdownAnswer } from './options';
import { hasFormat } from './question-tree';
import { TASK_RULES } from './rule-profile';

/** Whether the question is answered on the number pad. Its formulas turn the number into an option. */
export function isNumericPerformFormat(question: QuestionLog): boolean {
  return (
    !question.hasTemperatureByTypeValue && formulasOf(question).some((formula) => formula.trim())
  );
}

/** Whether the portal has not evaluated the typed number yet, as without a network. */
export function awaitsEvaluation(question: QuestionLog): boolean {
  const { numericAttachmentValue, logValue, showReEnter } = question;
  const isTyped = !isNullOrEmpty(numericAttachmentValue) && isNullOrEmpty(logValue);
  return isTyped && !showReEnter && isNumericPerformFormat(question);
}

/** Whether the task cannot be completed before the typed number is evaluated. */
export function needsEvaluation(question: QuestionLog): boolean {
  return awaitsEvaluation(question) && !!(question.critical || question.immediateTriggerIds);
}

/** Takes a number over without a result. That of the number before would be false. */
export function keepUnevaluated(question: QuestionLog, numericAttachmentValue: string): void {
  const noResult = { logValue: null, selectedValueInt: null, compliance: null, count: false };
  const noInfo = { isShowAddInfo: false, logAddlInfo: '' };
  Object.assign(question, { ...noResult, ...noInfo, numericAttachmentValue, showReEnter: false });
}

/** Takes over what the portal has made of a number. */
export function applyEvaluation(
  question: QuestionLog,
  numericAttachmentValue: string,
  reply: QuestionLog,
): void {
  const { logValue, selectedValueInt, selectedValueArray, compliance, count } = reply;
  Object.assign(question, { logValue, selectedValueInt, selectedValueArray, compliance, count });
  question.optionList = reply.optionList ?? question.optionList;
  Object.assign(question, { numericAttachmentValue, showReEnter: true });
  initFormulaOptionDisabledStates(question);
}

export function canEvaluateTemperatureFormula(
  question: QuestionLog,
  profile = TASK_RULES,
): boolean {
  return formulasOf(question, profile).length > 0 && !isNullOrEmpty(question.temperature);
}

/** Disables the options whose formula the reading does not meet; without a reading, all that have a formula. */
export function initFormulaOptionDisabledStates(question: QuestionLog, profile = TASK_RULES): void {
  formulasOf(question).forEach((formula, index) => {
    if (!formula.trim() && !profile.followsReading) return;
    const option = getOptionForFormulaIndex(question, index);
    const isMet = evaluateFormulaAtIndex(question, index, question.temperature);
    if (option) option.disabled = !!formula.trim() && !isMet;
  });
  const option = matchedOption(question);
  if (option) question.selectedValueInt = option.value;
}

/** Selects the option that matches the reading. If there is none, the current answer stays. */
export function calculateSelectedValue(question: QuestionLog): void {
  if (canEvaluateTemperatureFormula(question)) initFormulaOptionDisabledStates(question);
}

/** Whether the reading selects another option than this one. */
export function isDecidedByReading(
  question: QuestionLog,
  selectedValueInt: QuestionOption['value'],
  { followsReading } = TASK_RULES,
): boolean {
  const chosen = { ...question, selectedValueInt };
  if (followsReading) calculateSelectedValue(chosen);
  return !isSameValue(chosen.selectedValueInt, selectedValueInt);
}

/** Selects the option for a new reading. The option of the previous reading is always cleared. */
export function selectByNewReading(question: QuestionLog, profile = TASK_RULES): void {
  if (!canEvaluateTemperatureFormula(question, profile)) return;
  question.selectedValueInt = null;
  initFormulaOptionDisabledStates(question, profile);
}

/** The formulas that can't be evaluated, with the reading inserted, for a message to the user. */
export function unreadableFormulas(question: QuestionLog, profile = TASK_RULES): string[] {
  if (!profile.reportsUnreadableFormula) return [];
  const { temperature } = question;
  return formulasOf(question, profile)
    .filter((formula, index) => formula.trim() && getOptionForFormulaIndex(question, index))
    .filter((formula) => evaluateFormula(formula, temperature) === null)
    .map((formula) => formulaExpression(formula, temperature));
}

/** The formula of the selected option in parentheses, for display. */
export function getFormula(question: QuestionLog, profile = TASK_RULES): string | null {
  const formula = formulasOf(question, profile)[formulaIndexOf(question)]?.trim();
  return formula ? `(${formula})` : null;
}

function matchedOption(question: QuestionLog) {
  if (!canEvaluateTemperatureFormula(question)) return null;
  return getOptionForFormulaIndex(question, getMatchedFormulaIndex(question, question.temperature));
}

function formulaIndexOf(question: QuestionLog): number {
  if (!hasDropdownAnswer(question)) return getMatchedFormulaIndex(question, question.temperature);
  const option = getSelectedOption(question);
  return option && question.optionList
    ? question.optionList.indexOf(option) - 1
    : Number(question.selectedValueInt);
}

function formulasOf(question: QuestionLog, { formulaFormats } = TASK_RULES): string[] {
  const { formulaList, optionList, hasTemperatureByTypeValue } = question;
  const isMeasured = formulaFormats
    ? hasFormat(question, ...formulaFormats)
    : hasFormat(question, Format.DROPDOWN) || hasTemperatureByTypeValue;
  return isMeasured && optionList && formulaList ? formulaList.split('|') : [];
}
