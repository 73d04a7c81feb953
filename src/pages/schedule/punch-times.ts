import { shortTime } from '@app/common/dates/display';
import { readClockTime } from '@app/common/dates/reading';

/** "7:02a - 3:31p"; an end that is missing leaves its side empty. */
export function punchTimes(start?: string | null, end?: string | null): string {
  if (!start && !end) return '';
  return [start, end].map((time) => (time ? shortTime(readClockTime(time)) : '')).join(' - ');
}
