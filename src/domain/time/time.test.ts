/*
 * Checks the summary of hours and pay, the list and counts of exceptions, the completed filter,
 * and the clock's settings and distances. The cases pass small records to functions and compare
 * what comes back. Only the exceptions depend on a locale, which is set before each of their
 * tests.
 */
import { useLocale } from '@app/common/locale.fixture';
import { CLOCK_DEFAULTS, distanceBetween, withConfigurations } from './clock';
import {
  buildTaExceptionsSlice,
  completeFilter,
  TaException,
  weekWithPending,
  withAssociates,
} from './exceptions';
import { buildActualHoursSlice } from './hours-and-pay';

// Amounts may be text with a currency sign and commas. Pay of 0 is a figure and reads "$0.00",
// while missing pay gets the dash; missing hours read "0".
it.each([
  [38.5, 712.25, '38.5', '$712.25'],
  ['40.00', '$1,234.5', '40', '$1234.50'],
  [0, 0, '0', '$0.00'],
  [null, '', '0', '—'],
])('%s hours and %s of pay read "%s" and "%s"', (punchedHours, pay, totalHours, totalCost) =>
  expect(
    buildActualHoursSlice({ weeklyList: [{ punchedHours, pay }], viewRatesAndDollars: true }, true),
  ).toEqual({
    ready: true,
    totalHours,
    totalCost,
    showCost: true,
  }),
);

describe('exceptions', () => {
  // Only the id, the date and the approval differ between exceptions, so order and counts can
  // depend on nothing else.
  const exception = (exceptionId: number, dateStr: string, approved = false): TaException => ({
    exceptionId,
    exceptionStr: 'Late',
    dateStr,
    approved,
    associateId: 1,
    associateName: 'Ortiz, Maya',
    dayId: 1,
  });
  beforeEach(() => useLocale('en-US'));

  it('are listed while they are pending, the newest first', () => {
    const list = [
      exception(1, '05/20/2024'),
      exception(2, '05/22/2024'),
      exception(3, '05/21/2024', true),
    ];
    const slice = buildTaExceptionsSlice({}, [], list);
    // The third is approved and drops out; of the other two, 05/22 comes before 05/20.
    expect(slice.pendingExceptions.map(({ exceptionId }) => exceptionId)).toEqual([2, 1]);
  });

  it('are counted for the week that is shown, apart from the others', () => {
    const weeks = [
      { selectedWeekDayStr: '05/19/2024', taExceptionsPending: 5 },
      { selectedWeekDayStr: '05/12/2024', taExceptionsPending: 2 },
      { selectedWeekDayStr: '05/05/2024', taExceptionsPending: 0 },
    ];
    // A Wednesday in the week that begins on 05/19, so the shown week has to be found by its range
    // and not by equal text.
    const shown = { selectedWeekDayStr: '05/22/2024' };
    const counts = (list: TaException[]) => buildTaExceptionsSlice(shown, weeks, list);
    // The loaded list has one pending exception, which counts more than the 5 of the week's
    // record. Among the other weeks, the one with 0 is left out.
    expect(counts([exception(1, '05/20/2024')])).toMatchObject({
      pendingCount: 1,
      otherWeeks: [weeks[1]],
    });
    // With an empty list, the count of the week's record is used.
    expect(counts([]).pendingCount).toBe(5);
  });

  // A week with pending exceptions comes before one without a count, and a count of 0 rules a week
  // out. In the last row the week with a count has no day, so "a" is chosen.
  it.each([
    [[], undefined],
    [[{ selectedWeekDayStr: 'a', taExceptionsPending: 0 }], undefined],
    [[{ selectedWeekDayStr: 'a' }, { selectedWeekDayStr: 'b', taExceptionsPending: 2 }], 'b'],
    [[{ selectedWeekDayStr: 'a' }, { taExceptionsPending: 2 }], 'a'],
  ])('of the weeks %j, look at %s', (weeks, week) => expect(weekWithPending(weeks)).toBe(week));

  it('are looked for where the portal chooses nothing', () => {
    const items = [
      { value: 8, label: 'Wagner' },
      { value: 9, label: 'nair' },
    ];
    const credential = { associateId: 1, focusId: 118 };
    const filter = completeFilter({ storeItems: items, deptItems: items }, credential);
    expect(filter).toMatchObject({ selectedStoreId: 8, selectedDeptIds: [8, 9] });
    // The list is sorted by name without regard to case, so "nair" comes first, yet the chosen
    // employee is 8, the first of the items as given.
    const { selectedAssociateId, employeeItems } = withAssociates(filter, items);
    expect([selectedAssociateId, employeeItems?.[0].label]).toEqual([8, 'nair']);
  });
});

it('the clock keeps what a reply does not name, and only "true" is a yes', () => {
  const configurations = [
    { code: 'breaksEnabled', value: 'TRUE' },
    { code: 'FENCE_RADIUS', value: ' 250 m' },
    { code: 'STORE_LATITUDE', value: '41.5' },
    { code: 'unknown', value: 'true' },
  ];
  // "TRUE" in capitals is not a yes, the radius is read from text with a space and a unit, and an
  // unknown code changes nothing.
  const settings = withConfigurations({ ...CLOCK_DEFAULTS, ssid: 'Maple' }, configurations);
  expect(settings).toEqual({
    ...CLOCK_DEFAULTS,
    ssid: 'Maple',
    showBreak: false,
    fenceRadius: 250,
    latitude: 41.5,
  });
  // Without configurations the very same object comes back, not a copy.
  expect(withConfigurations(settings, null)).toBe(settings);
});

it('a degree of latitude is 111 km everywhere, one of longitude half of that at 60 degrees', () => {
  const here = { latitude: 60, longitude: 10 };
  const north = distanceBetween(here, { latitude: 61, longitude: 10 });
  const east = distanceBetween(here, { latitude: 60, longitude: 11 });
  expect(Math.round(north / 1000)).toBe(111);
  // A degree of longitude shrinks with the cosine of the latitude, which is 0.5 at 60 degrees. The
  // second argument allows a difference of less than 0.005.
  expect(east / north).toBeCloseTo(0.5, 2);
});
