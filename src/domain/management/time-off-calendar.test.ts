/*
 * Checks the rules of the time off calendar on small weeks: which days it shows, what counts as
 * pending, and how chosen filters are kept, carried over and first filled in. Counts and lists
 * arrive incomplete or as text in several cases, and the results must still cover seven days.
 */
import { useLocale } from '@app/common/locale.fixture';
import type { TimeOffWeek } from './time-off';
import {
  chosenOrgs,
  countsOf,
  filterOf,
  hasPending,
  isNarrowed,
  narrowedAs,
  otherPending,
  timeOffDays,
} from './time-off-calendar';

beforeEach(() => useLocale('en-US'));

// March 8, 2026 is a Sunday. With option 6 weeks begin on Monday, so it is the last day of its
// week; without an option it is the first.
it.each([
  ['6', 'Mon Mar 02 2026', 'Sun Mar 08 2026'],
  [undefined, 'Sun Mar 08 2026', 'Sat Mar 14 2026'],
])('with the week option %s the week named by March 8 begins on %s', (option, first, last) => {
  const days = timeOffDays({ selectWeekStartDateStr: '03/08/2026' }, option);
  expect([days[0], days[6]].map((day) => day.toDateString())).toEqual([first, last]);
});

// The text '0' is truthy, so a plain truth test would report a week of zero counts as pending.
it.each<[string, TimeOffWeek, boolean]>([
  ['a request of the employee', { selectedEmployeeweeklyDataList: [{ requestId: 1 }] }, true],
  ['a count that came as text', { weeklyPending: [0, null, '1'] }, true],
  [
    'counts of nothing',
    { weeklyPending: [0, '0', null], selectedEmployeeweeklyDataList: [] },
    false,
  ],
  ['no counts', {}, false],
])('tells from %s whether a week has something pending', (_, week, expected) => {
  expect(hasPending(week)).toBe(expected);
});

it('gives every day a number', () => {
  // null and the unreadable 'x' count as 0, and the three days not given are filled up with 0.
  expect(countsOf([2, '3', null, 'x'])).toEqual([2, 3, 0, 0, 0, 0, 0]);
});

it('narrows a new week by the choices of another one, but keeps its days', () => {
  const portals = { selectWeekStartDateStr: '03/08/2026', selectedStoreIdList: [118, 121] };
  // The null range must not be carried over, but the empty list of types must, since it replaces
  // the portal's. The flag for a week picked by hand belongs to the earlier week and starts again
  // as false.
  const earlier = {
    selectWeekStartDateStr: '03/01/2026',
    isWeekManuallySelected: true,
    selectedStoreIdList: [121],
    selectedReportsRange: null,
    selectedRequestTypeIds: [],
  };
  expect(narrowedAs(portals, earlier)).toEqual({
    selectWeekStartDateStr: '03/08/2026',
    selectedStoreIdList: [121],
    selectedRequestTypeIds: [],
    isWeekManuallySelected: false,
  });
  expect(isNarrowed(earlier)).toBe(true);
  // Neither a range of 1 nor an empty list counts as narrowing.
  expect(isNarrowed({ selectedReportsRange: 1, selectedStoreIdList: [] })).toBe(false);
});

it('keeps of a week only what was chosen', () => {
  const filter = filterOf({ selectedStoreIdList: [118], weeklyPending: [1] } as TimeOffWeek);
  // The count covers choices that were never set as well, so the test notices when a field of the
  // week's data slips into the filter.
  expect(Object.keys(filter)).toHaveLength(12);
  expect(filter).toMatchObject({ selectedStoreIdList: [118], isWeekManuallySelected: false });
});

it('leaves out what the calendar lists already, but nothing without an id', () => {
  const nameless = { associateName: 'Ruiz, Ana' };
  const week = {
    pendingWeeklyDataList: [[{ requestId: 42 }, { requestId: 43 }], null, [nameless]],
  };
  // Both the listed {} and the nameless request lack an id. Two missing ids must not count as a
  // match, or the request would vanish.
  const others = otherPending(week, [{ requestId: 42 }, {}]);
  // There is one list for each day of the week, although only three were given.
  expect(others).toHaveLength(7);
  expect(others.flat()).toEqual([{ requestId: 43 }, nameless]);
});

it.each([
  ['the last visit', { selectedStoreIdList: [121], selectedDeptIdList: [2] }, [121], [2]],
  ['the portal', {}, [118], [6]],
])('begins to filter with the stores and departments of %s', (_, filter, stores, departments) => {
  // The portal's single ids become lists of one, and its null becomes an empty list. Lists from
  // the last visit take precedence.
  const orgs = { selectedStoreId: 118, selectedDeptId: 6, selectedSubDeptIdList: null };
  expect(chosenOrgs(orgs, filter)).toMatchObject({
    selectedStoreIdList: stores,
    selectedDeptIdList: departments,
    selectedSubDeptIdList: [],
  });
});

it('takes 0 for no store and no department', () =>
  expect(chosenOrgs({ selectedStoreId: 0, selectedDeptId: 0 }, {})).toMatchObject({
    selectedStoreIdList: [],
    selectedDeptIdList: [],
  }));
