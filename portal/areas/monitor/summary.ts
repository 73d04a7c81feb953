import type {
  MonitorTaskEntry,
  MonitorTaskItem,
  Period,
  RowsByPeriod,
} from '@app/domain/monitor/monitor-entry';
import { toZonedTime } from '../../dates';
import type { LoggedInContext } from '../../operations';
import { showsKind } from '../classic-home/solutions';
import type { StoreTask } from '../tasks/records';
import { nameOf, STATUS, STATUS_TEXTS, statusOf, timeWriter } from '../tasks/replies';
import {
  bandOf,
  complianceOf,
  count,
  groupBy,
  monitoredTasks,
  periodOf,
  scoreOf,
  statusCounts,
  TODAY,
  todayCounts,
  workflowOf,
} from './figures';

const PERIODS: Period[] = ['1', '2', '3'];
const PARTS_OF_DAY = [
  ['Morning', 0, 12],
  ['Afternoon', 12, 17],
  ['Evening', 17, 24],
] as const;

/** What the home page and the monitor's lists show for the visitor's stores, or for one solution there. */
export function monitorSummary(context: LoggedInContext, containerId?: unknown): MonitorTaskEntry {
  const tasks = monitoredTasks(context)
    .filter(({ kind }) => showsKind(containerId, kind.id))
    .sort((one, other) => +one.due - +other.due);
  const today = tasks.filter((task) => periodOf(task) === TODAY);
  const counts = todayCounts(today);
  const workflows = byPeriod(tasks, (list) =>
    groupBy(list, workflowOf).map(([, instances]) => workflowRow(instances, context)),
  );
  return {
    ...counts,
    ...partsOfDay(today, context),
    countMyTaskOverdue: counts.countOverdueToday,
    countMyTaskExpired: counts.countExpiredToday,
    countMyTaskOutofCompliance: counts.countNonCompliantToday,
    myTasksDetailsMap: byPeriod(tasks, (list) => list.map((task) => instanceRow(task, context))),
    monitorTaskDetailsMap: workflows,
    countActive: workflows[1]?.length,
    countFuture: workflows[2]?.length,
    countPast: workflows[3]?.length,
    selectedParentOrgIdOfSelectedTask: context.session.focus.org.id,
  };
}

export function refreshedSummary(
  entry: MonitorTaskEntry,
  context: LoggedInContext,
): MonitorTaskEntry {
  return { ...entry, ...monitorSummary(context, entry.curContainerId), message: '' };
}

/** The role to which a task is assigned in every store. */
export function roleOf({ kind }: StoreTask, { store }: LoggedInContext): string {
  const department = store.company.departments.find(({ id }) => id === kind.department);
  return `${department?.name ?? 'Store'} team`;
}

function byPeriod(
  tasks: StoreTask[],
  rowsOf: (list: StoreTask[]) => MonitorTaskItem[],
): RowsByPeriod {
  return Object.fromEntries(
    PERIODS.map((period) => [period, rowsOf(tasks.filter((task) => periodOf(task) === period))]),
  );
}

function partsOfDay(tasks: StoreTask[], { store }: LoggedInContext): MonitorTaskEntry {
  const hours = tasks.map((task) =>
    toZonedTime(store.org(task.store).timeZone, task.due).getHours(),
  );
  const counts = PARTS_OF_DAY.flatMap(([name, from, to]) => {
    const list = tasks.filter((_, index) => from <= hours[index] && hours[index] < to);
    return [
      [`countMyTaskTotal${name}`, list.length],
      [`countMyTaskDone${name}`, count(list, STATUS.completed)],
      [`countMyTaskExpired${name}`, count(list, STATUS.expired)],
    ];
  });
  return Object.fromEntries(counts);
}

function row(task: StoreTask, { store, session }: LoggedInContext): MonitorTaskItem {
  const storeTime = timeWriter(task, store, session.person);
  return {
    sopId: task.kind.id,
    sopName: task.name,
    workFlowID: workflowOf(task),
    workflowDisplayId: `W-${workflowOf(task)}`,
    nodeInsId: task.nodeId,
    nodeDetailId: task.nodeDetailId,
    assignedTime: storeTime(task.start),
    schStartTime: storeTime(task.start),
    schEndTime: storeTime(task.due),
  };
}

function instanceRow(task: StoreTask, context: LoggedInContext): MonitorTaskItem {
  const status = statusOf(task);
  const score = scoreOf([task]);
  return {
    ...row(task, context),
    assignedTo: nameOf(task.owner, context.store) || roleOf(task, context),
    newTaskStatusIdV20: status,
    statusLabel: STATUS_TEXTS[status],
    compliance: complianceOf(task),
    scorePercentage: score === null ? null : score / 100,
    percentExcellent: bandOf(task) === 'excellent',
    percentNeedsWork: bandOf(task) === 'needsWork',
  };
}

function workflowRow(tasks: StoreTask[], context: LoggedInContext): MonitorTaskItem {
  const next = tasks.find(({ state }) => state === 'open') ?? tasks[0];
  return { ...row(next, context), ...statusCounts(tasks), assignedTo: roleOf(next, context) };
}
