import { clipboardDueInIonRange } from '@app/common/dates/task-times';
import { getItemsByIds, isSameValue } from '@app/common/records';
import { searchTest } from '@app/common/search';
import type { Sow2Data } from '@app/domain/home/dashboard';
import type { Choice } from '@app/domain/session/choice';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { itemStatusIdV20, TaskStatusIdV20 } from '@app/domain/tasks/task-status';
import { Scope, taskInScopes } from './scopes';

const { COMPLETE, OVERDUE, OPEN, ENDING } = TaskStatusIdV20;

/** The filter of both clipboards. An empty list and the number 0 stand for all. */
export interface ClipboardFilterConditions {
  /** One or more scopes; the classic board always has exactly one. */
  viewTypeIds: Scope[];
  statusId: number[];
  questionTypeId: Choice['value'];
  employeeIds: Choice['value'][];
  orgTypeIds: Choice['value'][];
  /** The first and the last due day, as control texts. */
  startEndDates: string[];
  /** The portal's day group; it chooses the tasks that are filtered. */
  taskSortId: number;
}

/** What the ids of a filter stand for. */
export type FilterLists = Pick<Sow2Data, 'employeeList' | 'orgTypeList' | 'questionListTypes'>;

export const NO_FILTER: Readonly<ClipboardFilterConditions> = {
  viewTypeIds: [],
  statusId: [],
  questionTypeId: 0,
  employeeIds: [],
  orgTypeIds: [],
  startEndDates: [],
  taskSortId: 0,
};

export const TODAY_GROUP = 6;
/** The statuses for each code of an opener. "Open" includes overdue tasks and those due soon. */
const SHORTCUTS: Partial<Record<number, number[]>> = {
  [COMPLETE]: [COMPLETE],
  [OVERDUE]: [OVERDUE],
  [OPEN]: [OVERDUE, ENDING, OPEN],
  [ENDING]: [ENDING],
};

/** What an opener's code presets, on portals that tie the clipboard to its dashboard container. */
export function shortcutFilter(code: number | undefined): Partial<ClipboardFilterConditions> {
  if (code === 0) return {};
  const statusId = SHORTCUTS[code ?? 0];
  // The count that the user tapped includes tasks left from yesterday, so there is no limit to today.
  return statusId ? { statusId, viewTypeIds: [Scope.MINE] } : { taskSortId: TODAY_GROUP };
}

/** The one filter chain, for the lists and for every count beside a choice. */
export function filterTasks(
  tasks: readonly TaskListItem[],
  filter: Partial<ClipboardFilterConditions>,
  { employeeList, orgTypeList }: FilterLists = {},
): TaskListItem[] {
  const { questionTypeId, statusId, viewTypeIds, employeeIds, orgTypeIds, startEndDates } = {
    ...NO_FILTER,
    ...filter,
  };
  const [from, to] = startEndDates;
  // A card names its people and departments only in its assignee text.
  const people = getItemsByIds(employeeList, employeeIds);
  const departments = getItemsByIds(orgTypeList, orgTypeIds);
  const isOneOf = (chosen: readonly Choice[], { assignTo }: TaskListItem) =>
    !chosen.length || chosen.some(({ label }) => assignTo?.includes(label));
  return tasks.filter(
    (task) =>
      (isSameValue(questionTypeId, 0) || isSameValue(task.desc12, questionTypeId)) &&
      (!statusId.length || statusId.includes(itemStatusIdV20(task) ?? NaN)) &&
      taskInScopes(task, viewTypeIds) &&
      isOneOf(people, task) &&
      isOneOf(departments, task) &&
      (!(from || to) || clipboardDueInIonRange(task.desc, task.sortDate, from, to)),
  );
}

export function searchTasks(
  tasks: readonly TaskListItem[],
  typed: string,
  fields: readonly ('name' | 'assignTo')[] = ['name', 'assignTo'],
): TaskListItem[] {
  const isFound = searchTest(typed);
  return tasks.filter((task) => isFound(...fields.map((name) => task[name])));
}
