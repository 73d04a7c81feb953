import type { Groups, Sow2Data } from '@app/domain/home/dashboard';
import type { TaskListItem } from './task-list-item';
import { itemStatusIdV20, TaskStatusIdV20 } from './task-status';

/** The id for tasks that belong to no particular container. */
export const NO_CONTAINER = -1;

/** The groups to list. The portal also sends a fourth one, which is not shown. */
const TO_DO_GROUPS = ['1', '2', '3'];
const REGULAR_GROUPS = ['1', '2', '3', '4'];

/** The on-demand tasks of one container, or of all. */
export function toDoTasks(data: Sow2Data, containerId = NO_CONTAINER): TaskListItem[] {
  const own = containerId === NO_CONTAINER ? undefined : data.toDoTasksSolutionArray?.[containerId];
  return itemsOf(own ?? data.toDoTasksArray, TO_DO_GROUPS);
}

export interface ClipboardCounts {
  overdue: number;
  ending: number;
  open: number;
}

/** The numbers of the user's open scheduled tasks, for one solution's container or for the store. */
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

/** The items of these groups in order. Portals can send null for a missing item. */
export function itemsOf(
  groups: Groups | null | undefined,
  keys: readonly string[],
): TaskListItem[] {
  const items = keys.flatMap((key) => groups?.[key] ?? []);
  return items.filter(Boolean) as TaskListItem[];
}
