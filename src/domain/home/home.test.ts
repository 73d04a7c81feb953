/*
 * Checks the pure functions behind the home screen: card sizes and list limits, the order and keys
 * of the grid, the name in the greeting and the shift fact in the rail. The schedule cases send
 * raw weeks through the real merge functions first, so they also pin the day index by which
 * `shiftFact` finds its shifts.
 */
import { useLocale } from '@app/common/locale.fixture';
import { mergeAllWeeks, mergeScheduleData } from '@app/domain/schedule/merged-shifts';
import { emptyScheduleSlice } from './dashboard-state';
import { firstName, shiftFact } from './greeting';
import { homeGrid } from './home-grid';
import { listEndsWithinLimit, normalizeWidgetSize, widgetGridSize } from './widgets';

// The layout reads "*" as "x" and falls back to 1x1 for an unknown size, while the place only
// lowercases the text, so "2*2" and "3x3" stay in it.
it.each([
  [undefined, '1x1', '1x1'],
  ['2X1', '2x1', '2x1'],
  ['2*2', '2x2', '2*2'],
  ['3x3', '1x1', '3x3'],
])('a card of size %s has the layout %s and the place %s', (size, layout, place) => {
  expect(normalizeWidgetSize(size)).toBe(layout);
  expect(widgetGridSize({ size })).toBe(place);
  expect(widgetGridSize({ size, widgetCode: 'SOLLANT_TEAM' })).toBe('2x2');
});

// The shown rows must stay below the limit of 4 while the total may reach it, so 3 of 4 passes but
// 4 of 4 leaves no room.
it.each([
  [3, 3, true],
  [3, 4, true],
  [0, 0, true],
  [4, 4, false],
  [3, 5, false],
])('%i rows of %i end within the limit: %s', (shown, total, ends) =>
  expect(listEndsWithinLimit(shown, total)).toBe(ends),
);

it('the grid has the cards of the place, in the portal’s order', () => {
  const dashboardData = {
    sollant30Widgets: [{ widgetCode: 'never' }],
    sollant30WidgetsAtWork: [
      { widgetCode: 'last', displayOrder: 2 },
      { widgetCode: 'first' },
      { widgetCode: 'second', size: '2X1' },
    ],
  };
  const grid = (homeContext: 'AT_WORK' | 'AWAY') =>
    homeGrid({ dashboardData, homeContext, sowDataReady: true }).map(({ key }) => key);
  // Cards without `displayOrder` sort as 0 and keep their given order; their index fills the gap
  // in the key, hence 0 and 1.
  expect(grid('AT_WORK')).toEqual([
    'AT_WORK:0:first:1x1',
    'AT_WORK:1:second:2x1',
    'AT_WORK:2:last:1x1',
  ]);
  expect(grid('AWAY')).toEqual([]);
});

it.each([
  ['Ortiz, Maya (Store 12)', 'Maya'],
  ['Maya Ortiz', 'Maya'],
  ['', ''],
])('"%s" is greeted as "%s"', (name, first) => expect(firstName(name)).toBe(first));

describe('the time in the rail', () => {
  const shift = (startTime: string, endTime: string, isShared = false) => ({
    masterScheduleGroupId: 1,
    modelType: 1,
    startTime,
    endTime,
    isShared,
  });
  const monday = new Date(2024, 4, 20);
  const tuesday = new Date(2024, 4, 21);
  const wednesday = new Date(2024, 4, 22);
  const week = [
    [
      shift('6:00 AM', '2:00 PM', true),
      { ...shift('9:00 AM', '5:30 PM'), masterScheduleGroupId: 2 },
    ],
    [shift('10:00 PM', '6:00 AM')],
  ];
  const schedule = {
    ...emptyScheduleSlice(),
    scheduleDays: [monday, tuesday, wednesday],
    mergedScheduleData: mergeScheduleData({ multiWeeklyIntegratedList: [week] }),
  };
  const at = (day: Date, hour: number) => new Date(day.getTime() + hour * 3_600_000);
  beforeEach(() => useLocale('en-US'));

  // Wednesday 5:00 is minute 1740 counted from Tuesday, inside the night shift's 1320 to 1800. On
  // Monday at 8:00 the shared shift is running but passed over.
  it.each([
    [at(monday, 8), '9:00 AM', 'sollant.dashboard.shiftStarts'],
    [at(monday, 9), '5:30 PM', 'sollant.dashboard.shiftEnds'],
    [at(monday, 18), '10:00 PM', 'sollant.dashboard.shiftTomorrow'],
    [at(tuesday, 23), '6:00 AM', 'sollant.dashboard.shiftEnds'],
    [at(wednesday, 5), '6:00 AM', 'sollant.dashboard.shiftEnds'],
  ])('at %s is %s', (now, time, textKey) =>
    expect(shiftFact(schedule, now)).toEqual({ time, textKey }),
  );

  it('names the first shift of the next week on the last evening of a week', () => {
    const weeks = Array.from({ length: 2 }, () => [[shift('7:00 AM', '3:30 PM')]]);
    const slice = {
      ...emptyScheduleSlice(),
      scheduleDays: Array.from({ length: 14 }, (_, day) => new Date(2024, 4, 20 + day)),
      mergedScheduleData: mergeAllWeeks({ multiWeeklyIntegratedList: weeks }),
    };
    const fact = { time: '7:00 AM', textKey: 'sollant.dashboard.shiftTomorrow' };
    // This evening has index 6, so tomorrow is index 7, the first day of the second week.
    expect(shiftFact(slice, new Date(2024, 4, 26, 20))).toEqual(fact);
  });

  it('is missing where no shift is near', () => {
    // The end is exclusive: 6:00 is minute 1800 from Tuesday, exactly where the night shift ends.
    expect(shiftFact(schedule, at(wednesday, 6))).toBeNull();
    expect(shiftFact(undefined, monday)).toBeNull();
  });
});
