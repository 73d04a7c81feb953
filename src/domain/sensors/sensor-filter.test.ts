/*
 * Checks the filter that a loaded list starts with, the sensors it shows, the statuses that count
 * as a restriction, and the added "All" entry. Levels 8 and 9 lie on either side of the level from
 * which the chosen statuses are left to the portal.
 */
import { filterOf, narrowingStatuses, shownSensors, withAll } from './sensor-filter';

const choices = (...values: (number | string)[]) =>
  values.map((value) => ({ value, label: `${value}` }));
/**
 * The index serves as the id, so sensors 0, 1 and 2 have the statuses 1, '2' and 5. Numbers and
 * text are mixed on purpose, since both must match.
 */
const data = {
  sensorList: [1, '2', 5].map((status, deviceId) => ({ deviceId, status })),
  statusList: choices(1, 2, 3, 4, '5'),
  storeList: choices(118),
  deptList: choices(2),
};
const filter = (...selectedStatusId: (number | string)[]) => ({
  selectedStoreId: null,
  selectedDeptId: null,
  selectedStatusId,
});

// The text '118' finds the entry 118 and takes over its number. Department 9 is not in the list
// and becomes null.
it('takes only a store and a department that the lists have', () =>
  expect(filterOf({ ...data, selectedStoreId: '118', selectedDeptId: 9 }, 9)).toEqual({
    ...filter(),
    selectedStoreId: 118,
  }));

it.each([
  [9, [2]],
  [8, [1, 2, 3, 4]],
])('a portal of level %i begins with the statuses %j', (level, statuses) =>
  expect(filterOf({ ...data, selectedStatusId: [2] }, level).selectedStatusId).toEqual(statuses),
);

it.each([
  [8, [2, '5'], [1, 2]],
  [8, [], [0, 1, 2]],
  [9, [2], [0, 1, 2]],
])('at level %i the statuses %j show the sensors %j', (level, statuses, ids) =>
  expect(shownSensors(data, filter(...statuses), level).map(({ deviceId }) => deviceId)).toEqual(
    ids,
  ),
);

// '1' and 3 are in the list and 9 is not, which leaves two. All five together restrict nothing.
it.each([
  [[], 0],
  [['1', 3, 9], 2],
  [[1, 2, 3, 4, 5], 0],
])('of the statuses %j, %i narrow the list', (statuses, count) =>
  expect(narrowingStatuses(data, filter(...statuses))).toHaveLength(count),
);

it('adds "All" to a list that lacks it', () => {
  expect(withAll(choices(118), 'All').map(({ label }) => label)).toEqual(['All', '118']);
  expect(withAll(choices(-1, 118), 'All')).toHaveLength(2);
});
