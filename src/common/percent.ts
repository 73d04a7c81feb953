/** The whole percentage, without its sign: halves round up, a total of zero gives 0, and a missing figure a dash. */
export function percentOf(value: unknown, total: unknown): string {
  const [part, whole] = [value, total].map((figure) => parseFloat(String(figure)));
  if (Number.isNaN(part) || Number.isNaN(whole)) return '-';
  return whole > 0 ? String(Math.round((100 * part) / whole)) : '0';
}

export function sumOfValues(shares: readonly { value: number }[]): number {
  return shares.reduce((sum, { value }) => sum + value, 0);
}
