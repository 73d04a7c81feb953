/*
 * Lists the reports for the dashboard and for the task list of reports. Both turn scheduled tasks
 * into cards with `cardOf` and add the unscheduled reports, which have no dates. The status is not
 * stored but worked out by `statusOf` from the current time, so it can change between two calls
 * without any change to the task. The dashboard leaves out completed tasks, while the task list
 * keeps them.
 */
import type { Sow2Data } from '@app/domain/home/dashboard';
import type { ReportTaskItem, ReportTaskListData } from '@app/domain/reports/report';
import { paging } from '@app/common/records';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { dateTimeText, DAY_MS, HOUR_MS, toZonedTime } from '../../dates';
import type { LoggedInContext } from '../../operations';
import { STATUS, STATUS_TEXTS } from '../tasks/replies';
import { type ReportTask, reportTasks, UNSCHEDULED } from './records';

const PAGE_SIZE = 8;

/** The older status codes, which reports have beside those of tasks. */
const STATUS_IDS: Record<number, string> = {
  [STATUS.future]: '0',
  [STATUS.open]: '2',
  [STATUS.completed]: '3',
  [STATUS.overdue]: '7',
  [STATUS.ending]: '15',
};

/** The reports in the dashboard's second data set. */
export function reportLists(context: LoggedInContext) {
  const open = context.store.records(reportTasks).filter(({ state }) => state !== 'completed');
  const dueWithin = (from: number, to: number) =>
    open
      .filter(({ due }) => {
        // Overdue tasks give negative days and fall into the first group, which is open downwards.
        // The lower bound is included and the upper one is not, so a task lands in exactly one
        // group: one due in 50 hours is at about 2.08 days, in group 2.
        const days = (due.getTime() - Date.now()) / DAY_MS;
        return from <= days && days < to;
      })
      .sort((a, b) => a.due.getTime() - b.due.getTime())
      .map((task) => cardOf(task, context));
  return {
    reportTasksArray: { 1: dueWithin(-Infinity, 1), 2: dueWithin(1, 7), 3: dueWithin(7, Infinity) },
    reportStaticArray: {
      1: UNSCHEDULED.map(({ id, name, kind }): TaskListItem => ({ id, name, desc2: kind })),
    },
  } satisfies Sow2Data;
}

export function getReportsTaskList(_: unknown, context: LoggedInContext): ReportTaskListData {
  const scheduled = context.store.records(reportTasks).map((task): ReportTaskItem => {
    const { id, name: taskName, nodeType } = task;
    // The numbered fields of a card get their meaning here: `desc2` holds the older status code,
    // `desc4` the start and `desc` the due time.
    const { desc2: taskStatus, desc4: start, desc: due } = cardOf(task, context);
    return { id, taskid: id, taskName, nodeType, taskStatus, start, due };
  });
  const unscheduled = UNSCHEDULED.map(({ id, name, kind }): ReportTaskItem => ({
    taskid: id,
    taskName: name,
    taskStatus: kind,
    nodeType: '',
  }));
  // Unscheduled reports follow the scheduled ones, so seven tasks and four unscheduled reports
  // fill one page of 8 and one of 3.
  const pageDateList = paging([...scheduled, ...unscheduled], PAGE_SIZE);
  const pageNumList = pageDateList.map((_, index) => index + 1);
  return { message: '', pageNumList, pageDateList, showStart: true, showDue: true };
}

function cardOf(task: ReportTask, { session }: LoggedInContext): TaskListItem {
  // Texts show the time zone of the organization in focus, while the sort fields keep plain
  // milliseconds and do not depend on zone or format.
  const storeTime = (date: Date) =>
    dateTimeText(toZonedTime(session.focus.org.timeZone, date), session.person);
  const status = statusOf(task);
  return {
    id: task.id,
    name: task.name,
    desc: storeTime(task.due),
    sortDate: task.due.getTime(),
    desc4: storeTime(task.start),
    startDateForSort: task.start.getTime(),
    desc2: STATUS_IDS[status],
    desc3: task.nodeType,
    desc7: STATUS_TEXTS[status],
    newTaskStatusIdV20: status,
    newTaskStatusIdV15: task.state === 'claimed' ? 2 : 1,
  };
}

/**
 * The order of the checks matters: completion outranks the dates, and overdue must come before
 * ending, because a negative remainder is also less than an hour. A task due in 45 minutes is
 * ending.
 */
function statusOf({ state, start, due }: ReportTask): number {
  const left = due.getTime() - Date.now();
  if (state === 'completed') return STATUS.completed;
  if (start.getTime() > Date.now()) return STATUS.future;
  if (left < 0) return STATUS.overdue;
  return left < HOUR_MS ? STATUS.ending : STATUS.open;
}
