/** One option of a choice sheet. */
export interface OptionItem<V = OptionValue> {
  value: V;
  label: string;
  /** Shown, but not to be chosen. */
  disabled?: boolean;
}

export type OptionValue = string | number | null;

/** Ids come as numbers from one reply and as text from another; they mean the same option. */
export function isSameValue(a: unknown, b: unknown): boolean {
  return a === b || String(a ?? '') === String(b ?? '');
}

/** The options whose label contains the typed text. */
export function matchingOptions<V>(
  items: readonly OptionItem<V>[],
  typed: string,
): OptionItem<V>[] {
  const text = typed.toLowerCase();
  return items.filter(({ label }) => label.toLowerCase().includes(text));
}

/** The values of the options that a current selection means: one value, a list, or several as a text with commas. */
export function selectedValues<V>(
  items: readonly OptionItem<V>[],
  current: unknown,
  isMultiple: boolean,
): Set<V> {
  if (current === undefined || current === '') return new Set();
  const isText = isMultiple && typeof current === 'string';
  const wanted: unknown[] = isText
    ? current.split(',').map((piece) => piece.trim())
    : [current].flat();
  const isWanted = ({ value }: OptionItem<V>) => wanted.some((one) => isSameValue(one, value));
  return new Set(items.filter(isWanted).map(({ value }) => value));
}
