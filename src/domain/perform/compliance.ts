import { text } from '@app/common/text';
import {
  QuestionFormatType as Format,
  type QuestionLog,
  type QuestionOption,
} from '@app/domain/tasks/question-log';
import type { AppDataService } from '@app/providers/storage/app-data.service';
import { chosenOptions, chosenValues, listsLabel } from './options';
import { hasFormat, isShown } from './question-tree';
import { calculateSelectedValue, canEvaluateTemperatureFormula } from './readings';
import { RuleProfile, TASK_RULES } from './rule-profile';

interface Verdict {
  compliance: boolean | null;
  count: boolean;
}

interface MarkSettings {
  complianceNoShow: boolean;
}

const JUDGED = [Format.DROPDOWN, Format.RADIO, Format.MULTIPLE_CHOICE, Format.SINGLE_CHOICE];
const UNDECIDED: Verdict = { compliance: null, count: false };

/** Whether the answer is compliant. Also sets `count`, and first selects the option for the reading if there is one. */
export function isCompliance(question: QuestionLog, profile = TASK_RULES): boolean | null {
  if (question.complianceCriteria && profile.followsReading) calculateSelectedValue(question);
  const { compliance, count } = verdictOn(question, profile);
  question.count = count;
  return compliance;
}

/** Evaluates the stored answer again, but keeps the portal's verdict if the app can't decide. */
export function hydrateComplianceOnLoad(question: QuestionLog, profile = TASK_RULES): void {
  question.compliance = asTriBool(question.compliance);
  question.count = asTriBool(question.count);
  if (!chosenValues(question).length) return;
  const verdict = verdictOn(question, profile);
  if (verdict.compliance !== null) Object.assign(question, verdict);
}

export function asTriBool(value: unknown): boolean | null {
  const word = String(value).toLowerCase();
  if (word === 'true' || word === '1') return true;
  return word === 'false' || word === '0' ? false : null;
}

/** The verdict that the question is marked with; null for no mark. */
export function shownCompliance(question: QuestionLog, settings: MarkSettings): boolean | null {
  if (settings.complianceNoShow || hasFormat(question, Format.INFORMATION)) return null;
  return countedCompliance(question);
}

/** The compliance of a question with items below it: that of the first item that is not compliant. */
export function itemsCompliance(items: readonly QuestionLog[]): boolean | null {
  const open = items.find(({ compliance }) => compliance !== true);
  return open ? (open.compliance ?? null) : true;
}

export function s30IsNonCompliant(question: QuestionLog, settings: MarkSettings): boolean {
  return shownCompliance(question, settings) === false;
}

/** The questions that the confirmation before completing lists. */
function nonCompliantQuestions(question: QuestionLog | null | undefined): QuestionLog[] {
  if (!question) return [];
  if (hasFormat(question, Format.GROUP, Format.BARCODE_GROUP)) {
    return shownChildren(question).flatMap(nonCompliantQuestions);
  }
  return hasFormat(question, ...JUDGED) && countedCompliance(question) === false ? [question] : [];
}

/** Whether the company wants its users to confirm answers that are not compliant. */
export function asksAboutNonCompliance(
  appData: Pick<AppDataService, 'get' | 'getBoolean'>,
): boolean {
  const showsMarks = appData.get('ENABLE_COMPLIANCE_COLOR_INDICATORS') !== 'false';
  return showsMarks && appData.getBoolean('SHOW_NON_COMPLIANCE_POPUP', true);
}

/** The confirmation before completing, as HTML with the portal's markup in it; empty when all is compliant. */
export function nonComplianceWarning(root: QuestionLog | null | undefined): string {
  const { length } = nonCompliantQuestions(root);
  if (!root || !length) return '';
  const lead = text(
    length > 1 ? 'additionalTranslation.questionsConfirm' : 'additionalTranslation.questionConfirm',
  );
  const entries = checkComplianceBeforeSave(root).replace(/^(<br>)+/, '<br>');
  return `${lead}${entries}<br>${text('task.taskQuestionList.dowanttoconitnue')}`;
}

/** One line for each question, and an empty line before each group. */
function checkComplianceBeforeSave(question: QuestionLog): string {
  if (!hasFormat(question, Format.GROUP, Format.BARCODE_GROUP)) {
    const label = text('additionalTranslation.Textofquestion');
    return `${question.questionNo ?? ''} ${label} ${question.questionContent ?? ''}`;
  }
  return shownChildren(question)
    .filter((child) => nonCompliantQuestions(child).length)
    .map((child) => `<br>${checkComplianceBeforeSave(child)}`)
    .join('');
}

function verdictOn(question: QuestionLog, profile: RuleProfile): Verdict {
  if (!question.formatType || !question.complianceCriteria) return UNDECIDED;
  if (!chosenValues(question).some((value) => Number(value) >= 0)) {
    if (profile.judgesUnanswered) return { compliance: false, count: false };
    const meetsNoFormula = canEvaluateTemperatureFormula(question);
    return meetsNoFormula ? { compliance: false, count: true } : UNDECIDED;
  }
  const options = hasFormat(question, ...JUDGED) ? chosenOptions(question) : [];
  let count = false;
  for (const option of options) {
    count = counts(question, option, profile);
    if (!count && !profile.judgesUncounted) return UNDECIDED;
    if (listsLabel(question.complianceCriteria, option)) return { compliance: true, count };
  }
  return { compliance: false, count };
}

function counts(question: QuestionLog, option: QuestionOption, profile: RuleProfile): boolean {
  return question.countList?.length
    ? listsLabel(question.countList, option)
    : hasFormat(question, ...profile.countsWithoutList);
}

function countedCompliance({ compliance, count }: QuestionLog): boolean | null {
  return count ? (compliance ?? null) : null;
}

function shownChildren({ subQuestionLogList }: QuestionLog): QuestionLog[] {
  return (subQuestionLogList ?? []).filter(isShown);
}
