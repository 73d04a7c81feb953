import { textOf } from './records';

/** For comparing: lower case and without accents. */
export function folded(text: string | null | undefined): string {
  return textOf(text).normalize('NFD').replace(/\p{M}/gu, '').toLowerCase();
}

/** Tells whether one of the given texts contains what was typed: "munoz" finds "Muñoz". Nothing typed finds all. */
export function searchTest(
  typed: string,
): (...texts: readonly (string | null | undefined)[]) => boolean {
  const wanted = folded(typed).trim();
  return (...texts) => !wanted || texts.some((text) => folded(text).includes(wanted));
}
