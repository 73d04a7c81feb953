import { addDayToDate } from '@app/common/dates/calendar';
import { formatDateWithFormat } from '@app/common/dates/display';
import { isValidDate, readDate } from '@app/common/dates/reading';
import { datePattern } from '@app/common/locale-formats';
import { isNullOrEmpty } from '@app/common/records';
import type { RequestedDay } from '@app/domain/management/request-detail';
import { rangeText } from '@app/domain/requests/range-text';

export interface Period {
  start?: Date;
  end?: Date;
}

const WEEKDAYS = ['sun', 'mon', 'tue', 'wed', 'thu', 'fri', 'sat'];
/** Limits the days of a request that has no real end: it can name one in the far future. */
const MAX_DAYS = 371;

export function readDay(text: string | null | undefined): Date | undefined {
  const date = text ? readDate(text) : undefined;
  return date && isValidDate(date) ? date : undefined;
}

/** 0 for Sunday to 6 for Saturday; -1 if unknown. */
export function weekdayOf(day: RequestedDay): number {
  if (!isNullOrEmpty(day.dayIndex)) return Number(day.dayIndex);
  const name = day.dayOfWeekOfDayOfWeek || day.dayName || '';
  return WEEKDAYS.indexOf(name.slice(0, 3).toLowerCase());
}

/** 0 for Monday to 6 for Sunday; -1 if unknown. */
export function columnOf(day: RequestedDay): number {
  const weekday = readDay(day.dayDateStr)?.getDay() ?? weekdayOf(day);
  return weekday < 0 ? -1 : (weekday + 6) % 7;
}

export function mondayOf(date: Date): Date {
  return addDayToDate(date, -((date.getDay() + 6) % 7));
}

/** Every day from the first to the last. */
export function datesOf({ start, end = start }: Period): Date[] {
  const dates: Date[] = [];
  while (start && end && start <= end && dates.length < MAX_DAYS) {
    dates.push(start);
    start = addDayToDate(start, 1);
  }
  return dates;
}

/** "Mon, 3/3/25", with the day before the month where the user's date format has it so. */
export function dayLabel(date: Date, { dayName }: RequestedDay = {}): string {
  const short = datePattern().replace('yyyy', 'yy').replace('MM', 'M').replace('dd', 'd');
  return `${dayName || formatDateWithFormat(date, 'EEE')}, ${formatDateWithFormat(date, short)}`;
}

/** "9:00a - 5:00p"; a text that is no range stays as it is. */
export function shortRange(range: string | undefined): string {
  return range ? rangeText({ timeRange: range }) : '';
}
