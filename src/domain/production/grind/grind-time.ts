import { formatIonDateTime, parseIonDateTime } from '@app/common/dates/control-texts';
import { formatDate, formatDateTime, formatTime } from '@app/common/dates/display';
import { isValidDate, readClockTime } from '@app/common/dates/reading';
import type { GrindLogEntry } from './entry';

/** Date-picker texts. */
export interface GrindDateTime {
  date: string;
  time: string;
}

/** The time of a grind: when it was opened, or an earlier time set with Catch Up. */
export interface GrindTime {
  startTime: number;
  /** The latest time that Catch Up accepts. */
  today: string;
  dateTime: GrindDateTime;
  /** The time in the user's format. */
  firstPageDate: string;
  ifActivateCatch: boolean;
  /** Whether the button Catch Up is available. */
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

/** The time of a page that may have been open since yesterday, as a record begins. A chosen catch-up time stays. */
export function renewed({ ifActivateCatch, dateTime, firstPageDate }: GrindTime): GrindTime {
  const time = newGrindTime();
  return ifActivateCatch ? { ...time, ifActivateCatch, dateTime, firstPageDate } : time;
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

/** Combines date and time. A time later than now is replaced by `today`. */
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

/**
 * Sets the times of a case. The time set with Catch Up is parsed from the date picker's text, whose format is the same
 * in every language.
 */
export function stamped(entry: GrindLogEntry, grind: GrindTime, now = Date.now()): GrindLogEntry {
  const saveTime = grind.ifActivateCatch ? parseIonDateTime(grind.dateTime.time).getTime() : now;
  return { ...entry, saveTime, grindLogTime: now };
}
