import moment, { Moment } from 'moment';
import { datePattern, dateTimePattern, monthAndDayPattern } from '../locale-formats';
import { textOf } from '../records';

type Text = string | null | undefined;

/** Reads 12-hour and 24-hour times: texts with a meridiem also reach users with a 24-hour clock. */
const TIME = 'HH:m a';

/** Converts a display pattern to moment's letters. */
export function i18nDatePatternToMoment(pattern: string): string {
  return upperCaseDate(pattern).replaceAll('a', 'A');
}

/** The pattern that reads what `formatDateTime` writes. */
export function getDateTimeFormat(): string {
  return upperCaseDate(dateTimePattern());
}

/** The date of a display text, else of a year-month-day text, else an invalid date. */
export function readDate(text: string): Date {
  const date = inEitherOrder(text, upperCaseDate(datePattern()));
  // A day-first pattern would read the "2012" of "2012-05-01" as day 20 of month 12.
  const isShown = date.isValid() && !/^\d{4}-/.test(text);
  return (isShown ? date : moment(text, 'YYYY-MM-DD')).toDate();
}

/** The date of a display text; now for a text that is empty or names none. */
export function parseDate(text: Text): Date {
  const date = text ? readDate(text) : new Date();
  return isValidDate(date) ? date : new Date();
}

/** The date and time of a display text: now for an empty text, an invalid date for one that names none. */
export function parseDateTime(text: Text): Date {
  return text ? inEitherOrder(text, getDateTimeFormat()).toDate() : new Date();
}

export function parseDateTimeWithoutYear(text: Text): Date {
  const pattern = `${upperCaseDate(monthAndDayPattern())} ${TIME}`;
  return text ? inNearestYear(inEitherOrder(text, pattern)).toDate() : new Date();
}

/** A text without a year means the nearest such day: around New Year, that can lie in another year than today. */
export function inNearestYear(time: Moment): Moment {
  const months = time.diff(moment(), 'months', true);
  if (!(Math.abs(months) > 6)) return time;
  return time.clone().add(months > 0 ? -1 : 1, 'year');
}

export function parseDateWithFormat(text: Text, pattern: string): Date {
  return moment(text, pattern).toDate();
}

/** Today at the time that a text names; a date before the time is ignored. */
export function parseTime(text: Text, pattern = timePattern(text)): Date {
  return moment(timePart(text), pattern).toDate();
}

/**
 * The time that a text names, on a day without a clock change: for showing and comparing times. Today may lack the
 * hour that the text names.
 */
export function readClockTime(text: Text, pattern = timePattern(text)): Date {
  const time = moment.utc(timePart(text), pattern);
  return new Date(2000, 0, 1, time.hours(), time.minutes(), time.seconds(), time.milliseconds());
}

export function isValidDate(date: Date): boolean {
  return !Number.isNaN(date.getTime());
}

/** After a change of language, records that were loaded before still have day and month in the old order. */
function inEitherOrder(text: string, pattern: string): Moment {
  const time = moment(text, pattern);
  return time.isValid() ? time : moment(text, pattern.replace(/^([DM]+)(\W)([DM]+)/, '$3$2$1'));
}

function upperCaseDate(pattern: string): string {
  return pattern.replace(/[dy]/g, (letter) => letter.toUpperCase());
}

function timePart(text: Text): string {
  return textOf(text).replace(/^.+\/[^/ ]{1,4}(?= )/, '');
}

function timePattern(text: Text): string {
  const colons = textOf(text).split(':').length - 1;
  return { 2: 'HH:mm:ss a', 3: 'HH:mm:ss:SSS a' }[colons] ?? TIME;
}
