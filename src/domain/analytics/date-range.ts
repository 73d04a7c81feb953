import { addDayToDate, getFirstDayOfMonth, getWeekStart } from '@app/common/dates/calendar';
import { formatIonDate, parseIonDate } from '@app/common/dates/control-texts';
import { formatDate } from '@app/common/dates/display';
import { isValidDate, readDate } from '@app/common/dates/reading';
import type { DayRange } from './filter';

const DAY_MS = 86_400_000;

export function rangeOf(start: Date, end: Date): DayRange {
  return { dateRangeStart: formatDate(start), dateRangeEnd: formatDate(end) };
}

/** The earlier day and the later one; nothing where either is no date. */
export function daysOf({ dateRangeStart, dateRangeEnd }: DayRange): [Date, Date] | undefined {
  const [start, end] = [dateRangeStart, dateRangeEnd].map(readDate);
  if (!isValidDate(start) || !isValidDate(end)) return undefined;
  return start <= end ? [start, end] : [end, start];
}

/** The range as the date field takes it. */
export function pickerDays(range: DayRange): string[] {
  return daysOf(range)?.map(formatIonDate) ?? [];
}

/** An end that was not picked is empty. */
export function pickedRange([start, end]: readonly string[]): DayRange {
  return rangeOf(parseIonDate(start), parseIonDate(end));
}

export function shiftedRange(range: DayRange, days: number): DayRange {
  const ends = daysOf(range);
  return ends ? rangeOf(addDayToDate(ends[0], days), addDayToDate(ends[1], days)) : range;
}

/** The portal has figures for a day, any seven days, a week to date and a month to date. */
export function checkCustomRange(range: DayRange): 'incomplete' | 'invalid' | undefined {
  const ends = daysOf(range);
  if (!ends) return 'incomplete';
  const [start, end] = ends;
  const count = Math.round((+end - +start) / DAY_MS) + 1;
  const isToDate = [getWeekStart(end), getFirstDayOfMonth(end)].some((first) => +first === +start);
  return count === 1 || count === 7 || isToDate ? undefined : 'invalid';
}

/** The key of the text that refuses a custom range; nothing for a valid one. */
export function customRangeFault(range: DayRange): string | undefined {
  const verdict = checkCustomRange(range);
  const keys = {
    incomplete: 'sollant.kpi.customRangeRequired',
    invalid: 'sollant.kpi.customRangeInvalid',
  };
  return verdict && keys[verdict];
}

export function dateRangeDisplay({ dateRangeStart, dateRangeEnd }: DayRange): string {
  return [...new Set([dateRangeStart, dateRangeEnd])].filter(Boolean).join(' - ');
}
