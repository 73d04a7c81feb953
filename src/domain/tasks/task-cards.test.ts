/*
 * Gives each container its list index as id, runs `taskCards` and compares the names of the truthy
 * cards, in the order of the returned object's keys.
 */
import { taskCards } from './task-cards';

const monitored = { mobileMonitorTaskEntryMap: { 3: { countTotalToday: 9 } } };

it.each([
  [[], []],
  [
    ['MyTaskRegular', 'MyReportTask', 'MyReportStatic'],
    ['clipboard', 'assignedReports', 'unscheduledReports'],
  ],
  [['TemperatureSensors'], ['sensors'], 'SENSOR_MANAGEMENT_VIEW'],
  [['TemperatureSensors'], []],
  // Only container 3 has monitored tasks.
  [['', '', '', 'ManageMonitorExecution'], ['monitor']],
  [['ManageMonitorExecution'], []],
])('the containers %j give the cards %j', (kinds, shown, permission = 'MODULE_GH4') => {
  // Three empty kinds move 'ManageMonitorExecution' to id 3, the only key in `monitored`; alone it
  // gets id 0 and no card.
  const containers = kinds.map((xhtml, containerId) => ({ xhtml, containerId }));
  const landing = { sectionContainerList: [null, containers] };
  const cards = taskCards({ landing }, monitored, { permissionList: [permission] });
  const names = Object.entries(cards).flatMap(([name, isShown]) => (isShown ? [name] : []));
  expect(names).toEqual(shown);
});
