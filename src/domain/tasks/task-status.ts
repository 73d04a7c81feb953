import { isNullOrEmpty } from '@app/common/records';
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
  { labelKey: 'task.TaskPercentage.Complete', color: 'var(--green)' },
  { labelKey: 'additionalTranslation.Overdue', color: 'var(--red)', isUrgent: true },
  { labelKey: 'additionalTranslation.Open', color: 'var(--teal)' },
  { labelKey: 'additionalTranslation.Expired', color: 'var(--red)' },
  { labelKey: 'additionalTranslation.Ending', color: 'var(--orange)', isUrgent: true },
  { labelKey: 'additionalTranslation.Abandoned', color: 'var(--grey)' },
];

/** What the clipboard may open, by the codes that it gets in `desc2`. */
const OPENABLE = ['0', '1', '2', '7', '15'];
const IN_PROGRESS = /progress/i;

type Stated = Pick<
  TaskListItem,
  'newTaskStatusIdV20' | 'newTaskStatusIdV15' | 'newTaskStatusV15' | 'status' | 'statusLabel'
>;

/** The code of the task's state, or null where the portal tells none. */
export function itemStatusIdV20({ newTaskStatusIdV20: code }: Stated): number | null {
  return isNullOrEmpty(code) || !(Number(code) in STATES) ? null : Number(code);
}

export function taskState(task: Stated): TaskState | undefined {
  return STATES[itemStatusIdV20(task) ?? -1];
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
