import type { ScheduleRequestData } from '@app/domain/requests/request-form';
import {
  type AvailabilitySegment,
  RANGE_LISTS,
  rangesOf,
  spanOf,
} from '@app/domain/schedule/day-time-range';
import { QUARTERS_A_DAY } from '@app/domain/schedule/quarter-hours';
import { refuse } from '../../operations';
import { clock } from './shifts';

const WEEKDAYS = ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday', 'Sunday'];

/** The new range goes to its own weekday, or without one to all that are chosen. */
export function addRange(
  segment: AvailabilitySegment,
  request: ScheduleRequestData,
): ScheduleRequestData {
  const range = request.inputDayTimeRange ?? {};
  const days: (number | undefined)[] =
    Number(range.dayIndex ?? -1) >= 0 ? [range.dayIndex] : (request.selectedDayIndexArray ?? []);
  if (!days.length) return { ...refuse('Please select at least one day.') };
  const added = days.map((dayIndex) => ({ ...range, id: null, dayIndex }));
  // The form sends a stand-in for a chosen day without ranges: the first real one takes its place.
  const kept = rangesOf(request, segment).filter(
    ({ id, dayIndex }) => id || !days.includes(dayIndex),
  );
  const inputDayTimeRange = { ...range, dayIndex: -1 };
  return storeRanges(segment, {
    ...request,
    inputDayTimeRange,
    [RANGE_LISTS[segment]]: [...kept, ...added],
  });
}

/** The ranges live in the form until it is saved: the portal only checks, sorts and names them. */
export function storeRanges(
  segment: AvailabilitySegment,
  request: ScheduleRequestData,
): ScheduleRequestData {
  let lastId = Math.max(0, ...rangesOf(request, segment).map(({ id }) => Number(id ?? 0)));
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
        id: range.id ?? ++lastId,
        startOffset: start,
        endOffset: end || QUARTERS_A_DAY,
      };
    })
    .sort(
      (one, other) =>
        Number(one.dayIndex) - Number(other.dayIndex) || one.startOffset - other.startOffset,
    );
  const overlap = ranges.find((range, index) => {
    const before = ranges[index - 1];
    return before?.dayIndex === range.dayIndex && before.endOffset > range.startOffset;
  });
  if (overlap) return { ...refuse(`Two ranges overlap on ${overlap.dayStr}.`) };
  return { ...request, message: '', [RANGE_LISTS[segment]]: ranges };
}
