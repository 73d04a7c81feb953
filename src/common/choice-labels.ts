import { getItemsByIds } from './records';
import { text } from './text';

const LONGEST = 25;

/** What a chip or a box says of one or several chosen values: "Store 1,Store 2", or its beginning and their number. */
export function getSelectLabels(
  items: readonly { value: unknown; label: string }[] | null | undefined,
  current: unknown,
): string {
  if (current === null || current === undefined) return '';
  const chosen = getItemsByIds(items, current);
  const labels = chosen.map(({ label }) => label).join(',');
  if (labels.length <= LONGEST) return labels;
  return `${labels.slice(0, LONGEST - 1)}...${text('common.selectedInBrackets', { count: chosen.length })}`;
}
