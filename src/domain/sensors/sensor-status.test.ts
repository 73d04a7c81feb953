/*
 * Checks the slice built from a sensor list: the counts for the chips and the sensors that are
 * listed. The ids are indexes, so sensor 3 is the deleted one with status 5.
 */
import { buildSensorsSlice } from './sensor-status';

const sensors = [1, '2', 3, 5].map((status, deviceId) => ({ deviceId, status }));
const statusList = [1, 2, 3, 4, 5].map((value) => ({ value, label: '' }));
const listed = (level: number, selectedStatusId: (number | string)[], list = sensors) =>
  buildSensorsSlice(
    { sensorList: list, statusList, selectedStatusId },
    level,
  ).newSenorListForFilter.map(({ deviceId }) => deviceId);

// The deleted sensor is part of "all 4", although the list at this level leaves it out.
it('counts every sensor, whatever the card lists', () => {
  const slice = buildSensorsSlice({ sensorList: sensors, statusList }, 8);
  expect(slice.filters.map(({ id, count }) => `${id} ${count}`)).toEqual([
    ...['all 4', 'active 1', 'exception 1', 'offline 1', 'inactive 0'],
  ]);
  expect([slice.sensorExcursionsCount, slice.sensorOfflineCount]).toEqual([1, 1]);
});

// Choosing status 5 brings the deleted sensor back. No sensor has status 4, so that choice falls
// back to the whole list, and level 9 ignores the choice here.
it.each([
  ['leaves out deleted ones', 8, [], [0, 1, 2]],
  ['goes by the chosen statuses', 8, ['2', 5], [1, 3]],
  ['shows all where none fits', 8, [4], [0, 1, 2, 3]],
  ['leaves the choice to newer portals', 9, [2], [0, 1, 2, 3]],
])('the list %s', (_, level, chosen, ids) => expect(listed(level, chosen)).toEqual(ids));
