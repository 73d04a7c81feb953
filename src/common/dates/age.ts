import { isValidDate, parseDate, parseDateTime } from './reading';

/** The date of a text in whatever form; nothing for a blank text. */
export function parseLooseDate(text: string | null | undefined): Date | null {
  if (!text?.trim()) return null;
  const date = parseDateTime(text.trim());
  return isValidDate(date) ? date : parseDate(text.trim());
}

/** The age of a message: "5m", "3h" or "2d". */
export function formatElapsedShort(text: string | null | undefined): string {
  const date = parseLooseDate(text);
  if (!date) return '';
  const minutes = Math.max(0, Math.floor((Date.now() - date.getTime()) / 60_000));
  if (minutes < 60) return `${minutes}m`;
  const hours = Math.floor(minutes / 60);
  return hours < 24 ? `${hours}h` : `${Math.floor(hours / 24)}d`;
}
