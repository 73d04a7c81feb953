/** A number, or the text typed for one. */
export type Typed = number | string;

/** Reads a finite number or its text. All else, including blank text, is undefined. */
export function readNumber(value: unknown): number | undefined {
  const number = typeof value === 'string' && value.trim() ? Number(value) : value;
  return typeof number === 'number' && Number.isFinite(number) ? number : undefined;
}

/** A whole number above 0: copies, or the width of a field. */
export function isCount(value: unknown): boolean {
  const number = readNumber(value) ?? 0;
  return Number.isSafeInteger(number) && number > 0;
}
