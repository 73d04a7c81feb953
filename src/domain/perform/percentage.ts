/** The typed percentage; null when it is no number from 0 to 100. */
export function readPercentage(text: string): number | null {
  const percentage = /^\d+([.,]\d+)?$/.test(text.trim()) ? Number(text.replace(',', '.')) : NaN;
  return percentage <= 100 ? percentage : null;
}
