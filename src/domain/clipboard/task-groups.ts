import type { Groups, Sow2Data } from '@app/domain/home/dashboard';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { itemsOf, NO_CONTAINER } from '@app/domain/tasks/task-lists';
import { Scope, taskInScopes } from './scopes';

/** The portal sends each list twice: for the whole store, and by dashboard container. */
export const LIST_FIELDS = {
  own: ['regularTaskArray', 'regularTasksSolutionArray'],
  team: ['regularTaskArrayTeam', 'regularTasksSolutionArrayTeam'],
  onDemand: ['toDoTasksArray', 'toDoTasksSolutionArray'],
} as const;

export type ListName = keyof typeof LIST_FIELDS;
export type ScheduledListName = Exclude<ListName, 'onDemand'>;

const GROUPS = ['1', '2', '3', '4', '5', '6', '7'];
const DAY_GROUPS = ['5', '6', '7'];

/** The tasks of all groups without repeats, since groups can overlap. */
export function joinedTasks(groups: Groups | null | undefined): TaskListItem[] {
  const isNumbered = GROUPS.some((key) => Array.isArray(groups?.[key]));
  return withoutRepeats(itemsOf(groups, isNumbered ? GROUPS : Object.keys(groups ?? {})));
}

/** Keeps all tasks without an id, since they can't be compared. */
export function withoutRepeats(tasks: readonly TaskListItem[]): TaskListItem[] {
  const seen = new Set<string>();
  return tasks.filter(({ id }) => {
    if (id === null || id === undefined) return true;
    const isNew = !seen.has(String(id));
    seen.add(String(id));
    return isNew;
  });
}

/** Keeps only the tasks of one day group. Any other number keeps all tasks. */
export function onlyDay(tasks: TaskListItem[], groups: Groups, taskSortId: number): TaskListItem[] {
  const key = String(taskSortId);
  if (!DAY_GROUPS.includes(key)) return tasks;
  const ids = new Set(itemsOf(groups, [key]).map(({ id }) => id));
  return tasks.filter(({ id }) => ids.has(id));
}

export function holdsTasks(groups: Groups | null | undefined): boolean {
  return Object.values(groups ?? {}).some((group) => group?.some(Boolean));
}

/** The container's groups where they hold a task, else the store's. */
export function groupsOf(
  data: Sow2Data,
  list: ScheduledListName,
  containerId = NO_CONTAINER,
): Groups {
  const [all, byContainer] = LIST_FIELDS[list];
  const container = containerId < 0 ? undefined : data[byContainer]?.[containerId];
  return (holdsTasks(container) ? container : data[all]) ?? {};
}

/** The classic board knows only the day groups, and shows an empty container as empty. */
export function classicGroupsOf(
  data: Sow2Data,
  list: ScheduledListName,
  containerId = NO_CONTAINER,
): Groups {
  const [all, byContainer] = LIST_FIELDS[list];
  const groups = (containerId < 0 ? undefined : data[byContainer]?.[containerId]) ?? data[all];
  return Object.fromEntries(DAY_GROUPS.map((key) => [key, groups?.[key] ?? []]));
}

/** The scheduled tasks under one tab of the home card. */
export function regularTasksForView(
  data: Sow2Data,
  view: Scope,
  containerId = NO_CONTAINER,
): TaskListItem[] {
  if (view === Scope.TEAM) return joinedTasks(groupsOf(data, 'team', containerId));
  const others = containerId < 0 ? Object.values(data.regularTasksSolutionArray ?? {}) : [];
  const groups = [groupsOf(data, 'own', containerId), ...others].find(holdsTasks);
  return joinedTasks(groups).filter((task) => taskInScopes(task, [view]));
}
