/*
 * Follows the availability grid from a form through editing and merging to the form that is sent
 * and the summary that is shown. `gridOf` builds the state, `withTicks` and `mergedGrid` return
 * changed copies, and `withGrid` turns the result back into form fields. Ranges of unticked days
 * stay in the grid, and several tests depend on that.
 */
import { useLocale } from '@app/common/locale.fixture';
import { withSpan } from '@app/domain/schedule/day-time-range';
import {
  dayRows,
  gridOf,
  mergedGrid,
  summaryLines,
  withGrid,
  withTicks,
  withWholeWeek,
} from './availability-grid';
import { rangeText } from './range-text';

const week = ['Mon', 'Tue', 'Wed'].map((label, value) => ({ label, value }));
/**
 * Spans count in quarters of an hour, so 9 to 17 becomes 36 to 68. A null id stands for a range
 * that is not stored.
 */
const range = (id: number | null, dayIndex: number, from = 9, to = 17) =>
  withSpan({ id, dayIndex }, { start: from * 4, end: to * 4 });
const ids = (ranges?: readonly { id?: unknown }[] | null) => ranges?.map(({ id }) => id);

beforeEach(() => useLocale('en-US'));

it('completes a short list of weekdays', () => {
  const form = withWholeWeek({ weekDayList: week, selectableDayList: week.slice(0, 1) });
  expect(form.selectableDayList).toEqual(week);
});

// The day '2' arrives as text and must come out as a number, or later comparisons by day would
// fail. The range without an id ticks nothing, and day 0 of the form yields to the stored day.
it('ticks the days with stored ranges, else those that the form names', () => {
  const asText = { ...range(2, 0), dayIndex: '2' as unknown as number };
  const stored = gridOf({ dayTimeRanges: [asText, range(null, 1)], selectedDayIndexArray: [0] });
  expect(stored.available.ticked).toEqual([2]);
  expect(gridOf({ selectedDayIndexArray: [0] })).toMatchObject({
    available: { ticked: [0] },
    preferred: { ticked: [] },
  });
});

// An id of 0 counts as stored; only the null one on day 2 is dropped. `selectedDayIndexArray`
// keeps the order of ticking, [2, 0], while the ranges follow the weekdays.
it('sends the ticked days in order: stored ranges only, and a placeholder for an empty available day', () => {
  const stored = { ...range(7, 2), startOffset: 36, endOffset: 68 };
  let grid = gridOf({ dayTimeRanges: [stored, range(null, 2), range(0, 2), range(8, 1)] });
  grid = withTicks(withTicks(grid, 'available', [0], true), 'available', [1], false);
  const sent = withGrid({}, withTicks(grid, 'preferred', [0], true));

  expect(sent.selectedDayIndexArray).toEqual([2, 0]);
  expect(sent.dayTimeRanges).toMatchObject([
    { dayIndex: 0, startHour: 0, endHour: 0 },
    { id: 7 },
    { id: 0 },
  ]);
  expect(sent.dayTimeRanges?.[1]).not.toHaveProperty('startOffset');
  // Day 0 is ticked as preferred too, but an empty preferred day gets no placeholder.
  expect(sent.preferDayTimeRanges).toEqual([]);
});

it('takes a reply only for the ticked days of the changed segment', () => {
  const form = { dayTimeRanges: [range(1, 0), range(2, 1)], preferDayTimeRanges: [range(3, 0)] };
  const grid = withTicks(gridOf(form), 'available', [1], false);
  const reply = {
    dayTimeRanges: [range(11, 0), range(12, 1)],
    preferDayTimeRanges: [range(13, 0)],
  };

  // Day 1 was unticked during the merge, so range 12 is ignored. Ticking it again brings back
  // range 2.
  const merged = withTicks(mergedGrid(grid, reply, 'available'), 'available', [1], true);

  expect(ids(withGrid({}, merged).dayTimeRanges)).toEqual([11, 2]);
  expect(ids(merged.preferred.ranges)).toEqual([3]);
  expect(ids(mergedGrid(grid, reply).preferred.ranges)).toEqual([13]);
});

it('gives a day as many summary lines as its longer column', () => {
  const form = {
    selectableDayList: week.slice(0, 2),
    dayTimeRanges: [range(1, 0, 6, 10), range(2, 0, 18, 24)],
    preferDayTimeRanges: [range(3, 0, 7, 9)],
  };
  // `Object.values` relies on the order of the properties: day, availability, preferred.
  expect(summaryLines(dayRows(form, gridOf(form)), rangeText).map(Object.values)).toEqual([
    ['Mon', '6:00a - 10:00a', '7:00a - 9:00a'],
    ['', '6:00p - 12:00a', '-'],
    ['Tue', '-', '-'],
  ]);
});

// The portal's text wins over the hours of the range, which end at 17:00 here. Text without times
// passes unchanged.
it.each([
  ['en-US', '09:00 AM - 05:30 PM', '9:00a - 5:30p'],
  ['es-MX', '09:00 AM-05:30 PM', '9:00 - 17:30'],
  ['en-US', 'All day', 'All day'],
] as const)("shows the portal's text of a range in %s: %s", (locale, timeRange, shown) => {
  useLocale(locale);
  expect(rangeText({ ...range(1, 0), timeRange })).toBe(shown);
});
