/*
 * Checks the list of a user's tasks: the counts of its filter chips, when rows must be loaded, how
 * a loaded reply is merged, and the id and score ring of a row. Each function gets plain records,
 * so no case depends on another.
 */
import type { MonitorTaskItem } from './monitor-entry';
import {
  buildMyTaskFilterChips,
  mergeMyTasksDetails,
  monitorTaskDisplayId,
  myTasksNeedDetails,
  scoreRing,
} from './my-tasks';

it('counts a row without a status only among all', () => {
  const rows = [
    {},
    { newTaskStatusIdV20: 3 },
    { statusLabel: 'Ending soon' },
    { newTaskStatusIdV20: '4' },
  ];
  // The order is all, overdue, open, expired. Open takes both the code 3 and the label, and the
  // code '4' counts although it is text.
  expect(buildMyTaskFilterChips(rows).map(({ count }) => count)).toEqual([4, 0, 2, 1]);
});

// One row with a status is enough, and 0 is a status, but each row needs an id that isn't blank.
it.each<[MonitorTaskItem[], boolean]>([
  [[], true],
  [[{ nodeInsId: 1, status: 0 }, { nodeInsId: 2 }], false],
  [[{ nodeInsId: 1, status: 2 }, { nodeInsId: ' ' }], true],
  [[{ nodeInsId: 1, statusLabel: ' ' }], true],
])('the rows %j must be asked for: %j', (rows, isNeeded) =>
  expect(myTasksNeedDetails({ myTasksDetailsMap: { 3: rows } })).toBe(isNeeded),
);

it('keeps the rows when a reply has none', () => {
  const entry = { countActive: 1, myTasksDetailsMap: { 1: [{ sopId: 1 }] } };
  expect(mergeMyTasksDetails(entry, { countActive: 0 })).toBe(entry);
  // The empty map replaces the old rows, while the count stays because the reply has none.
  expect(mergeMyTasksDetails(entry, { myTasksDetailsMap: {} })).toEqual({
    countActive: 1,
    myTasksDetailsMap: {},
  });
});

it.each<[MonitorTaskItem, string]>([
  [{ workflowDisplayId: ' W-12 ', sopId: 42 }, 'W-12'],
  [{ workflowDisplayId: ' ', sopId: 42 }, '42'],
  [{}, ''],
])('labels %j as %j', (row, id) => expect(monitorTaskDisplayId(row)).toBe(id));

// A score of 0 still gives a ring. 0.666 is rounded from 66.6 to 67.
it.each<[MonitorTaskItem, object | undefined]>([
  [{}, undefined],
  [{ scorePercentage: 0 }, { percent: 0, color: 'var(--red)' }],
  [
    { scorePercentage: 0.666, percentNeedsWork: 1 },
    { percent: 67, color: 'var(--orange)' },
  ],
  [
    { scorePercentage: 1, percentExcellent: true },
    { percent: 100, color: 'var(--green)' },
  ],
])('rings %j', (row, ring) => expect(scoreRing(row)).toEqual(ring));
