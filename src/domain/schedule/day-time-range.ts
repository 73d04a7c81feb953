import type { ScheduleRequestData } from '@app/domain/requests/request-form';
import { isSameValue } from '@app/common/records';
import { QUARTERS_A_DAY, quartersOf, twelveHourTime } from './quarter-hours';

/** A span of one weekday, in 12-hour form: hours 0 to 11, quarters 0 to 3, 0 AM and 1 PM. */
export interface DayTimeRange {
  /** Only once the portal has stored it. */
  id?: number | string | null;
  /** 0 Monday to 6 Sunday; -1 in an add for all chosen days. */
  dayIndex?: number;
  startHour?: number | string;
  startMinutes?: number | string;
  startAP?: number | string;
  endHour?: number | string;
  endMinutes?: number | string;
  endAP?: number | string;
  /** Written by the portal. */
  timeRange?: string;
  dayStr?: string;
  startOffset?: number;
  endOffset?: number;
}

/** Start and end in quarter hours since midnight: the form in which the editors work, on either clock. */
export interface Span {
  start: number;
  end: number;
}

export type AvailabilitySegment = 'available' | 'preferred';

/** The list of each segment in the request. */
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

/** The offsets are the portal's to compute, so they are never sent back. */
export function withoutOffsets({ startOffset, endOffset, ...range }: DayTimeRange): DayTimeRange {
  return range;
}

/** A copy of the request whose ranges are ready to be sent. */
export function rangesForSending(request: ScheduleRequestData): ScheduleRequestData {
  const { dayTimeRanges: available, preferDayTimeRanges: preferred } = request;
  return {
    ...request,
    dayTimeRanges: available && available.map(withoutOffsets),
    preferDayTimeRanges: preferred && preferred.map(withoutOffsets),
  };
}

/** A copy with these times, ready to be sent. */
export function withSpan(range: DayTimeRange, span: Span): DayTimeRange {
  const [start, end] = [span.start, span.end].map(twelveHourTime);
  return {
    ...withoutOffsets(range),
    ...{ startHour: start.hour, startMinutes: start.quarter, startAP: start.ap },
    ...{ endHour: end.hour, endMinutes: end.quarter, endAP: end.ap },
  };
}

/** An end at midnight is the end of the day. Equal times pass. */
export function isStartAfterEnd({ start, end }: Span): boolean {
  return start > (end || QUARTERS_A_DAY);
}

/** Where a range stands in its list: by its id, else by its weekday; -1 where it is not there. */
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
 * The stored ranges of each day that a copy changes, in the order of the chosen days. The day that it comes from is
 * never among them, nor is a day without times.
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
