import { isValidPackDate } from '@app/domain/barcodes/barcode-format';
import type { Typed } from '../numbers';

/** The dates in a barcode are written MMDDYY. */

const ISO_DATE = /^\d\d(?<year>\d\d)-(?<month>\d\d)-(?<day>\d\d)/;
const US_DATE = /^(?<month>\d\d?)\/(?<day>\d\d?)\/(?:\d\d)?(?<year>\d\d)\b/;
const EPOCH_MILLISECONDS = /^\d{12,13}$/;

/**
 * Converts a date of the server or of a date field. An unreadable text stays as it is, and the check before printing
 * refuses it.
 */
export function toLabelDate(value: Typed): string {
  const text = String(value).trim();
  if (EPOCH_MILLISECONDS.test(text)) {
    const date = new Date(Number(text));
    return twoDigitsEach(date.getMonth() + 1, date.getDate(), date.getFullYear() % 100);
  }
  const parts = (ISO_DATE.exec(text) ?? US_DATE.exec(text))?.groups;
  return parts ? twoDigitsEach(parts['month'], parts['day'], parts['year']) : text;
}

/** The text for a date field; empty for what is no date. */
export function fromLabelDate(text: string): string {
  return isValidPackDate(text) ? text.replace(/(..)(..)(..)/, '20$3-$1-$2') : '';
}

function twoDigitsEach(...parts: Typed[]): string {
  return parts.map((part) => String(part).padStart(2, '0')).join('');
}
