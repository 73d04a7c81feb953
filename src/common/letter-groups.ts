import { folded } from './search';

const LETTERS = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ'];
/** The group of digits, signs and other alphabets. */
const OTHERS = '#';

export interface LetterGroup<T> {
  letter: string;
  items: T[];
}

/** The items by their first letter, A to Z and then all others; each group in the order of the list. */
export function letterGroups<T>(
  items: readonly T[],
  nameOf: (item: T) => string | null | undefined,
): LetterGroup<T>[] {
  const groups = new Map([...LETTERS, OTHERS].map((letter) => [letter, [] as T[]]));
  for (const item of items) {
    const first = folded(nameOf(item)).trim().charAt(0).toUpperCase();
    (groups.get(first) ?? groups.get(OTHERS))?.push(item);
  }
  return [...groups].flatMap(([letter, items]) => (items.length ? [{ letter, items }] : []));
}
