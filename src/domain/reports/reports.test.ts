import { reportSteps } from './report';
import { reportListParameters } from './report-lists';

it.each([
  [{ canClaim: true, canComplete: true }, ['claim']],
  [{ canComplete: true, canRelease: true }, ['complete', 'release']],
  [{ canComplete: true }, ['complete']],
  [{ canRelease: true }, []],
])('a report with %j offers %j', (reply, steps) => expect(reportSteps(reply)).toEqual(steps));

it('opens the list with all reports of all statuses', () => {
  const report = (id: number, desc2?: string, desc7?: string) => ({ id, desc2, desc7 });
  const reportTasksArray = {
    1: [report(1, '3', 'Open'), null, report(2, '3', 'Still open')],
    2: [report(3, '2', 'Overdue'), report(4, '4')],
  };
  const parameters = reportListParameters({ reportTasksArray }, 'task', 'All');
  expect(parameters.reportTaskArray.map(({ id }) => id)).toEqual([1, 2, 3, 4]);
  expect(parameters.size).toBe(2);
  expect(parameters.selectedStatus).toEqual(['-1', '3', '2']);
  expect(parameters.statusItems.map(({ label }) => label)).toEqual(['All', 'Open', 'Overdue']);
  expect(reportListParameters({}, 'static', 'All').statusItems).toEqual([]);
});
