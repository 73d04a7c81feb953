import type { Period, StatusCounts, TodayCounts } from '@app/domain/monitor/monitor-entry';
import type { OneTaskDetailRequest } from '@app/domain/monitor/monitored-task';
import { DAY_MS } from '../../dates';
import type { LoggedInContext } from '../../operations';
import type { Org, Store } from '../../store';
import { type StoreTask, tasksInReach } from '../tasks/records';
import { STATUS, statusOf } from '../tasks/replies';

/* Every figure of the monitor is counted from the tasks that the associates perform. */

export const TODAY = '1';
const EXCELLENT = 90;
const NEEDS_WORK = 60;

/** Tasks with a fixed time; an audit is one task. */
export function monitoredTasks(context: LoggedInContext): StoreTask[] {
  return tasksInReach(context).filter(
    ({ onDemand, auditItems, nodeDetailId }) =>
      !onDemand && (!auditItems || auditItems[0].id === nodeDetailId),
  );
}

/** Today is the half day before and after now, so that the sample looks the same at any hour. */
export function periodOf(task: StoreTask): Period {
  if (task.start.getTime() > Date.now() + DAY_MS / 2) return '2';
  const isOld = task.due.getTime() < Date.now() - DAY_MS / 2;
  return isOld && statusOf(task) !== STATUS.overdue ? '3' : TODAY;
}

/** One run of a kind of task through the stores. */
export function workflowOf(task: StoreTask): number {
  return task.kind.id * 10 + Number(periodOf(task));
}

/** The organization for which a request about one task asks, and the instances of the task in its stores. */
export function instancesOf(request: OneTaskDetailRequest, context: LoggedInContext) {
  const { store, session } = context;
  const id = Number(request.selectedParentOrgIdOfSelectedTask);
  const org = store.company.orgs.find((one) => one.id === id) ?? session.focus.org;
  const all = monitoredTasks(context).filter(
    (task) => workflowOf(task) === Number(request.selectedWorkFlowID),
  );
  return { org, tasks: within(org, all, store) };
}

export function within(org: Org, tasks: StoreTask[], store: Store): StoreTask[] {
  const ids = store.storesOf(org).map(({ id }) => id);
  return tasks.filter((task) => ids.includes(task.store));
}

export function groupBy<Key>(
  tasks: StoreTask[],
  keyOf: (task: StoreTask) => Key,
): [Key, StoreTask[]][] {
  const keys = new Set(tasks.map(keyOf));
  return [...keys].map((key) => [key, tasks.filter((task) => keyOf(task) === key)]);
}

export function count(tasks: StoreTask[], ...statuses: number[]): number {
  return tasks.filter((task) => statuses.includes(statusOf(task))).length;
}

/** Undefined while the task can still be done. An expired task is not compliant. */
export function complianceOf(task: StoreTask): boolean | undefined {
  if (task.state === 'completed') return task.task.rootQuestionLog?.compliance ?? true;
  return statusOf(task) === STATUS.expired ? false : undefined;
}

/** The mean score of the completed tasks, in percent. */
export function scoreOf(tasks: StoreTask[]): number | null {
  const done = tasks.filter(({ state }) => state === 'completed');
  const sum = done.reduce((all, { task }) => all + (task.rootQuestionLog?.scorePercentage ?? 1), 0);
  return done.length ? Math.round((100 * sum) / done.length) : null;
}

export function bandOf(task: StoreTask): 'excellent' | 'needsWork' | 'unacceptable' | undefined {
  const score = scoreOf([task]);
  if (score === null) return undefined;
  if (score >= EXCELLENT) return 'excellent';
  return score >= NEEDS_WORK ? 'needsWork' : 'unacceptable';
}

export function statusCounts(tasks: StoreTask[]): StatusCounts {
  return {
    countOverdue: count(tasks, STATUS.overdue),
    countOpen: count(tasks, STATUS.open, STATUS.ending),
    countExpired: count(tasks, STATUS.expired),
    countCompleted: count(tasks, STATUS.completed),
    countFuture: count(tasks, STATUS.future),
    countAbandoned: count(tasks, STATUS.abandoned),
    countNonCompliant: tasks.filter((task) => complianceOf(task) === false).length,
    countCompliant: tasks.filter(complianceOf).length,
  };
}

export function todayCounts(tasks: StoreTask[]): TodayCounts {
  const counts = Object.entries(statusCounts(tasks)).map(([name, value]) => [
    `${name}Today`,
    value,
  ]);
  return { ...Object.fromEntries(counts), countTotalToday: tasks.length };
}
