import { formatDate, formatDateWithFormat } from '@app/common/dates/display';
import { parseDateWithFormat } from '@app/common/dates/reading';
import { gs1Value } from './label-data';

/** The server's format for days, whatever the user's language. */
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

/** The pack date of a label, in the format that records store. */
export function formatLabelDate(prodDate: unknown): string {
  return formatDateWithFormat(readPackDate(prodDate), `${SERVER_DAY} HH:mm:ss`);
}

/** The stored pack date in the user's format. */
export function formatPackDate(value: unknown): string {
  return formatDate(readPackDate(value));
}
