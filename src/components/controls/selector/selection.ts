import { searchTest } from '@app/common/search';

/** One option of a choice sheet. */
export interface OptionItem<V = OptionValue> {
  value: V;
  label: string;
  /** Shown, but not to be chosen. */
  disabled?: boolean;
  /** Initially selected. Only for lists with multiple selection. */
  selected?: boolean;
}

export type OptionValue = string | number | null | undefined;
export type Selection = ReadonlySet<OptionValue>;

const MIN_OPTIONS_FOR_ALL = 4;

/** Ids come as numbers from one reply and as text from another; they mean the same option. */
function identity(value: unknown): string | null {
  return value === null || value === undefined ? null : String(value);
}

/** The options whose label contains the typed text. */
export function matchingOptions<Option extends { label: string }>(
  items: readonly Option[],
  typed: string,
): readonly Option[] {
  const isFound = searchTest(typed);
  return items.filter(({ label }) => isFound(label));
}

/** The values of the options that a current choice means: one value, a list, or several as a text with commas. */
export function selectedValues<V>(
  items: readonly OptionItem<V>[],
  current: unknown,
  isMultiple: boolean,
): Set<V> {
  const wanted = new Set((isMultiple ? listed(current) : [current].flat()).map(identity));
  const isSelected = ({ value, selected }: OptionItem<V>) =>
    wanted.has(identity(value)) || (isMultiple && !!selected);
  return new Set(items.filter(isSelected).map(({ value }) => value));
}

function listed(current: unknown): unknown[] {
  if (identity(current) === null || current === '') return [];
  if (typeof current !== 'string' || !current.includes(',')) return [current].flat();
  const pieces = current.split(',').map((piece) => piece.trim());
  return pieces.filter((piece) => piece !== '');
}

/** Selects an option, or removes it from the selection. */
export function toggleOption(selection: Selection, { value }: OptionItem): Selection {
  const changed = new Set(selection);
  if (!changed.delete(value)) changed.add(value);
  return changed;
}

/** Selects all visible options, or none of them if all are selected. Options that a search hides stay unchanged. */
export function toggleAll(selection: Selection, shown: readonly OptionItem[]): Selection {
  const changed = new Set(selection);
  const isAllSelected = shown.every(({ value }) => selection.has(value));
  for (const { value } of shown) {
    if (isAllSelected) changed.delete(value);
    else changed.add(value);
  }
  return changed;
}

/** The action of the button for all options; undefined for a list too short to need one. */
export function offerOfAll(
  selection: Selection,
  shown: readonly OptionItem[],
): 'select' | 'unselect' | undefined {
  if (shown.length < MIN_OPTIONS_FOR_ALL) return undefined;
  return shown.every(({ value }) => selection.has(value)) ? 'unselect' : 'select';
}

/** The lists of requests have an option of the value 0, which means all. */
const meansAll = ({ value }: OptionItem): boolean => identity(value) === '0';

/**
 * Selects or deselects an option in a list where the value 0 means all. Selecting 0 selects every visible option. It
 * stays selected only as long as all other options are.
 */
export function toggleWithAll(
  selection: Selection,
  item: OptionItem,
  shown: readonly OptionItem[],
  items: readonly OptionItem[],
): Selection {
  const brought = selection.has(item.value) ? [] : shown.map(({ value }) => value);
  const changed = new Set(meansAll(item) ? brought : toggleOption(selection, item));
  // Options that a search hides count too: the portal reads 0 as all of them.
  const isComplete = items.every((one) => meansAll(one) || changed.has(one.value));
  for (const { value } of items.filter(meansAll)) {
    if (isComplete) changed.add(value);
    else changed.delete(value);
  }
  return changed;
}
