import {
  isSameClipboardClientDay,
  type Moment,
  parseTaskDisplayMoment,
} from '@app/common/dates/task-times';
import { textOf } from '@app/common/records';
import { text } from '@app/common/text';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { itemStatusIdV20, taskState, TaskStatusIdV20 } from '@app/domain/tasks/task-status';
import { shownTime, taskDueMoment, taskStartMoment } from '@app/domain/tasks/task-times';

const { FUTURE, COMPLETE, OVERDUE, OPEN, ENDING } = TaskStatusIdV20;
const HOUR = 60;

/** The line under a task's name. A state has a color. */
export interface TaskSubtitle {
  text: string;
  color?: string;
}

/** 45m, 1h, 2h 15m. */
export function formatMinutesShort(total: number): string {
  if (total < HOUR) return `${total}m`;
  const hours = Math.floor(total / HOUR);
  const minutes = total % HOUR;
  return minutes ? `${hours}h ${minutes}m` : `${hours}h`;
}

/** The time between two moments in whole minutes, at least one. */
export function timeBetween(from: Moment, to: Moment): string {
  return formatMinutesShort(Math.max(1, to.diff(from, 'minutes')));
}

/** The time, after its day unless that is today. */
export function timeLabel(moment: Moment | null): string {
  const shown = shownTime(moment);
  return shown ? `${shown.day} ${shown.time}`.trim() : '';
}

/** How long the work takes, where the portal says so. */
export function durationLine({ actorDuration }: TaskListItem): string {
  const minutes = Math.round(Number(actorDuration));
  return minutes > 0 ? text('clipboard.takes', { time: formatMinutesShort(minutes) }) : '';
}

export function startLine(task: TaskListItem): string {
  return labelled('task.taskList.Start', timeLabel(taskStartMoment(task)));
}

/**
 * The start of a future task. For others the time until or since the due time if that is today or overdue, else the due
 * time itself.
 */
export function dueLine(task: TaskListItem, now: Moment, due = taskDueMoment(task)): string {
  const status = itemStatusIdV20(task);
  const start = status === FUTURE && startLine(task);
  if (start) return start;
  if (!due) return labelled('task.taskList.Due', task.desc ?? '');
  const isNear = status === OVERDUE || isSameClipboardClientDay(due, now);
  if (status === COMPLETE || !isNear) return labelled('task.taskList.Due', timeLabel(due));
  const time = formatMinutesShort(Math.max(1, Math.abs(nearestMinutes(now, due))));
  const isPast = status === OVERDUE || due.isBefore(now);
  return text(isPast ? 'clipboard.dueAgo' : 'clipboard.dueIn', { time });
}

export function lastModifiedLine(task: TaskListItem, now: Moment): string {
  const name = textOf(task.lastModifiedBy).trim();
  if (!name) return '';
  const line = `${text('sollant.clipboard30.lastModifiedPrefix')} ${name}`;
  const modified = task.lastModifiedDate ? parseTaskDisplayMoment(task.lastModifiedDate) : null;
  if (!modified?.isValid()) return line;
  const minutes = Math.max(1, nearestMinutes(modified, now));
  const time = minutes < HOUR ? `${minutes} min` : formatMinutesShort(minutes);
  return `${line} · ${text('sollant.clipboard30.ago', { time })}`;
}

/** The one line of a task on the small home card. */
export function compactTaskSubtitle(task: TaskListItem, now: Moment): TaskSubtitle | null {
  const status = itemStatusIdV20(task);
  const due = taskDueMoment(task);
  if (due && status === ENDING && now.isBefore(due)) {
    const time = timeBetween(now, due);
    return {
      text: `${text('sollant.widgets.clipboard.endingIn')} ${time}`,
      color: colorOf(ENDING),
    };
  }
  if (due && now.isAfter(due) && status !== FUTURE && status !== COMPLETE) {
    const time = timeBetween(due, now);
    const color = colorOf(OVERDUE);
    return { text: `${text('sollant.widgets.clipboard.overdueBy')} ${time}`, color };
  }
  const line = labelled('task.taskList.Due', timeLabel(due) || (task.desc ?? ''));
  return line ? { text: line } : null;
}

/** The first tasks for a card with little room: those to be done now come first. */
export function mostPressing(tasks: readonly TaskListItem[], count: number): TaskListItem[] {
  const isDue = (task: TaskListItem) =>
    [OVERDUE, ENDING, OPEN].some((status) => status === itemStatusIdV20(task));
  return [...tasks.filter(isDue), ...tasks.filter((task) => !isDue(task))].slice(0, count);
}

export function colorOf(status: number): string | undefined {
  return taskState({ newTaskStatusIdV20: status })?.color;
}

function nearestMinutes(from: Moment, to: Moment): number {
  return Math.round(to.diff(from, 'minutes', true));
}

function labelled(key: string, value: string): string {
  return value && `${text(key)}: ${value}`;
}
