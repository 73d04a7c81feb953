import { formatIonDateTime, parseIonDateTime } from '@app/common/dates/control-texts';
import { formatDate, formatDateTime, formatTime } from '@app/common/dates/display';
import { isValidDate, readClockTime } from '@app/common/dates/reading';
import type { GrindLogEntry } from './entry';

/** Date-picker texts. */
export interface GrindDateTime {
  date: string;
  time: string;
}

/** When a grind took place: when it was opened, or at the earlier moment that a catch-up names. */
export interface GrindTime {
  startTime: number;
  /** The latest moment that a catch-up can name. */
  today: string;
  dateTime: GrindDateTime;
  /** As the user reads it. */
  firstPageDate: string;
  ifActivateCatch: boolean;
  /** Catch Up is still offered. */
  ifModifyGrindTime: boolean;
}

export function newGrindTime(now = Date.now()): GrindTime {
  const today = formatIonDateTime(now);
  return {
    startTime: now,
    today,
    dateTime: { date: today, time: today },
    firstPageDate: formatDateTime(now),
    ifActivateCatch: false,
    ifModifyGrindTime: true,
  };
}

/** The day of `date` at the hour and minute of `time`, as a date-picker text. */
export function buildTimeValue(date?: string, time?: string): string {
  const base = date ? parseIonDateTime(date) : new Date();
  if (!isValidDate(base)) return formatIonDateTime(new Date());
  const clock = /^\d\d?:\d\d( [ap]m)?$/i.test(time ?? '')
    ? readClockTime(time)
    : parseIonDateTime(time);
  if (isValidDate(clock)) base.setHours(clock.getHours(), clock.getMinutes());
  return formatIonDateTime(base);
}

/** Joins date and time, and brings a later time of today back to `today`. */
export function syncCatchUpDateTime(
  { date, time }: Partial<GrindDateTime>,
  today: string,
): GrindDateTime {
  const joined = buildTimeValue(date, time);
  const moment = joined > today && joined.startsWith(today.slice(0, 10)) ? today : joined;
  return { date: moment, time: moment };
}

export function caughtUp(grind: GrindTime, dateTime: GrindDateTime): GrindTime {
  const moment = parseIonDateTime(dateTime.time);
  return {
    ...grind,
    dateTime,
    firstPageDate: `${formatDate(moment)} ${formatTime(moment)}`,
    ifActivateCatch: true,
  };
}

/** A pending grind keeps the time of its newest case. */
export function resumed(grind: GrindTime, newest: GrindLogEntry): GrindTime {
  return {
    ...grind,
    dateTime: syncCatchUpDateTime(newest.grindTimeObj ?? {}, grind.today),
    firstPageDate: newest.firstPageDate || formatDateTime(newest.saveTime),
    ifActivateCatch: newest.ifActivateCatch === true,
    ifModifyGrindTime: false,
  };
}

/** The catch-up moment comes from the picker's text, which reads the same in every language. */
export function stamped(entry: GrindLogEntry, grind: GrindTime, now = Date.now()): GrindLogEntry {
  const saveTime = grind.ifActivateCatch ? parseIonDateTime(grind.dateTime.time).getTime() : now;
  return { ...entry, saveTime, grindLogTime: now };
}
