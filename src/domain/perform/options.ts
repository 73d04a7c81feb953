import { isBlank } from '@app/common/blank';
import { isNullOrEmpty, isSameValue } from '@app/common/records';
import {
  QuestionFormatType as Format,
  type QuestionLog,
  type QuestionOption,
} from '@app/domain/tasks/question-log';
import { hasFormat } from './question-tree';

export type OptionValue = NonNullable<QuestionOption['value']>;
type Options = readonly QuestionOption[] | null | undefined;

const PREVIEWED_LABELS = 2;

/** Whether the question has a selected option. An empty text and -1 mean none. */
export function hasDropdownAnswer({ selectedValueInt }: QuestionLog): boolean {
  return !isBlank(selectedValueInt);
}

function optionOf(options: Options, value: unknown): QuestionOption | undefined {
  if (isNullOrEmpty(value)) return undefined;
  return options?.find((option) => isSameValue(option.value, value));
}

export function getSelectedOption(question: QuestionLog): QuestionOption | undefined {
  return optionOf(question.optionList, question.selectedValueInt);
}

export function getLabelBySelectedValue(question: QuestionLog): string {
  return getNameById(question.optionList, question.selectedValueInt);
}

export function getNameById(options: Options, value: unknown): string {
  return optionOf(options, value)?.label ?? '';
}

/** The options without the placeholder. */
export function offeredOptions({ optionList }: QuestionLog): QuestionOption[] {
  return (optionList ?? []).filter(({ value }) => !isBlank(value));
}

/** The selected options, in the order in which the user selected them. */
export function chosenOptions(question: QuestionLog): QuestionOption[] {
  return chosenValues(question).flatMap((value) => optionOf(question.optionList, value) ?? []);
}

export function chosenValues(question: QuestionLog): OptionValue[] {
  const values = hasFormat(question, Format.MULTIPLE_CHOICE)
    ? (question.selectedValueArray ?? [])
    : [question.selectedValueInt];
  return values.filter((value): value is OptionValue => !isBlank(value));
}

export function isSingleOptionCheckbox({ optionList }: QuestionLog): boolean {
  return optionList?.length === 1;
}

export function checkBoxChecked({ selectedValueArray }: QuestionLog, value: unknown): boolean {
  return !!selectedValueArray?.some((chosen) => isSameValue(chosen, value));
}

/** Removes the value from the selection, or else adds it at the end. */
export function toggledValues(question: QuestionLog, value: OptionValue): OptionValue[] {
  const values = question.selectedValueArray ?? [];
  return checkBoxChecked(question, value)
    ? values.filter((chosen) => !isSameValue(chosen, value))
    : [...values, value];
}

export function s30MultiSelectPreview(question: QuestionLog): string {
  return labelsOf(chosenOptions(question).slice(0, PREVIEWED_LABELS));
}

/** The number of selected options that the preview does not show. */
export function s30MultiSelectMoreCount(question: QuestionLog): number {
  return Math.max(0, chosenOptions(question).length - PREVIEWED_LABELS);
}

/** All selected options as one text. */
export function s30DrawerAnswer(question: QuestionLog): string {
  return labelsOf(chosenOptions(question));
}

/** Whether a list of labels, as an array or separated by "|", includes this label. */
export function listsLabel(
  labels: string | readonly string[] | null | undefined,
  { label }: QuestionOption,
): boolean {
  if (!labels || !label) return false;
  return typeof labels === 'string' ? `|${labels}|`.includes(`|${label}|`) : labels.includes(label);
}

function labelsOf(options: readonly QuestionOption[]): string {
  return options.map(({ label }) => label).join(', ');
}
