/*
 * Turns a report of the task list into the short texts and colors that show its state.
 * `reportStatus` gives the plain status; `reportStatusPill` keeps its color but prefers the
 * wording of `timedStatus`, which needs a matching status code and a usable date. The caller
 * passes in `now`, against which the times are measured.
 */
import type { Moment } from '@app/common/dates/task-times';
import { textOf } from '@app/common/records';
import { text } from '@app/common/text';
import {
  colorOf,
  type TaskSubtitle,
  timeBetween,
  timeLabel,
} from '@app/domain/clipboard/task-lines';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import {
  isInProgress,
  itemStatusIdV20,
  taskState,
  TaskStatusIdV20,
} from '@app/domain/tasks/task-status';
import { taskDueMoment, taskStartMoment } from '@app/domain/tasks/task-times';

const { FUTURE, OVERDUE, OPEN, EXPIRED, ENDING } = TaskStatusIdV20;

/** For reports without a status code: the first that their own text contains. */
const STATUS_WORDS = [
  ['ending soon', ENDING],
  ['open', OPEN],
  ['future', FUTURE],
  ['overdue', OVERDUE],
] as const;

/** The status of a report in one word: by its code, else as the portal wrote it. */
export function reportStatus(report: TaskListItem): TaskSubtitle | null {
  const state = taskState(report);
  if (state) return { text: text(state.labelKey, { count: 1 }), color: state.color };
  const told = textOf(report.desc7).trim();
  // The order of the list decides, not the order in the text: "Open, ending soon" becomes ENDING.
  // Text without a known word is still shown, with -1 passed on for its color.
  const [, status] = STATUS_WORDS.find(([word]) => told.toLowerCase().includes(word)) ?? [];
  return told ? { text: told, color: colorOf(status ?? -1) } : null;
}

/** The status with the time since or until its start, end or due date. */
export function reportStatusPill(report: TaskListItem, now: Moment): TaskSubtitle | null {
  const status = reportStatus(report);
  return status && { ...status, text: timedStatus(report, now) ?? status.text };
}

export function isReportInProgress(report: TaskListItem): boolean {
  return isInProgress(report) || /in[ _]progress/i.test(report.desc7 ?? '');
}

export function reportTimeRange(report: TaskListItem): string {
  const ends = [taskStartMoment(report), taskDueMoment(report)];
  // Empty labels go before the join, so a single known end stands without a dash.
  return ends.map(timeLabel).filter(Boolean).join(' - ');
}

function timedStatus(report: TaskListItem, now: Moment): string | undefined {
  const status = itemStatusIdV20(report);
  const start = taskStartMoment(report);
  const due = taskDueMoment(report);
  const line = (key: string, from: Moment, to: Moment) => `${text(key)} ${timeBetween(from, to)}`;
  if (status === OPEN && start) return line('task.report.openFor', start, now);
  if (status === ENDING && due?.isAfter(now))
    return line('sollant.widgets.clipboard.endingIn', now, due);
  // Also leaves when there is no due date or it equals `now`. An OVERDUE report that is not yet
  // past its due date therefore gets no time, and the pill falls back to the plain status.
  if (!due?.isBefore(now)) return undefined;
  if (status === OVERDUE) return line('sollant.widgets.clipboard.overdueBy', due, now);
  return status === EXPIRED ? line('task.report.expiredBy', due, now) : undefined;
}
