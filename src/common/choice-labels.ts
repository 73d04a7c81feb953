import { getItemsByIds, isSameValue } from './records';
import { text } from './text';

const MAX_LENGTH = 25;
const MAX_SHORT_LENGTH = 18;

/**
 * The label of a field for its chosen values: "Store 1,Store 2", or the beginning of a long list with the number of
 * values.
 */
export function getSelectLabels(
  items: readonly { value: unknown; label: string }[] | null | undefined,
  current: unknown,
): string {
  if (current === null || current === undefined) return '';
  const chosen = getItemsByIds(items, current);
  const labels = chosen.map(({ label }) => label).join(',');
  if (labels.length <= MAX_LENGTH) return labels;
  return `${labels.slice(0, MAX_LENGTH - 1)}...${text('common.selectedInBrackets', { count: chosen.length })}`;
}

/** The chosen labels in the order of the options, cut to fit a button or a grid cell. */
export function getNameByIds(
  options: readonly { value?: unknown; label?: string | null }[] | null | undefined,
  values: readonly unknown[] | null | undefined,
): string {
  const names = (options ?? [])
    .filter((option) => values?.some((value) => isSameValue(value, option.value)))
    .map(({ label }) => label)
    .join(',');
  return names.length > MAX_SHORT_LENGTH ? `${names.slice(0, MAX_SHORT_LENGTH)}...` : names;
}
