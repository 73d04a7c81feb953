import { formatDate, formatDateWithFormat } from '@app/common/dates/display';
import { parseDateWithFormat } from '@app/common/dates/reading';
import { gs1Value } from './label-data';

/** How the server writes a day, whatever the user's language. */
export const SERVER_DAY = 'MM/dd/yyyy';

/** Reads milliseconds, month/day/year and ISO texts. A zone is ignored: the day on a label is the same everywhere. */
export function readPackDate(value: unknown): Date {
  const text = gs1Value(value);
  if (/^\d{11,}$/.test(text)) return new Date(Number(text));
  return parseDateWithFormat(
    text.slice(0, 19),
    text.includes('/') ? 'MM/DD/YYYY HH:mm:ss' : 'YYYY-MM-DD[T]HH:mm:ss',
  );
}

/** A label's pack date as records hold it. */
export function formatLabelDate(prodDate: unknown): string {
  return formatDateWithFormat(readPackDate(prodDate), `${SERVER_DAY} HH:mm:ss`);
}

/** A record's pack date as the user reads it. */
export function formatPackDate(value: unknown): string {
  return formatDate(readPackDate(value));
}
