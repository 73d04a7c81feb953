/*
 * Checks how the record of one task is requested and then sorted into statuses and organizations.
 * The request narrows the executions to one row where it can. The status list moves each instance
 * out of the portal's overlapping lists into a single segment and corrects the counts to match.
 */
import type { MonitorOneTaskData, MonitorOrgRow } from './monitored-task';
import { buildOneTaskDetailRequest, oneTaskStatusList, orgsOfTask } from './one-task';

describe('the request for one task', () => {
  const mine = { desc2: '7', desc3: '70' };
  const other = { desc2: '7', desc3: '71' };
  const all = { 1: [mine, null, other], 2: [other], 3: null };
  const sent = (nodeInsId?: number) =>
    buildOneTaskDetailRequest({ monitorExecutionArray: all }, { sopId: 7, nodeInsId })
      .monitorExecutionArray;

  // The numbers 7 and 70 match the texts '7' and '70'. List 2 has no match, so its key is dropped
  // too, and the null entries are skipped.
  it('carries only the executions of its row', () => expect(sent(70)).toEqual({ 1: [mine] }));
  // No execution has 99, and without an instance id there is no search. Both return the same
  // object, not a copy.
  it.each([99, undefined])('carries all for the instance %j', (id) => expect(sent(id)).toBe(all));
});

describe('the statuses of one task', () => {
  const node = (sopnodeId: number, newTaskStatusIdV20?: number, statusLabel = '') => ({
    sopnodeId,
    newTaskStatusIdV20,
    statusLabel,
  });
  const listed = (data: MonitorOneTaskData) =>
    oneTaskStatusList(data).map(({ labelKey, value, instances }) => [
      labelKey.split('.')[1],
      value,
      instances.map((one) => `${one.sopnodeId}:${one.newTaskStatusIdV20}`).join(' '),
    ]);

  it('lists each instance once, under its true status, and leaves the record alone', () => {
    const data: MonitorOneTaskData = {
      countInProgressOfSelectedNode: 3,
      countNotStartedOfSelectedNode: 1,
      detailsForStatusOfOneTaskMap: {
        2: [node(1, 2), node(2)],
        4: [node(5, 0)],
        6: [node(3, 5), node(2)],
        7: null,
        8: [node(3, 5), node(4), node(5, 0), node(6, 0, 'Abandoned by store')],
      },
    };
    const before = structuredClone(data);
    // Instance 5 is abandoned by its list and 6 by its label. Open is 3 less the overdue instance
    // 1, so 2. Instance 3 is in list 8 too but has started, so Future keeps only 4: its count of 1
    // less 3 moved instances would be -2, and is raised to the 1 listed.
    expect(listed(data)).toEqual([
      ['Overdue', 1, '1:2'],
      ['Open', 2, '2:3 3:5'],
      ['Future', 1, '4:0'],
      ['Abandoned', 2, '5:6 6:6'],
    ]);
    // Codes are filled in on copies, so the record can be sorted again with the same result.
    expect(data).toEqual(before);
  });

  // Less the abandoned instance the counts are -1, 0 and 1, and the one instance still listed is
  // the minimum.
  it.each([0, 1, 2])('counts an abandoned instance once where %j have not started', (count) => {
    const data = {
      countNotStartedOfSelectedNode: count,
      detailsForStatusOfOneTaskMap: { 8: [node(1), node(2, 6)] },
    };
    expect(listed(data)).toEqual([
      ['Future', 1, '1:0'],
      ['Abandoned', 1, '2:6'],
    ]);
  });

  it('counts no abandoned instance that it cannot list', () =>
    expect(listed({ countAbandonedOfSelectedNode: 3 })).toEqual([]));
});

// A type id on the first organization marks departments, and a nested list on any of them marks
// stores.
it.each<[string, MonitorOrgRow, boolean]>([
  ['districts', { orgId: 2 }, true],
  ['stores', { orgId: 2, mobileMonitorTaskDetailOfOrgTypeByOrg: [{ orgId: 3 }] }, false],
  ['departments', { orgId: 2, orgTypeId: 4 }, false],
])('drills into %s: %j', (_, org, canDrill) => {
  const data = {
    curParentorgIdOfSelectedTask: 1,
    monitorTaskDetailsByOrgMapOfSelectedTask: { 1: [org] },
  };
  expect(orgsOfTask(data)).toEqual({ orgs: [org], canDrill });
});
