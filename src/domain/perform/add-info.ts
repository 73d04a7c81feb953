import { isNullOrEmpty, textOf } from '@app/common/records';
import { text } from '@app/common/text';
import {
  QuestionFormatType as Format,
  type QuestionLog,
  type QuestionOption,
} from '@app/domain/tasks/question-log';
import { faultMessage, FaultTexts, InputRule, nameOfQuestion, parseInputRule } from './input-rules';
import { chosenOptions, listsLabel } from './options';
import { hasFormat } from './question-tree';
import { TASK_RULES } from './rule-profile';

/** What the additional information of the chosen option has to be. */
export interface AddInfoRule extends InputRule {
  required: boolean;
}

const REQUIRED = '1';
const OPTIONAL = '2';

const NO_RULE: AddInfoRule = { type: 'any', required: false, min: null, max: null };

const FAULT_TEXTS: FaultTexts = {
  length: 'task.validation.addInfoLength',
  letters: 'task.validation.addInfoLetters',
  number: 'task.validation.addInfoNumber',
  range: 'task.validation.addInfoRange',
};

/** Whether the answer asks for additional information. For a choice that is not stored yet, pass a copy. */
export function showAddInfo(question: QuestionLog, profile = TASK_RULES): boolean {
  return askingOptions(question, profile).length > 0;
}

/** The rule that applies while the information is typed. */
export function parseAddInfoValidation(question: QuestionLog, profile = TASK_RULES): AddInfoRule {
  const option = profile.checksAddInfo && rulingOption(question);
  if (!option) return NO_RULE;
  const code = entryFor(option, question.addlinfoType);
  const rule = parseInputRule(entryFor(option, question.addlinfovalidation));
  if (!hasFormat(question, Format.RADIO)) return { ...rule, required: !code || code === REQUIRED };
  // A radio list requires the information only where the portal says so and has sent rules.
  return textOf(question.addlinfovalidation).trim()
    ? { ...rule, required: code === REQUIRED }
    : NO_RULE;
}

export function isAddInfoRequired(question: QuestionLog, profile = TASK_RULES): boolean {
  return parseAddInfoValidation(question, profile).required;
}

/** Checks the additional information when the task is saved. Returns the error message, or an empty text. */
export function checkAddInfo(question: QuestionLog): string {
  if (!question.isShowAddInfo) return '';
  const missing = isNullOrEmpty(question.logAddlInfo)
    ? text('task.taskQuestionList.addlInfoRequired') + nameOfQuestion(question)
    : '';
  if (!question.addlinfoType) return missing;

  const option = rulingOption(question);
  const code = option && entryFor(option, question.addlinfoType);
  if (!option || code === undefined || code === OPTIONAL) return '';
  const rule = entryFor(option, question.addlinfovalidation);
  return missing || faultMessage(question, question.logAddlInfo, rule, FAULT_TEXTS);
}

function askingOptions(question: QuestionLog, profile = TASK_RULES): QuestionOption[] {
  if (!question.questionAddlInfo || !hasFormat(question, ...profile.addInfoFormats)) return [];
  return chosenOptions(question).filter((option) => listsLabel(question.questionAddlInfo, option));
}

/**
 * The option whose rule applies. Several selected options share one text, so the first one that requires it decides,
 * else the first one that asks for it.
 */
function rulingOption(question: QuestionLog): QuestionOption | undefined {
  const options = askingOptions(question);
  const requires = (option: QuestionOption) =>
    (entryFor(option, question.addlinfoType) || REQUIRED) === REQUIRED;
  return options.find(requires) ?? options[0];
}

/** The entry for an option in a list separated by "#". The list can be shorter than the options. */
function entryFor({ value }: QuestionOption, list: string | null | undefined): string | undefined {
  return list?.split('#')[Number(value)];
}
