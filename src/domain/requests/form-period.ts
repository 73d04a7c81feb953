import { addDayToDate } from '@app/common/dates/calendar';
import { formatIonDate, getCurrentDateString, parseIonDate } from '@app/common/dates/control-texts';
import { formatDate } from '@app/common/dates/display';
import { parseDate } from '@app/common/dates/reading';
import type { ScheduleRequestData } from './request-form';
import type { RequestKind } from './request-kinds';

const DAY_MS = 86_400_000;

/**
 * The dates of a request as texts of the date control. They are kept outside the form, because a refresh fills in an
 * empty end.
 */
export interface Period {
  start: string;
  end: string | null;
  /** The earliest day that can be picked. */
  earliest: string;
}

export function periodOf({ startDate, endDate, minDate }: ScheduleRequestData): Period {
  const read = (date?: string | null) => (date ? formatIonDate(parseDate(date)) : null);
  const today = getCurrentDateString();
  return { start: read(startDate) ?? today, end: read(endDate), earliest: read(minDate) ?? today };
}

/** The number of days; 1 if there is no end. */
export function periodLength({ start, end }: Period): number {
  return end ? Math.round((Date.parse(end) - Date.parse(start)) / DAY_MS) + 1 : 1;
}

/** Changes the dates. If the new start is after the end, the end moves too, so that the length stays the same. */
export function withDates(before: Period, chosen: Partial<Period>): Period {
  const period = { ...before, ...chosen };
  if (!period.end || period.end >= period.start) return period;
  const days = Math.max(periodLength(before) - 1, 0);
  return { ...period, end: formatIonDate(addDayToDate(parseIonDate(period.start), days)) };
}

export function withPeriod(form: ScheduleRequestData, { start, end }: Period): ScheduleRequestData {
  const write = (date: string) => formatDate(parseIonDate(date));
  return { ...form, startDate: write(start), endDate: end ? write(end) : null };
}

/** The key of the error message for the end date; empty if it is valid. */
export function endDateError({ needsEnd }: RequestKind, { start, end }: Period): string {
  if (!end) return needsEnd ? 'schedule.alertPleaseSelectEndDate' : '';
  return end < start ? 'schedule.alertStartTimeMustLessThanEndTime' : '';
}

/** The first day of each weekday in the period, beginning with its start. */
export function weekdaySpan({ start, end }: Period): Date[] {
  const week = Array.from({ length: 7 }, (_, day) => addDayToDate(parseIonDate(start), day));
  return end ? week.filter((day) => formatIonDate(day) <= end) : week;
}
