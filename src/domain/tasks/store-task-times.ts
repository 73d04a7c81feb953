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
  /** Whether the end is given as hours and minutes after the start. */
  endsAfterStart: boolean;
  hours: string;
  minutes: string;
}

/** The initial times: from the portal's suggested start, or from now, to the end of that day or of a later one. */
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

/** The times to send. The end is computed if it is given as a duration; without hours and minutes it stays. */
export function settle(times: StoreTaskTimes): StoreTaskTimes {
  const start = times.startsNow ? formatIonDateTime(new Date()) : times.start;
  const minutes = above0(times.hours) * 60 + above0(times.minutes);
  if (!times.endsAfterStart || !minutes) return { ...times, start };
  const end = parseIonDateTime(start).getTime() + minutes * MINUTE_MS;
  return { ...times, start, end: formatIonDateTime(end) };
}

/**
 * Whether the end is before the start. An invalid end counts too, which a scanner can cause by typing a code as hours.
 */
export function endsBeforeStart({ start, end }: StoreTaskTimes): boolean {
  return !(parseIonDateTime(start) <= parseIonDateTime(end));
}

function above0(typed: string): number {
  return Math.max(0, Number(typed) || 0);
}
