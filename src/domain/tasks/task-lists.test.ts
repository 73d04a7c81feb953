/*
 * Checks that `clipboardCounts` adds up the status codes of all groups, for the store or for one
 * solution, and takes codes as numbers or text.
 */
import { clipboardCounts } from './task-lists';

it('counts what is still to be done, whatever the group', () => {
  const tasks = (...codes: (number | string)[]) =>
    codes.map((newTaskStatusIdV20) => ({ newTaskStatusIdV20 }));
  expect(clipboardCounts({ regularTaskArray: { 3: tasks(2, '3', 3) } })).toEqual({
    overdue: 1,
    ending: 0,
    open: 2,
  });
  // Codes 0, 1, 4 and 6 count nowhere; the null group and the null item are skipped, which leaves
  // '5' as ending.
  const regularTaskArray = { 1: tasks(0, 1, 4, 6), 2: null, 4: [null, ...tasks('5')] };
  expect(clipboardCounts({ regularTaskArray })).toEqual({ overdue: 0, ending: 1, open: 0 });
  expect(clipboardCounts({})).toEqual({ overdue: 0, ending: 0, open: 0 });
});

it("counts each solution's own tasks", () => {
  const open = { newTaskStatusIdV20: 3 };
  const data = {
    regularTaskArray: { 1: [open] },
    regularTasksSolutionArray: { 21: { 1: [open, open] }, 22: { 1: null } },
  };
  // Solutions 22 and 23 give 0, not the store's 1.
  expect([21, 22, 23].map((id) => clipboardCounts(data, id).open)).toEqual([2, 0, 0]);
});
