import { textOf } from '../records';
import { parseIonDateTime } from './control-texts';
import { isValidDate, parseDateTime, readDate } from './reading';

const YEAR_FIRST = /^\d{4}-/;

/** Reads a date text in any of the known formats; null if it names no date. */
export function parseLooseDate(text: string | null | undefined): Date | null {
  const written = textOf(text).trim();
  if (!written) return null;
  const withTime = YEAR_FIRST.test(written) ? parseIonDateTime(written) : parseDateTime(written);
  const date = isValidDate(withTime) ? withTime : readDate(written);
  return isValidDate(date) ? date : null;
}

/** The age of a message: "5m", "3h" or "2d". */
export function formatElapsedShort(text: string | null | undefined): string {
  return elapsedSince(parseLooseDate(text));
}

/** Like `formatElapsedShort`, for a date in place of a text. */
export function elapsedSince(date: Date | null): string {
  if (!date) return '';
  const minutes = Math.max(0, Math.floor((Date.now() - date.getTime()) / 60_000));
  if (minutes < 60) return `${minutes}m`;
  const hours = Math.floor(minutes / 60);
  return hours < 24 ? `${hours}h` : `${Math.floor(hours / 24)}d`;
}
