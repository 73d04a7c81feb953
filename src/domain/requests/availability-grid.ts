import { isNullOrEmpty } from '@app/common/records';
import {
  type AvailabilityDayRow,
  type AvailabilitySegment,
  type DayTimeRange,
  rangesOf,
  withoutOffsets,
  withSpan,
} from '@app/domain/schedule/day-time-range';
import type { ScheduleRequestData, SelectableDay } from './request-form';

interface SegmentDays {
  ticked: readonly number[];
  /** Includes the ranges of unselected days, which reappear when the day is selected again. */
  ranges: readonly DayTimeRange[];
}

/** The weekdays of an availability request during editing. Only the selected ones are sent. */
export type AvailabilityGrid = Record<AvailabilitySegment, SegmentDays>;

const SEGMENTS = ['available', 'preferred'] as const;
const isStored = ({ id }: DayTimeRange) => !isNullOrEmpty(id);
const dayOf = ({ dayIndex }: DayTimeRange) => Number(dayIndex);

/** Completes the list of weekdays. The portal can send it in either of two fields, and shortened for a short period. */
export function withWholeWeek(form: ScheduleRequestData): ScheduleRequestData {
  const week = form.weekDayList?.length ? form.weekDayList : form.selectableDayList;
  if (!week?.length) return form;
  const isWhole = (form.selectableDayList?.length ?? 0) >= week.length;
  return { ...form, weekDayList: week, selectableDayList: isWhole ? form.selectableDayList : week };
}

export function weekdaysOf(form: ScheduleRequestData): SelectableDay[] {
  return (form.selectableDayList ?? []).map((day) => ({ ...day, value: Number(day.value) }));
}

/** The grid for a form. Days with a stored range are selected. */
export function gridOf(form: ScheduleRequestData): AvailabilityGrid {
  const days = (segment: AvailabilitySegment, otherwise: readonly number[]): SegmentDays => {
    const ranges = rangesOf(form, segment).map((range) => ({
      ...withoutOffsets(range),
      dayIndex: dayOf(range),
    }));
    const stored = [...new Set(ranges.filter(isStored).map(dayOf))];
    return { ranges, ticked: stored.length ? stored : otherwise.map(Number) };
  };
  return {
    available: days('available', form.selectedDayIndexArray ?? []),
    preferred: days('preferred', []),
  };
}

/** The ranges of a day. If any of them is stored, those without an id are ignored. */
export function rangesOn({ ranges }: SegmentDays, day: number): DayTimeRange[] {
  const ofDay = ranges.filter((range) => dayOf(range) === day);
  return ofDay.some(isStored) ? ofDay.filter(isStored) : ofDay;
}

export function withTicks(
  grid: AvailabilityGrid,
  segment: AvailabilitySegment,
  days: readonly number[],
  isTicked: boolean,
): AvailabilityGrid {
  const before = grid[segment].ticked;
  const ticked = isTicked
    ? [...new Set([...before, ...days])]
    : before.filter((day) => !days.includes(day));
  return { ...grid, [segment]: { ...grid[segment], ticked } };
}

export function withoutRange(
  grid: AvailabilityGrid,
  segment: AvailabilitySegment,
  range: DayTimeRange,
): AvailabilityGrid {
  const ranges = grid[segment].ranges.filter((one) => one !== range);
  return { ...grid, [segment]: { ...grid[segment], ranges } };
}

/** The form to send. An available day without times is sent as midnight to midnight. */
export function withGrid(form: ScheduleRequestData, grid: AvailabilityGrid): ScheduleRequestData {
  const inOrder = ({ ticked }: SegmentDays) => [...ticked].sort((one, other) => one - other);
  return {
    ...form,
    selectedDayIndexArray: [...grid.available.ticked],
    dayTimeRanges: inOrder(grid.available).flatMap((dayIndex) => {
      const ranges = rangesOn(grid.available, dayIndex);
      return ranges.length ? ranges : withSpan({ dayIndex, timeRange: '' }, { start: 0, end: 0 });
    }),
    preferDayTimeRanges: inOrder(grid.preferred).flatMap((day) => rangesOn(grid.preferred, day)),
  };
}

/** Merges the reply's ranges for the selected days of one or both segments. All other days keep theirs. */
export function mergedGrid(
  grid: AvailabilityGrid,
  reply: ScheduleRequestData,
  only?: AvailabilitySegment,
): AvailabilityGrid {
  const merged = { ...grid };
  for (const segment of only ? [only] : SEGMENTS) {
    const { ticked, ranges } = grid[segment];
    const taken = gridOf(reply)[segment].ranges.filter((range) => ticked.includes(dayOf(range)));
    const kept = ranges.filter((range) => !taken.some((one) => dayOf(one) === dayOf(range)));
    merged[segment] = { ticked, ranges: [...kept, ...taken] };
  }
  return merged;
}

/** Each weekday with the ranges to send. */
export function dayRows(form: ScheduleRequestData, grid: AvailabilityGrid): AvailabilityDayRow[] {
  const sent = (days: SegmentDays, day: number) =>
    days.ticked.includes(day) ? rangesOn(days, day) : [];
  return weekdaysOf(form).map(({ label, value }) => ({
    label,
    value,
    notPreferList: sent(grid.available, value),
    preferList: sent(grid.preferred, value),
  }));
}

/** The lines of the summary. A day has one line for each range, and its name is only on the first. */
export function summaryLines(
  rows: readonly AvailabilityDayRow[],
  timeOf: (range: DayTimeRange) => string,
): { day: string; availability: string; preferred: string }[] {
  return rows.flatMap(({ label, notPreferList, preferList }) => {
    const available = notPreferList.length ? notPreferList.map(timeOf) : ['-'];
    const preferred = preferList.map(timeOf);
    return Array.from({ length: Math.max(available.length, preferred.length) }, (_, line) => ({
      day: line ? '' : label,
      availability: available[line] ?? '',
      preferred: preferred[line] ?? '-',
    }));
  });
}
