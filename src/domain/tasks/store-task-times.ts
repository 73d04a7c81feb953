import { addDayToDate } from '@app/common/dates/calendar';
import {
  formatIonDate,
  formatIonDateTime,
  parseIonDateTime,
} from '@app/common/dates/control-texts';
import { isValidDate, parseDateTime } from '@app/common/dates/reading';

const MINUTE_MS = 60_000;

/** When a store task starts and ends, as its form asks for it. Dates are control texts. */
export interface StoreTaskTimes {
  start: string;
  end: string;
  startsNow: boolean;
  /** The task ends so many hours and minutes after its start. */
  endsAfterStart: boolean;
  hours: string;
  minutes: string;
}

/** From the start that the portal proposes, or from now, to the end of that day or of a later one. */
export function proposedTimes(startDate: string | null | undefined, moreDays = 0): StoreTaskTimes {
  const proposed = parseDateTime(startDate);
  const start = isValidDate(proposed) ? proposed : new Date();
  const lastDay = addDayToDate(start, Math.max(0, moreDays));
  return {
    start: formatIonDateTime(start),
    end: `${formatIonDate(lastDay)}T23:59`,
    startsNow: false,
    endsAfterStart: false,
    hours: '1',
    minutes: '0',
  };
}

/** The times as they are at this moment. Without hours and minutes after the start the end stays. */
export function settle(times: StoreTaskTimes): StoreTaskTimes {
  const start = times.startsNow ? formatIonDateTime(new Date()) : times.start;
  const minutes = above0(times.hours) * 60 + above0(times.minutes);
  if (!times.endsAfterStart || !minutes) return { ...times, start };
  const end = parseIonDateTime(start).getTime() + minutes * MINUTE_MS;
  return { ...times, start, end: formatIonDateTime(end) };
}

/** Also without an end: a scanner types more hours than there are dates. */
export function endsBeforeStart({ start, end }: StoreTaskTimes): boolean {
  return !(parseIonDateTime(start) <= parseIonDateTime(end));
}

function above0(typed: string): number {
  return Math.max(0, Number(typed) || 0);
}
