import { isNullOrEmpty, textOf } from '@app/common/records';
import type { TaskListItem } from './task-list-item';

/** The states of a task on a list. The portal sends them as numbers or as text. */
export const TaskStatusIdV20 = {
  FUTURE: 0,
  COMPLETE: 1,
  OVERDUE: 2,
  OPEN: 3,
  EXPIRED: 4,
  ENDING: 5,
  ABANDONED: 6,
} as const;

interface TaskState {
  labelKey: string;
  color: string;
  /** Whether the status needs attention now. */
  isUrgent?: boolean;
}

/** The display of each status, in the order of the codes. */
const STATES: readonly TaskState[] = [
  { labelKey: 'additionalTranslation.Future', color: 'var(--grey)' },
  { labelKey: 'monitorTask.statusComplete', color: 'var(--green)' },
  { labelKey: 'additionalTranslation.Overdue', color: 'var(--red)', isUrgent: true },
  { labelKey: 'additionalTranslation.Open', color: 'var(--teal)' },
  { labelKey: 'additionalTranslation.Expired', color: 'var(--red)' },
  { labelKey: 'additionalTranslation.Ending', color: 'var(--orange)', isUrgent: true },
  { labelKey: 'additionalTranslation.Abandoned', color: 'var(--grey)' },
];

/** The values of `desc2` with which the clipboard can open a task. */
const OPENABLE = ['0', '1', '2', '7', '15'];
/** Replaces that value while the portal is still processing a submitted task. */
export const PROCESSING = '99';
const IN_PROGRESS = /progress/i;

/** The first match counts, since "pending" also contains "ending". */
const STATUS_TEXTS: readonly (readonly [RegExp, number])[] = [
  [/^completed?$/, TaskStatusIdV20.COMPLETE],
  [/^overdue$/, TaskStatusIdV20.OVERDUE],
  [/^(open|inprogress|pending)$|in progress/, TaskStatusIdV20.OPEN],
  [/^expired$/, TaskStatusIdV20.EXPIRED],
  [/^(future|not ?started)$/, TaskStatusIdV20.FUTURE],
  [/abandon/, TaskStatusIdV20.ABANDONED],
  [/ending/, TaskStatusIdV20.ENDING],
];

export type Stated = Pick<
  TaskListItem,
  | 'newTaskStatusIdV20'
  | 'newTaskStatusV20'
  | 'newTaskStatusIdV15'
  | 'newTaskStatusV15'
  | 'status'
  | 'statusLabel'
>;

export function statusCodeFromText(text: string | null | undefined): number | null {
  const wanted = textOf(text).trim().toLowerCase();
  return STATUS_TEXTS.find(([pattern]) => pattern.test(wanted))?.[1] ?? null;
}

/** The status code of a task, or null if it is unknown. Older portals send only a text. */
export function itemStatusIdV20(task: Stated): number | null {
  const code = task.newTaskStatusIdV20;
  if (!isNullOrEmpty(code)) return Number(code) in STATES ? Number(code) : null;
  return statusCodeFromText(task.newTaskStatusV20 || task.newTaskStatusV15 || task.statusLabel);
}

export function taskState(task: Stated): TaskState | undefined {
  return STATES[itemStatusIdV20(task) ?? -1];
}

/** The key of the status text, or the portal's own text for an unknown status. */
export function itemStatusLabel(task: Stated): string {
  return taskState(task)?.labelKey ?? (task.newTaskStatusV20 || task.statusLabel || '');
}

/** Whether somebody has started the task. The field for this depends on the portal's version. */
export function isInProgress(task: Stated): boolean {
  return (
    Number(task.newTaskStatusIdV15) === 2 ||
    IN_PROGRESS.test(task.newTaskStatusV15 ?? '') ||
    [2, 5].includes(Number(task.status)) ||
    IN_PROGRESS.test(task.statusLabel ?? '')
  );
}

/** Whether the task can be opened. In lists without these codes, all tasks can. */
export function canOpenTask({ desc2 }: TaskListItem): boolean {
  return isNullOrEmpty(desc2) || OPENABLE.includes(String(desc2));
}
