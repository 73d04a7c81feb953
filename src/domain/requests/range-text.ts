import { shortTime } from '@app/common/dates/display';
import { isValidDate, readClockTime } from '@app/common/dates/reading';
import { type DayTimeRange, spanOf } from '@app/domain/schedule/day-time-range';
import { spanText } from '@app/domain/schedule/span-text';

/** "9:00a - 5:00p" or "9:00 - 17:00". The portal's own text of a stored range wins over the fields. */
export function rangeText(range: DayTimeRange): string {
  if (!range.timeRange) return spanText(spanOf(range));
  const times = range.timeRange.split('-').map((time) => readClockTime(time.trim()));
  if (times.length !== 2 || !times.every(isValidDate)) return range.timeRange;
  return times.map((time) => shortTime(time)).join(' - ');
}
