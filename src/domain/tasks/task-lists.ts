import type { Groups, Sow2Data } from '@app/domain/home/dashboard';
import type { TaskListItem } from './task-list-item';
import { itemStatusIdV20, TaskStatusIdV20 } from './task-status';

/** Stands for tasks of no container in particular. */
export const NO_CONTAINER = -1;

/** A fourth group is not for the list. */
const TO_DO_GROUPS = ['1', '2', '3'];
const REGULAR_GROUPS = ['1', '2', '3', '4'];

/** What is to be done when there is time: of one container, or of all. */
export function toDoTasks(data: Sow2Data, containerId = NO_CONTAINER): TaskListItem[] {
  const own = containerId === NO_CONTAINER ? undefined : data.toDoTasksSolutionArray?.[containerId];
  return itemsOf(own ?? data.toDoTasksArray, TO_DO_GROUPS);
}

export interface ClipboardCounts {
  overdue: number;
  ending: number;
  open: number;
}

/** The user's tasks with a fixed time that are still to be done: of one solution's container, or of the store. */
export function clipboardCounts(data: Sow2Data, solutionId = NO_CONTAINER): ClipboardCounts {
  const groups =
    solutionId === NO_CONTAINER
      ? data.regularTaskArray
      : data.regularTasksSolutionArray?.[solutionId];
  const codes = itemsOf(groups, REGULAR_GROUPS).map(itemStatusIdV20);
  const count = (status: number) => codes.filter((code) => code === status).length;
  return {
    overdue: count(TaskStatusIdV20.OVERDUE),
    ending: count(TaskStatusIdV20.ENDING),
    open: count(TaskStatusIdV20.OPEN),
  };
}

/** The items of these groups one after the other; portals fill gaps with nothing. */
export function itemsOf(
  groups: Groups | null | undefined,
  keys: readonly string[],
): TaskListItem[] {
  const items = keys.flatMap((key) => groups?.[key] ?? []);
  return items.filter(Boolean) as TaskListItem[];
}
