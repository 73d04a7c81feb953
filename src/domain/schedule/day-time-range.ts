import type { ScheduleRequestData } from '@app/domain/requests/request-form';
import { isSameValue } from '@app/common/records';
import { QUARTERS_A_DAY, quartersOf, twelveHourTime } from './quarter-hours';

/** A span of one weekday, in 12-hour form: hours 0 to 11, quarters 0 to 3, 0 AM and 1 PM. */
export interface DayTimeRange {
  /** Set once the portal has stored the range. */
  id?: number | string | null;
  /** 0 Monday to 6 Sunday; -1 in an add for all chosen days. */
  dayIndex?: number;
  startHour?: number | string;
  startMinutes?: number | string;
  startAP?: number | string;
  endHour?: number | string;
  endMinutes?: number | string;
  endAP?: number | string;
  /** The portal's text for the range. */
  timeRange?: string;
  dayStr?: string;
  startOffset?: number;
  endOffset?: number;
}

/** The start and end in quarter hours since midnight, which editors use for 12-hour and 24-hour clocks alike. */
export interface Span {
  start: number;
  end: number;
}

export type AvailabilitySegment = 'available' | 'preferred';

/** The field of the request that has each segment's ranges. */
export const RANGE_LISTS = {
  available: 'dayTimeRanges',
  preferred: 'preferDayTimeRanges',
} as const;

export function rangesOf(
  request: ScheduleRequestData,
  segment: AvailabilitySegment,
): DayTimeRange[] {
  return request[RANGE_LISTS[segment]] ?? [];
}

export function spanOf(range: DayTimeRange): Span {
  const read = (...parts: unknown[]) => {
    const [hour, quarter, ap] = parts.map((part) => Number(part) || 0);
    return quartersOf({ hour, quarter, ap });
  };
  return {
    start: read(range.startHour, range.startMinutes, range.startAP),
    end: read(range.endHour, range.endMinutes, range.endAP),
  };
}

/** Removes the offsets, which must not be sent because the portal computes them. */
export function withoutOffsets({ startOffset, endOffset, ...range }: DayTimeRange): DayTimeRange {
  return range;
}

/** A copy of the request with all ranges converted for sending. */
export function rangesForSending(request: ScheduleRequestData): ScheduleRequestData {
  const { dayTimeRanges: available, preferDayTimeRanges: preferred } = request;
  return {
    ...request,
    dayTimeRanges: available && available.map(withoutOffsets),
    preferDayTimeRanges: preferred && preferred.map(withoutOffsets),
  };
}

/** A copy of the range with these times, converted for sending. */
export function withSpan(range: DayTimeRange, span: Span): DayTimeRange {
  const [start, end] = [span.start, span.end].map(twelveHourTime);
  return {
    ...withoutOffsets(range),
    startHour: start.hour,
    startMinutes: start.quarter,
    startAP: start.ap,
    endHour: end.hour,
    endMinutes: end.quarter,
    endAP: end.ap,
  };
}

/** Whether the start is after the end. Midnight as end is the end of the day. Equal times are allowed. */
export function isStartAfterEnd({ start, end }: Span): boolean {
  return start > (end || QUARTERS_A_DAY);
}

/** The index of a range in the list, found by its id or else by its weekday; -1 if the list lacks it. */
export function positionOf(list: readonly DayTimeRange[], { id, dayIndex }: DayTimeRange): number {
  const byId = id ? list.findIndex((range) => isSameValue(range.id, id)) : -1;
  return byId >= 0 ? byId : list.findIndex((range) => range.dayIndex === dayIndex);
}

export interface DayModifierRow {
  notPrefer: DayTimeRange;
  prefer?: DayTimeRange;
}

/** Each available range with the last preferred one of its weekday. */
export function dayModifierRows(request: ScheduleRequestData): DayModifierRow[] {
  const preferred = rangesOf(request, 'preferred');
  return rangesOf(request, 'available').map((notPrefer) => ({
    notPrefer,
    prefer: preferred.findLast(({ dayIndex }) => dayIndex === notPrefer.dayIndex),
  }));
}

/** One weekday of the availability grid. */
export interface AvailabilityDayRow {
  label: string;
  value: number;
  notPreferList: DayTimeRange[];
  preferList: DayTimeRange[];
}

/**
 * The ranges that are overwritten when the times of one day are copied to others, in the order of the selected days.
 * The source day and days without stored ranges are left out.
 */
export function copyTargets(
  rows: readonly AvailabilityDayRow[],
  segment: AvailabilitySegment,
  { from, to }: { from: number; to: readonly number[] },
): DayTimeRange[][] {
  const list = segment === 'preferred' ? 'preferList' : 'notPreferList';
  return to
    .filter((day) => day !== from)
    .map((day) => rows.find(({ value }) => value === day)?.[list].filter(({ id }) => !!id) ?? [])
    .filter((ranges) => ranges.length);
}
