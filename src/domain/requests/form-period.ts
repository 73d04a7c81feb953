import { addDayToDate } from '@app/common/dates/calendar';
import { formatIonDate, getCurrentDateString, parseIonDate } from '@app/common/dates/control-texts';
import { formatDate } from '@app/common/dates/display';
import { parseDate } from '@app/common/dates/reading';
import type { ScheduleRequestData } from './request-form';
import type { RequestKind } from './request-kinds';

/** The dates of a request as control texts. They stand beside the form, since a refresh fills in an empty end. */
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

export function withPeriod(form: ScheduleRequestData, { start, end }: Period): ScheduleRequestData {
  const write = (date: string) => formatDate(parseIonDate(date));
  return { ...form, startDate: write(start), endDate: end ? write(end) : null };
}

/** The key of what is wrong with the end date. Whatever a kind does not check here, the portal judges. */
export function endDateError({ endDate }: RequestKind, { start, end }: Period): string {
  if (!endDate) return '';
  if (!end) return 'schedule.alertPleaseSelectEndDate';
  return endDate === 'notBeforeStart' && end < start
    ? 'schedule.alertStartTimeMustLessThanEndTime'
    : '';
}

/** One day for each weekday that the period touches, from its start on. */
export function weekdaySpan({ start, end }: Period): Date[] {
  const week = Array.from({ length: 7 }, (_, day) => addDayToDate(parseIonDate(start), day));
  return end ? week.filter((day) => formatIonDate(day) <= end) : week;
}
