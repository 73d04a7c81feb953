import { formatDate as formatByPattern, registerLocaleData } from '@angular/common';
import spanish from '@angular/common/locales/es-MX';
import { appState } from '../app-state';
import { datePattern, dateTimePattern, getTimeOnlyFormat } from '../locale-formats';
import { applyMobileTimeMeridiem } from './meridiem';

registerLocaleData(spanish);

/** A date, its milliseconds or an ISO text. */
export type DateValue = Date | number | string;
type Missing = null | undefined;

/**
 * Formats a date by a display pattern, with names in the language of the texts; throws for an invalid date. The
 * meridiem is "AM" or "PM" in all of them, since the portal reads these texts too.
 */
export function writeDate(date: DateValue, pattern: string): string {
  const locale = appState.local.startsWith('es') ? 'es-MX' : 'en-US';
  // "Y" is the year of the ISO week, which differs around New Year. Patterns that use it mean the calendar year.
  const text = formatByPattern(date, pattern.replaceAll('Y', 'y'), locale);
  return text.replace('a.m.', 'AM').replace('p.m.', 'PM');
}

/** The date in a display pattern such as "MM/dd/yyyy"; empty for a missing or invalid date. */
export function formatDateWithFormat(date: DateValue | Missing, pattern: string): string {
  if (date === null || date === undefined || date === '') return '';
  try {
    return writeDate(date, pattern);
  } catch {
    return '';
  }
}

export function formatDate(date: DateValue | Missing): string {
  return formatDateWithFormat(date, datePattern());
}

export function formatDateTime(date: DateValue | Missing): string {
  return formatDateWithFormat(date, dateTimePattern());
}

export function formatTime(date: DateValue | Missing): string {
  return formatDateWithFormat(date, getTimeOnlyFormat());
}

/** 2:05p or 14:05: how a time is shown wherever no other format is required. In templates: the pipe `apstr`. */
export function shortTime(date: DateValue | Missing, pattern = getTimeOnlyFormat()): string {
  const time = formatDateWithFormat(date, pattern);
  return applyMobileTimeMeridiem(time.replace(/^0/, '').replace(' ', ''));
}

export function getCurrentDateFormatString(pattern: string): string {
  return writeDate(new Date(), pattern);
}
