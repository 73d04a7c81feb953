/*
 * Describes an employee's week as nested records and reads them for display. A week holds days,
 * and a day holds shifts, adjustments and exceptions; nearly all of it may be absent or null. The
 * functions change none of their input: they sort exceptions into kinds, narrow a list of them, or
 * look up a day, and they answer missing data with an empty result or undefined.
 */
import { isSameValue } from '@app/common/records';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { TimesheetAdjustment } from './daily-timesheet';
import { isPending, type TaException } from './exceptions';
import type { ExceptionStatus, TaFilterData } from './timesheet-filter';

export interface WeekDay {
  dayId: number;
  dayStr: string;
}

export interface WeeklyTimesheet extends PortalReply {
  associateId?: number;
  calendarId?: number;
  weekDayList?: WeekDay[] | null;
  dailyList?: TimesheetDay[] | null;
  totalScheduleHours?: number | null;
  totalActualHours?: number | null;
  totalDollars?: number | string | null;
  jobCodeEnabled?: boolean | number | string;
  JobCodeEnabled?: boolean | number | string;
}

/** A week with the filter that led to it. */
export interface EmployeeWeek {
  filterData: TaFilterData;
  weeklyData: WeeklyTimesheet;
}

/** The fields that identify one employee's day to the portal. */
export interface EmployeeDay {
  associateId: number;
  dayId: number;
}

export interface TimesheetDay extends EmployeeDay {
  dateStr: string;
  totalScheduleHours?: number | null;
  totalHours?: number | null;
  shiftList?: TimesheetShift[] | null;
  dailyExceptionlist?: TaException[] | null;
  adjustmentList?: TimesheetAdjustment[] | null;
  /** 1 if the day is expanded initially. */
  showMore?: number | string;
}

export interface TimesheetShift {
  scheduleRangeStr?: string | null;
  scheduleHours?: number | null;
  punchRangeStr?: string | null;
  payTypeCode?: string | null;
  hoursPaid?: number | null;
  orgJobCodeStr?: string | null;
}

export type ExceptionKind = 'severe' | 'mild' | 'settled';
/**
 * Keyed by severityId as a string. Partial makes the lookup of another severity undefined, which
 * exceptionKind has to handle.
 */
const PENDING_KINDS: Partial<Record<string, ExceptionKind>> = { 1: 'severe', 2: 'mild' };

/** The kind of an exception. A pending one of another severity needs no decision, so it counts as approved. */
export function exceptionKind(exception: TaException): ExceptionKind {
  // A pending exception of severity 2 gives 'mild'. Once it is no longer pending, the left side is
  // false and the result is 'settled', whatever the severity.
  return (isPending(exception) && PENDING_KINDS[String(exception.severityId)]) || 'settled';
}

/** The day's exceptions as one line for each kind that it has. */
export function exceptionLines(day: TimesheetDay): { kind: ExceptionKind; text: string }[] {
  // This order is also the order of the lines. A kind without text is dropped at the end, so a day
  // without exceptions gives an empty array.
  return (['severe', 'mild', 'settled'] as const)
    .map((kind) => ({
      kind,
      text: (day.dailyExceptionlist ?? [])
        .filter((exception) => exceptionKind(exception) === kind)
        .map(({ exceptionStr }) => exceptionStr)
        .join(', '),
    }))
    .filter(({ text }) => text);
}

export function filterExceptions(
  exceptions: readonly TaException[],
  status: ExceptionStatus,
  dayId: number | null,
): TaException[] {
  // A null dayId admits every day and an empty status every state; the two conditions combine. The
  // status is compared with a boolean that is true when the exception is not pending. Only null
  // switches off the day check, so a dayId of 0 still filters.
  return exceptions.filter(
    (exception) =>
      (dayId === null || isSameValue(exception.dayId, dayId)) &&
      (!status || isSameValue(status, !isPending(exception))),
  );
}

/**
 * An unknown day, a missing list and a day without shifts give the same empty array, so callers
 * can't tell them apart.
 */
export function shiftsOfDay({ dailyList }: WeeklyTimesheet, dayId: unknown): TimesheetShift[] {
  return dailyList?.find((day) => isSameValue(day.dayId, dayId))?.shiftList ?? [];
}

/**
 * Takes the last entry by position, not the highest id, so it relies on the list being in order.
 */
export function lastDayId({ weekDayList }: WeeklyTimesheet): number | undefined {
  return weekDayList?.at(-1)?.dayId;
}
