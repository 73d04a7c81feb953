import { shortTime } from '@app/common/dates/display';
import { readClockTime } from '@app/common/dates/reading';

/** "7:02a - 3:31p"; a text that is no time, such as "Missing", stays as it is. An absent end leaves its side empty. */
export function punchTimes(start?: string | null, end?: string | null): string {
  if (!start && !end) return '';
  return [start, end].map((time) => time && (shortTime(readClockTime(time)) || time)).join(' - ');
}
