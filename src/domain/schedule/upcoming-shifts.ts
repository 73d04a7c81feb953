/*
 * Finds the user's shifts that are still ahead and tells how long remains until one starts. Both
 * take the current time from the caller, and the start computed while searching is reused for the
 * countdown.
 */
import { type MergedShift, readTime } from './merged-shifts';
import { isBreakRow } from './shift-lines';

export interface UpcomingShift {
  day: Date;
  sch: MergedShift;
  startMs: number;
}

/** The user's own shifts that have not started yet, the next one first. */
export function findUpcomingShifts(
  shiftsByDay: readonly MergedShift[][],
  days: readonly Date[],
  now: Date,
): UpcomingShift[] {
  // Days and shift lists are paired by index; a day without a list adds nothing.
  return days
    .flatMap((day, index) =>
      (shiftsByDay[index] ?? [])
        .filter((sch) => !sch.isShared && !isBreakRow(sch))
        .map((sch) => ({ day, sch, startMs: shiftStartMs(day, sch.startTime) })),
    )
    .filter(({ startMs }) => startMs > now.getTime())
    .sort((one, other) => one.startMs - other.startMs);
}

export function timeUntil(
  { startMs }: UpcomingShift,
  now: Date,
): { hours: number; minutes: number } {
  // Rounds down to whole minutes: 90.5 minutes left give 1 hour and 30 minutes.
  const minutes = Math.floor((startMs - now.getTime()) / 60_000);
  return { hours: Math.floor(minutes / 60), minutes: minutes % 60 };
}

function shiftStartMs(day: Date, time: string | undefined): number {
  const { hour, minute } = readTime(time ?? '');
  return new Date(day.getFullYear(), day.getMonth(), day.getDate(), hour, minute).getTime();
}
