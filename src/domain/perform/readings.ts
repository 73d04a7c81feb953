import { isNullOrEmpty } from '@app/common/records';
import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';
import {
  evaluateFormulaAtIndex,
  getMatchedFormulaIndex,
  getOptionForFormulaIndex,
} from './formula';
import { getSelectedOption, hasDropdownAnswer } from './options';
import { hasFormat } from './question-tree';

/** Whether the question is answered on the number pad; the portal makes an option of the number. */
export function isNumericPerformFormat(question: QuestionLog): boolean {
  return (
    !question.hasTemperatureByTypeValue && formulasOf(question).some((formula) => formula.trim())
  );
}

export function canEvaluateTemperatureFormula(question: QuestionLog): boolean {
  return formulasOf(question).length > 0 && !isNullOrEmpty(question.temperature);
}

/** Disables the options whose formula the reading does not meet; without a reading, all that have a formula. */
export function initFormulaOptionDisabledStates(question: QuestionLog): void {
  formulasOf(question).forEach((formula, index) => {
    const option = getOptionForFormulaIndex(question, index);
    const isMet = evaluateFormulaAtIndex(question, index, question.temperature);
    if (option) option.disabled = !!formula.trim() && !isMet;
  });
  const option = matchedOption(question);
  if (option) question.selectedValueInt = option.value;
}

/** Selects the option that the reading meets. Where it meets none, a stored or picked answer stays. */
export function calculateSelectedValue(question: QuestionLog): void {
  if (canEvaluateTemperatureFormula(question)) initFormulaOptionDisabledStates(question);
}

/** After a new reading: the option of the reading before must not outlive it. */
export function selectByNewReading(question: QuestionLog): void {
  if (!canEvaluateTemperatureFormula(question)) return;
  question.selectedValueInt = null;
  calculateSelectedValue(question);
}

/** The formula of the answer in parentheses, for display. */
export function getFormula(question: QuestionLog): string | null {
  const formula = formulasOf(question)[formulaIndexOf(question)]?.trim();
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

function formulasOf(question: QuestionLog): string[] {
  const { formulaList, optionList, hasTemperatureByTypeValue } = question;
  const isMeasured = hasFormat(question, Format.DROPDOWN) || hasTemperatureByTypeValue;
  return isMeasured && optionList && formulaList ? formulaList.split('|') : [];
}
