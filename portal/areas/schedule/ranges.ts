import type { ScheduleRequestData } from '@app/domain/requests/request-form';
import {
  type AvailabilitySegment,
  type DayTimeRange,
  RANGE_LISTS,
  rangesOf,
  spanOf,
} from '@app/domain/schedule/day-time-range';
import { QUARTERS_A_DAY } from '@app/domain/schedule/quarter-hours';
import { refuse } from '../../operations';
import { clock } from './shifts';

export const WEEKDAYS = [
  'Monday',
  'Tuesday',
  'Wednesday',
  'Thursday',
  'Friday',
  'Saturday',
  'Sunday',
];

/** Unique across requests: a form keeps the ranges of unticked days to itself, and can send them again. */
let lastRangeId = 1000;

/**
 * Adds a range to its own weekday. Without a weekday, it goes to those chosen days that have no range yet. If all have
 * one, it goes to all of them and replaces the ranges that it overlaps.
 */
export function addRange(
  segment: AvailabilitySegment,
  request: ScheduleRequestData,
): ScheduleRequestData {
  const range = request.inputDayTimeRange ?? {};
  const isForAll = Number(range.dayIndex ?? -1) < 0;
  const chosen = isForAll ? (request.selectedDayIndexArray ?? []) : [range.dayIndex];
  const stored = rangesOf(request, segment).filter(({ id }) => id);
  const empty = chosen.filter((day) => !stored.some(({ dayIndex }) => dayIndex === day));
  const days: (number | undefined)[] = empty.length ? empty : chosen;
  if (!days.length) return { ...refuse('Please select at least one day.') };
  const added = days.map((dayIndex) => ({ ...range, id: null, dayIndex }));
  // The form sends a placeholder for a chosen day without ranges, which the first real range replaces.
  const kept = rangesOf(request, segment).filter(
    (one) => !days.includes(one.dayIndex) || (one.id && !(isForAll && overlap(one, range))),
  );
  const inputDayTimeRange = { ...range, dayIndex: -1 };
  return storeRanges(segment, {
    ...request,
    inputDayTimeRange,
    [RANGE_LISTS[segment]]: [...kept, ...added],
  });
}

function overlap(...ranges: DayTimeRange[]): boolean {
  const spans = ranges.map(spanOf);
  const firstEnd = Math.min(...spans.map(({ end }) => end || QUARTERS_A_DAY));
  return spans.every(({ start }) => start < firstEnd);
}

/** Checks, sorts and names the ranges. They are stored only in the form until that is saved. */
export function storeRanges(
  segment: AvailabilitySegment,
  request: ScheduleRequestData,
): ScheduleRequestData {
  const ranges = rangesOf(request, segment)
    .map((range) => {
      const { start, end } = spanOf(range);
      const written = {
        timeRange: `${clock(start / 4)}-${clock(end / 4)}`,
        dayStr: WEEKDAYS[range.dayIndex ?? 0],
      };
      return {
        ...range,
        ...written,
        id: range.id ?? ++lastRangeId,
        startOffset: start,
        endOffset: end || QUARTERS_A_DAY,
      };
    })
    .sort(
      (one, other) =>
        Number(one.dayIndex) - Number(other.dayIndex) || one.startOffset - other.startOffset,
    );
  const clash = ranges.find((range, index) => {
    const before = ranges[index - 1];
    return before?.dayIndex === range.dayIndex && before.endOffset > range.startOffset;
  });
  if (clash) return { ...refuse(`Two ranges overlap on ${clash.dayStr}.`) };
  return { ...request, message: '', [RANGE_LISTS[segment]]: ranges };
}
