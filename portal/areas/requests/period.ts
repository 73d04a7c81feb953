import type { PtoHourEntry, ScheduleRequestData } from '@app/domain/requests/request-form';
import { spanOf } from '@app/domain/schedule/day-time-range';
import { QUARTERS_A_DAY } from '@app/domain/schedule/quarter-hours';
import { dateText, dateTimeText, readDateText, shortDayText } from '../../dates';
import type { LoggedInContext } from '../../operations';
import type { Person, Store } from '../../store';
import { WEEKDAYS } from '../schedule/ranges';
import { dayNumber, type Hours, timeOf } from '../schedule/shifts';
import { ABSENCES, formTypeOf } from './catalogue';
import { actionBy } from './records';
import { liveRequestsOf, type SampleRequest } from './requests';

export const MAX_ABSENCE_DAYS = 60;
export const HOURS_A_DAY = 8;

export type Period = Pick<SampleRequest, 'start' | 'end'>;

/** The dates of a form. An absence without an end lasts one day. A refresh sends its dates as year-month-day. */
export function periodOf(form: ScheduleRequestData, reader: Person): Period {
  const read = (text: string) =>
    /^\d{4}-/.test(text) ? new Date(`${text.slice(0, 10)}T00:00`) : readDateText(text, reader);
  const start = read(form.startDate ?? '');
  if (form.endDate) return { start, end: read(form.endDate) };
  return { start, end: isAbsence(form) ? start : undefined };
}

export function isAbsence({ requestTypeId }: ScheduleRequestData): boolean {
  return ABSENCES.some((type) => type === formTypeOf(requestTypeId));
}

export function daysOf({ start, end = start }: Period): Date[] {
  const length = Math.min(dayNumber(end) - dayNumber(start) + 1, MAX_ABSENCE_DAYS + 1);
  return Array.from({ length }, (_, day) => timeOf({ date: start }, 24 * day));
}

/** 0 Monday to 6 Sunday. */
export function dayIndexOf(date: Date): number {
  return (date.getDay() + 6) % 7;
}

/** The hours between which somebody is off on this day; empty if that is the whole day. */
function hoursOff({ entered }: SampleRequest, date: Date): Pick<Hours, 'start' | 'end'>[] {
  return (entered?.dayTimeRanges ?? [])
    .filter(({ dayIndex }) => Number(dayIndex) === dayIndexOf(date))
    .map(spanOf)
    .map(({ start, end }) => ({ start: start / 4, end: (end || QUARTERS_A_DAY) / 4 }));
}

/** Each day of time off with its working hours. */
export function daysOff(request: SampleRequest): { date: Date; hours: number }[] {
  return (
    request.paidDays ??
    daysOf(request).map((date) => {
      const hours = hoursOff(request, date).reduce((sum, { start, end }) => sum + end - start, 0);
      return { date, hours: Math.min(hours || HOURS_A_DAY, HOURS_A_DAY) };
    })
  );
}

/** Whether time off covers any of these hours. */
export function isOffDuring(request: SampleRequest, { date, start, end }: Hours): boolean {
  const isOff = daysOff(request).some(
    (day) => dayNumber(day.date) === dayNumber(date) && day.hours > 0,
  );
  const between = hoursOff(request, date);
  return isOff && (!between.length || between.some((off) => off.start < end && start < off.end));
}

/**
 * The employee's other requests in the form's period that conflict with it: those of the same type, or any absence for
 * an absence.
 */
export function overlapping(
  form: ScheduleRequestData,
  period: Period,
  store: Store,
  employee: Person,
): SampleRequest[] {
  const types = isAbsence(form) ? ABSENCES : [formTypeOf(form.requestTypeId)];
  const endsBefore = ({ end }: Period, { start }: Period) => !!end && end < start;
  return liveRequestsOf(store, employee)
    .filter(({ id, type }) => id !== Number(form.editingRequestId) && types.includes(type))
    .filter((other) => !endsBefore(other, period) && !endsBefore(period, other));
}

export function hourRow(date: Date, hours: number, reader: Person): PtoHourEntry {
  return {
    date: dayNumber(date),
    ptoDayLabel: shortDayText(date, reader),
    ptoOffsetHour: Math.floor(hours),
    ptoOffsetMinute: (hours % 1) * 4,
  };
}

export function rowOn(form: ScheduleRequestData, date: Date): PtoHourEntry | undefined {
  return form.ptoHourList?.find((row) => row['date'] === dayNumber(date));
}

/** Fits the weekdays, hour rows and ranges to the form's period, and keeps the values of those that stay. */
export function withPeriod(
  form: ScheduleRequestData,
  { store, session: { person } }: LoggedInContext,
  employee: Person,
): ScheduleRequestData {
  const period = periodOf(form, person);
  const days = daysOf(period);
  const weekdays = isAbsence(form) ? [...new Set(days.map(dayIndexOf))] : [...WEEKDAYS.keys()];
  const isPaid = !!form.payTypeId;
  const isTicked = (day: number) =>
    form.selectableDayList?.find(({ value }) => value === day)?.noSelectionOption ?? isPaid;
  return {
    ...form,
    startDate: dateText(period.start, person),
    endDate: form.endDate && period.end ? dateText(period.end, person) : null,
    actionDate: dateTimeText(actionBy({ start: period.start, sent: new Date() }), person),
    selectableDayList: weekdays.map((value) => ({
      label: WEEKDAYS[value],
      value,
      noSelectionOption: isTicked(value),
    })),
    dayTimeRanges: form.dayTimeRanges?.filter(({ dayIndex = -1 }) => weekdays.includes(dayIndex)),
    ptoHourList: isPaid
      ? days.map((date) => rowOn(form, date) ?? hourRow(date, HOURS_A_DAY, person))
      : [],
    showRemovePrevTimeOff: overlapping(form, period, store, employee).some(
      ({ status }) => status === 'A',
    ),
  };
}
