import { isSameClipboardClientDay, type Moment } from '@app/common/dates/task-times';
import { isNullOrEmpty, isSameValue, textOf } from '@app/common/records';
import { text } from '@app/common/text';
import { BaseQuestionType, isCompleted, type TaskData } from '@app/domain/tasks/task-data';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { itemStatusIdV20, taskState, TaskStatusIdV20 } from '@app/domain/tasks/task-status';
import { shownTime, taskDueMoment } from '@app/domain/tasks/task-times';

const SHORT_DESCRIPTION = 150;
const CLAIM_DESCRIPTION = 100;

/** The portal's units with their short forms. Each plural comes before its singular, so that it is replaced first. */
const SHORT_UNITS: readonly (readonly [string, string])[] = [
  ['Days', 'd'],
  ['Day', 'd'],
  ['Hours', 'hr'],
  ['Hour', 'h'],
  ['Mins', 'm'],
  ['Min', 'm'],
];

/** Status labels of the task screen that differ from those of the lists. */
const STATUS_LABELS: Partial<Record<number, string>> = {
  [TaskStatusIdV20.COMPLETE]: 'additionalTranslation.Completed',
  [TaskStatusIdV20.ENDING]: 'additionalTranslation.Endingsoon',
};

/** The card of the task's header: the card that the task was opened from, updated with the task's own values. */
export function taskHeaderItem(task: TaskData, card: TaskListItem = {}): TaskListItem {
  const code = firstPresent(
    task.newTaskStatusIdV20,
    task.taskStatusIdV20,
    task.newStatusId,
    card.newTaskStatusIdV20,
  );
  const told = firstPresent(
    task.newTaskStatusV15,
    task.taskStatusV15,
    task.statusLabel,
    card.newTaskStatusV15,
  );
  const whenOpen = isSameValue(code, TaskStatusIdV20.OPEN)
    ? (task.taskStatusMap?.['inProgress'] ?? text('task.taskQuestionList.inProgress'))
    : '';
  return {
    ...card,
    newTaskStatusIdV20: code,
    newTaskStatusV15: String(told ?? '').trim() || whenOpen.trim(),
    desc: firstPresent(
      task.desc5,
      task.schEndTime,
      task.dueTimeStr,
      task.endTimeStr,
      task.endTime,
      card.desc,
    ),
    sortDate: firstPresent(task.endDateForSort, task.dueDateForSort, card.sortDate),
  };
}

export function taskIdLabel(task: TaskData): string | number | null {
  const labels = [
    task.workflowDisplayId,
    task.currentWorkflowDisplayId,
    task.nodeWorkflowDisplayId,
    task.newWorkflowDisplayId,
    task.triggeredWorkflowDisplayId,
  ];
  return labels.find((label) => String(label ?? '').trim()) ?? task.nodeId ?? null;
}

export function getStatusLabel(item: TaskListItem): string {
  const key = STATUS_LABELS[itemStatusIdV20(item) ?? -1] ?? taskState(item)?.labelKey;
  return key ? text(key, { count: 1 }) : '';
}

/**
 * The status text. For an open task, the portal's own text, such as "In Progress", is more precise than the status
 * code.
 */
export function s30TaskDetailsStatus(item: TaskListItem): string {
  const told = item.newTaskStatusV15 ?? '';
  const isOpen = itemStatusIdV20(item) === TaskStatusIdV20.OPEN;
  const tellsMore = isOpen && !/^open$/i.test(told);
  return (tellsMore && told) || getStatusLabel(item) || told;
}

/** The due time: if it is today, the time until or since then, else the date and time. */
export function s30TaskDetailsDueValue(item: TaskListItem, now: Moment): string {
  const due = taskDueMoment(item);
  if (due && isSameClipboardClientDay(due, now)) {
    return s30FormatRelativeDuration(Math.max(1, Math.abs(due.diff(now, 'minutes'))));
  }
  const shown = shownTime(due);
  return shown ? `${shown.day} ${shown.time}`.trim() : (item.desc ?? '');
}

function s30FormatRelativeDuration(total: number): string {
  const hours = Math.floor(total / 60);
  const minutes = total % 60;
  return hours
    ? text('sollant.widget.startsInDuration', { hours, minutes })
    : text('sollant.widget.startsInMinutesOnly', { minutes });
}

export function s30TaskDetailsAssigned({ assignedTo, assignEmployee }: TaskData): string {
  const [position, person] = [assignedTo, assignEmployee].map((name) => textOf(name).trim());
  if (!position) return text('sollant.clipboard30.unassigned');
  return person ? `${position} / ${person}` : position;
}

export function s30TaskDetailsEstimated({ actorDuration }: TaskData): string {
  const minutes = Math.round(Number(actorDuration));
  return minutes > 0 ? s30FormatRelativeDuration(minutes) : '';
}

/** "2 Hours 30 Mins" becomes "2 hr 30 m". */
export function shortDuration(duration: string): string {
  return SHORT_UNITS.reduce((short, [unit, sign]) => short.replace(unit, sign), duration);
}

export function getShortDescription(description: string, longest = SHORT_DESCRIPTION): string {
  return description.length > longest ? `${description.slice(0, longest)}...` : description;
}

export function showsResult(task: TaskData): boolean {
  return (
    isCompleted(task) && !isSameValue(task.baseQuestionTypeId, BaseQuestionType.WITHOUT_TOTAL_SCORE)
  );
}

/** The paragraphs of the confirmation for claiming a task. */
export function claimLines(recipient: string | null | undefined, description: string): string[] {
  const shortened = getShortDescription(description, CLAIM_DESCRIPTION);
  return [
    textOf(recipient).trim()
      ? `${text('task.taskQuestionList.target.recipient')} ${recipient}`
      : '',
    description.trim() ? `${text('task.taskQuestionList.task.description')} ${shortened}` : '',
    text('task.taskQuestionList.doyouwantclaim'),
  ].filter((line) => line);
}

function firstPresent<T>(...values: T[]): T | undefined {
  return values.find((value) => !isNullOrEmpty(value));
}
