import type { DashboardData } from '@app/domain/home/dashboard';
import {
  buildCompactPills,
  buildStatTiles,
  findMonitorContainerId,
  hasCorporateCounts,
  hasOwnCounts,
  isMonitorCorporateView,
} from './monitor-summary';
import { nodeStatusList } from './status-segments';

it.each([
  [2, 3, true],
  [3, 3, true],
  [4, 3, false],
  [null, 3, false],
  [5, 0, false],
])('a user of level %j, with summaries up to %j, sees all stores: %j', (level, summary, sees) =>
  expect(isMonitorCorporateView(level, summary)).toBe(sees),
);

describe('the container of the card', () => {
  const STORE = 'ManageMonitorExecution';
  const SOLUTION = 'ManageMonitorExecutionSolution';
  const dashboard = (solution: number, store: number | null): DashboardData => ({
    landing: {
      sectionContainerList: [
        null,
        [
          { xhtml: SOLUTION, containerId: solution },
          { xhtml: STORE, containerId: store },
        ],
      ],
    },
    mobileMonitorTaskEntryMap: { other: {}, 9: {}, 7: {} },
  });

  it.each([
    [dashboard(1, 2), undefined, 2],
    [dashboard(1, 2), SOLUTION, 1],
    [dashboard(1, -1), 'MyTaskRegular', 1],
    [dashboard(-1, null), STORE, 7],
    [{}, STORE, undefined],
  ])('case %#', (data, xhtml, id) => expect(findMonitorContainerId(data, xhtml)).toBe(id));
});

it('knows whether a view has anything to count', () => {
  const entry = { countMyTaskTotalEvening: 3, countMyTaskOverdue: '', countCompliantToday: '2' };
  expect([hasOwnCounts(entry), hasCorporateCounts(entry)]).toEqual([false, true]);
});

it('counts overdue rows and what is left of the afternoon on the small card only', () => {
  const overdue = { newTaskStatusIdV20: '2' };
  const entry = {
    countMyTaskOverdue: 1,
    countMyTaskTotalAfternoon: 5,
    countMyTaskDoneAfternoon: '2',
    myTasksDetailsMap: { 1: [overdue, overdue, overdue], 3: [overdue] },
  };
  expect(buildCompactPills(entry).map(({ figure }) => figure)).toEqual([3, 3, 0]);
  expect(buildCompactPills({ ...entry, countMyTaskDoneAfternoon: 9 })[1].figure).toBe(0);
  const tiles = buildStatTiles(entry);
  expect(tiles.map(({ figure }) => figure)).toEqual([1, 0, 0, '0 / 0', '2 / 5', '0 / 0']);
  expect(tiles.filter(({ color }) => color)).toHaveLength(1);
});

it('tells a row without counts from one that counts nothing', () => {
  expect(nodeStatusList({})).toBeUndefined();
  expect(nodeStatusList({ countOpen: 0 })).toEqual([]);
  expect(nodeStatusList({ countOpen: '2', countExpired: 0 })).toMatchObject([{ value: 2 }]);
});
