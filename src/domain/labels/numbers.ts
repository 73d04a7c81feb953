/** A number, or what was typed for one. */
export type Typed = number | string;

/** Undefined for anything but a finite number or its text; a blank text is not 0. */
export function readNumber(value: unknown): number | undefined {
  const number = typeof value === 'string' && value.trim() ? Number(value) : value;
  return typeof number === 'number' && Number.isFinite(number) ? number : undefined;
}

/** A whole number above 0: copies, or the width of a field. */
export function isCount(value: unknown): boolean {
  const number = readNumber(value) ?? 0;
  return Number.isSafeInteger(number) && number > 0;
}
