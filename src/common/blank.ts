/** Whether a field of a form counts as not filled in. */
export function isBlank(value: string | number | null | undefined): boolean {
  const text = String(value ?? '').trim();
  return text === '' || text === '-1';
}

/** Like `isBlank`, for any field: an empty list counts too, and so does 0, the id that no option has. */
export function isMissing(value: unknown): boolean {
  if (Array.isArray(value)) return value.length === 0;
  return value === 0 || isBlank(value as string | number | null | undefined);
}
