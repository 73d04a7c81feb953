import { addDayToDate } from '@app/common/dates/calendar';
import { formatIonDate, formatIonDateString, parseIonDate } from '@app/common/dates/control-texts';
import { formatDateWithFormat } from '@app/common/dates/display';

/** Days are control texts ("2024-03-05") here; a month is the text of any of its days. */

/** What the user may choose: bounds with their time, and a weekday where only one of the week can be chosen. */
export interface DateLimits {
  first?: string;
  last?: string;
  weekday?: number;
}

interface LimitTexts {
  minDate?: string;
  maxDate?: string;
  isWeekStartOnly?: boolean;
  isWeekEndOnly?: boolean;
}

export interface DayCell {
  iso: string;
  label: number;
  /** How a screen reader says the day. */
  name: string;
  inMonth: boolean;
  disabled: boolean;
}

const DAYS = 7;
const MONTHS = 12;
const SUNDAY = 0;
const SATURDAY = 6;
/** The number of years that a calendar offers after its earliest date if it has no latest one. */
const YEARS_OPEN = 10;
/** The number of years offered before and after the shown one if there is no limit. */
const YEARS_AROUND = 10;

/** A limit that is not a date is ignored. */
export function dateLimits(texts: LimitTexts): DateLimits {
  const { minDate = '', maxDate = '', isWeekStartOnly, isWeekEndOnly } = texts;
  const weekday = isWeekStartOnly ? SUNDAY : isWeekEndOnly ? SATURDAY : undefined;
  return {
    first: bound(minDate, 'T00:00'),
    last: bound(maxDate || yearsLater(minDate), 'T23:59'),
    weekday,
  };
}

function bound(text: string, time: string): string | undefined {
  return formatIonDateString(text) ? (text + time).slice(0, '2024-03-05T00:00'.length) : undefined;
}

function yearsLater(text: string): string {
  const date = parseIonDate(text);
  date.setFullYear(date.getFullYear() + YEARS_OPEN);
  return formatIonDate(date);
}

/** The text itself, or the bound that it lies beyond. A year ("2024") or a month ("2024-03") is a text as well. */
export function clamp(text: string, { first, last }: DateLimits): string {
  const earliest = first?.slice(0, text.length);
  const latest = last?.slice(0, text.length);
  if (earliest && text < earliest) return earliest;
  return latest && text > latest ? latest : text;
}

export function isWithin(text: string, limits: DateLimits): boolean {
  return clamp(text, limits) === text;
}

/** The text moved to a day that can be chosen: within the limits, and on the weekday of its week. */
export function nearestChoice(text: string, limits: DateLimits): string | undefined {
  const within = clamp(text, limits);
  if (limits.weekday === undefined) return within;
  const date = parseIonDate(within);
  const offset = limits.weekday - date.getDay();
  const day = [offset, offset + DAYS, offset - DAYS]
    .map((days) => formatIonDate(addDayToDate(date, days)))
    .find((one) => isWithin(one, limits));
  return day && day + within.slice(day.length);
}

/** The first day of the month so many months later. */
export function addMonths(day: string, months: number): string {
  const date = parseIonDate(day);
  return formatIonDate(new Date(date.getFullYear(), date.getMonth() + months, 1));
}

/** The months of the day's year. */
export function monthChoices(day: string): string[] {
  const january = `${day.slice(0, 4)}-01-01`;
  return Array.from({ length: MONTHS }, (_, month) => addMonths(january, month));
}

/** The day's month in every year that the limits allow, or in the years around it. */
export function yearChoices(day: string, { first, last }: DateLimits): string[] {
  const shown = Number(day.slice(0, 4));
  const from = first ? parseInt(first) : shown - YEARS_AROUND;
  const to = last ? parseInt(last) : shown + YEARS_AROUND;
  return Array.from({ length: to - from + 1 }, (_, index) =>
    addMonths(day, (from + index - shown) * MONTHS),
  );
}

/** The weeks that hold the days of a month, filled up with the days around it. */
export function monthWeeks(month: string, weekStartDay: number, limits: DateLimits): DayCell[][] {
  const first = parseIonDate(addMonths(month, 0));
  const days = addDayToDate(parseIonDate(addMonths(month, 1)), -1).getDate();
  const before = (first.getDay() - weekStartDay + DAYS) % DAYS;
  const cell = (index: number) => dayCell(addDayToDate(first, index - before), month, limits);
  return Array.from({ length: Math.ceil((before + days) / DAYS) }, (_, week) =>
    Array.from({ length: DAYS }, (_, column) => cell(week * DAYS + column)),
  );
}

function dayCell(date: Date, month: string, limits: DateLimits): DayCell {
  const iso = formatIonDate(date);
  const inMonth = iso.slice(0, 7) === month.slice(0, 7);
  const isWeekday = limits.weekday === undefined || date.getDay() === limits.weekday;
  return {
    iso,
    label: date.getDate(),
    name: formatDateWithFormat(date, 'fullDate'),
    inMonth,
    disabled: !inMonth || !isWeekday || !isWithin(iso, limits),
  };
}

/** A second day ends a range, on either side of the first; any other begins a new one. */
export function pickRange(picked: readonly string[], day: string): string[] {
  return picked.length === 1 ? [...picked, day].sort() : [day];
}
