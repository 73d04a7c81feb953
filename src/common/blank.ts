/** Whether a field of a form counts as not filled in. */
export function isBlank(value: string | number | null | undefined): boolean {
  const text = String(value ?? '').trim();
  return text === '' || text === '-1';
}
