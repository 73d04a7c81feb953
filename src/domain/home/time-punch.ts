/*
 * Works out from punched shifts whether the user is clocked in and how many minutes count for
 * today. `workedDays` flattens the paid weeks into dated shift lists; `workNow` takes finished
 * hours and the goal from today's list, and looks for an open shift in yesterday's and today's.
 * Punches carry only a clock time, so each is dated relative to the day or the punch before it.
 * The same `now` is handed down throughout, so state and minutes describe one moment.
 */
import { addDayToDate, isToday, subtractDayToDate } from '@app/common/dates/calendar';
import { readClockTime, readDate } from '@app/common/dates/reading';
import { type HoursAndPayShift, type PaidWeek, readNumber } from '@app/domain/time/hours-and-pay';

export interface WorkedDay {
  date: Date;
  shifts: readonly HoursAndPayShift[];
}

/** Whether the user is clocked in, and today's working time. Breaks are paid, meals are not. */
export interface WorkNow {
  state: 'out' | 'in' | 'break' | 'meal';
  /** Worked today. */
  minutes: number;
  goalHours: number;
}

const USUAL_HOURS = 8;
/** A shift that started longer ago is ignored: its last punch was forgotten. */
const MAX_SHIFT_MINUTES = 16 * 60;

export function workedDays(weeks: readonly (PaidWeek | undefined)[]): WorkedDay[] {
  return weeks
    .flatMap((week) => week?.dailyList ?? [])
    .map(({ dayStr, shifts }) => ({ date: readDate(dayStr ?? ''), shifts: shifts ?? [] }));
}

export function workNow(days: readonly WorkedDay[], now: Date): WorkNow {
  const today = shiftsOf(days, now);
  const running = runningShift(days, now);
  const finished = sum(today.filter(({ endPunchStr }) => endPunchStr).map(hoursOf('totalHours')));
  // A running night shift counts in full, including its minutes before midnight.
  const minutes = Math.round(finished * 60) + (running ? minutesOf(running, now) : 0);
  // `||` rather than `??`, because a sum of 0, from no shifts or no scheduled hours, must also
  // give the usual goal.
  const goalHours = sum(today.map(hoursOf('schHours'))) || USUAL_HOURS;
  const pause = running?.shift.breaks?.find((one) => one.startPunchStr && !one.endPunchStr);
  return { state: running ? stateIn(pause) : 'out', minutes, goalHours };
}

interface Running {
  shift: HoursAndPayShift;
  start: Date;
}

/**
 * The shift without an end punch. A night shift is listed under the day before. The portal's clock can be slightly
 * ahead of the device's.
 */
function runningShift(days: readonly WorkedDay[], now: Date): Running | undefined {
  // Yesterday comes first so that `at(-1)` prefers an open shift of today. A start slightly after
  // `now` gives negative minutes and passes the age filter.
  return [subtractDayToDate(now, 1), now]
    .flatMap((date) =>
      shiftsOf(days, date)
        .filter(({ startPunchStr, endPunchStr }) => startPunchStr && !endPunchStr)
        .map((shift) => ({ shift, start: timeOn(date, shift.startPunchStr) })),
    )
    .filter(({ start }) => minutesBetween(start, now) <= MAX_SHIFT_MINUTES)
    .at(-1);
}

function minutesOf({ shift, start }: Running, now: Date): number {
  // A meal without an end runs until `now`, so the working time stands still during it: begun at
  // 7:00 with a meal from 11:00, it is 240 minutes at 11:20.
  const meals = (shift.breaks ?? []).filter(isMeal).map(({ startPunchStr, endPunchStr }) => {
    const begun = timeAfter(start, startPunchStr);
    return minutesBetween(begun, endPunchStr ? timeAfter(begun, endPunchStr) : now);
  });
  // A punch at 7:02 seen at 7:01 would give -1.
  return Math.max(0, minutesBetween(start, now) - sum(meals));
}

type Pause = NonNullable<HoursAndPayShift['breaks']>[number];

function isMeal({ breakTypeName, startPunchStr }: Pause): boolean {
  return breakTypeName === 'Meal' && !!startPunchStr;
}

function stateIn(pause: Pause | undefined): WorkNow['state'] {
  if (!pause) return 'in';
  return isMeal(pause) ? 'meal' : 'break';
}

function shiftsOf(days: readonly WorkedDay[], date: Date): readonly HoursAndPayShift[] {
  return days.find((day) => isToday(day.date, date))?.shifts ?? [];
}

function hoursOf(field: 'totalHours' | 'schHours'): (shift: HoursAndPayShift) => number {
  return (shift) => readNumber(shift[field]) ?? 0;
}

/**
 * Takes only hours and minutes from the text; the day comes from `date`, in local time.
 */
function timeOn(date: Date, text: string | null | undefined): Date {
  const time = readClockTime(text);
  const hours = time.getHours();
  const minutes = time.getMinutes();
  return new Date(date.getFullYear(), date.getMonth(), date.getDate(), hours, minutes);
}

/** The first moment with this clock time after `since`. */
function timeAfter(since: Date, text: string | null | undefined): Date {
  const time = timeOn(since, text);
  // 12:00 AM after a start at 11:30 PM first lands 23.5 hours too early and moves to the next day.
  // A time equal to `since` stays.
  return time < since ? addDayToDate(time, 1) : time;
}

function minutesBetween(start: Date, end: Date): number {
  return Math.floor((end.getTime() - start.getTime()) / 60_000);
}

function sum(numbers: readonly number[]): number {
  return numbers.reduce((total, number) => total + number, 0);
}
