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
  /** Somebody must act now. */
  isUrgent?: boolean;
}

/** By the code of the state. */
const STATES: readonly TaskState[] = [
  { labelKey: 'additionalTranslation.Future', color: 'var(--grey)' },
  { labelKey: 'monitorTask.statusComplete', color: 'var(--green)' },
  { labelKey: 'additionalTranslation.Overdue', color: 'var(--red)', isUrgent: true },
  { labelKey: 'additionalTranslation.Open', color: 'var(--teal)' },
  { labelKey: 'additionalTranslation.Expired', color: 'var(--red)' },
  { labelKey: 'additionalTranslation.Ending', color: 'var(--orange)', isUrgent: true },
  { labelKey: 'additionalTranslation.Abandoned', color: 'var(--grey)' },
];

/** What the clipboard may open, by the codes that it gets in `desc2`. */
const OPENABLE = ['0', '1', '2', '7', '15'];
/** In place of such a code: the task is submitted, and the portal still works on its completion. */
export const PROCESSING = '99';
const IN_PROGRESS = /progress/i;

/** The first that matches holds: "pending" contains "ending". */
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

/** The code of the task's state, or null where the portal tells none. Older portals send only a text. */
export function itemStatusIdV20(task: Stated): number | null {
  const code = task.newTaskStatusIdV20;
  if (!isNullOrEmpty(code)) return Number(code) in STATES ? Number(code) : null;
  return statusCodeFromText(task.newTaskStatusV20 || task.newTaskStatusV15 || task.statusLabel);
}

export function taskState(task: Stated): TaskState | undefined {
  return STATES[itemStatusIdV20(task) ?? -1];
}

/** The key of the state's text, else the portal's own word for a state that the app does not know. */
export function itemStatusLabel(task: Stated): string {
  return taskState(task)?.labelKey ?? (task.newTaskStatusV20 || task.statusLabel || '');
}

/** Somebody has begun the task. Portals of each age say so in a field of their own. */
export function isInProgress(task: Stated): boolean {
  return (
    Number(task.newTaskStatusIdV15) === 2 ||
    IN_PROGRESS.test(task.newTaskStatusV15 ?? '') ||
    [2, 5].includes(Number(task.status)) ||
    IN_PROGRESS.test(task.statusLabel ?? '')
  );
}

/** Lists without such codes open everything. */
export function canOpenTask({ desc2 }: TaskListItem): boolean {
  return isNullOrEmpty(desc2) || OPENABLE.includes(String(desc2));
}
