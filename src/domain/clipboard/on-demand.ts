import { textOf } from '@app/common/records';
import { text } from '@app/common/text';
import type { Landing, Sow2Data } from '@app/domain/home/dashboard';
import { sectionsOf } from '@app/domain/home/dashboard-requests';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { joinedTasks, withoutRepeats } from './task-groups';

const ALL_ON_DEMAND = 'all';

export interface OnDemandTab {
  /** `ALL_ON_DEMAND`, or the id of a task type or of a solution's container. */
  id: string;
  label: string;
  tasks: TaskListItem[];
  solutionId?: number;
}

/** Whether the on-demand lists have been loaded, even if they are empty. */
export function hasOnDemandData({ toDoTasksArray, toDoTasksSolutionArray }: Sow2Data): boolean {
  return !!(toDoTasksArray ?? toDoTasksSolutionArray);
}

/** All tasks, then those of each type; by solution where the portal sends no plain list. None without tasks. */
export function buildOnDemandTabs(
  data: Sow2Data,
  landing: Landing | null | undefined,
): OnDemandTab[] {
  const plain = joinedTasks(data.toDoTasksArray);
  const tabs = plain.length ? typeTabs(plain, data) : solutionTabs(data, landing);
  const tasks = plain.length ? plain : withoutRepeats(tabs.flatMap((tab) => tab.tasks));
  if (!tasks.length) return [];
  return [{ id: ALL_ON_DEMAND, label: text('sollant.widgets.clipboard.tabAll'), tasks }, ...tabs];
}

/** The chosen tab, or the first one if a reload has removed it. */
export function activeOnDemandTab(tabs: readonly OnDemandTab[], id: string) {
  return tabs.find((tab) => tab.id === id) ?? tabs.at(0);
}

function typeTabs(tasks: readonly TaskListItem[], { questionListTypes }: Sow2Data): OnDemandTab[] {
  const names = new Map(questionListTypes?.map(({ value, label }) => [Number(value), label]));
  const types = new Set(tasks.map(({ desc12 }) => Number(desc12)).filter((id) => id > 0));
  return [...types]
    .map((id) => ({
      id: String(id),
      label: textOf(names.get(id)).trim() || text('clipboard.typeNumber', { id }),
      tasks: tasks.filter(({ desc12 }) => Number(desc12) === id),
    }))
    .sort((a, b) => b.tasks.length - a.tasks.length || Number(a.id) - Number(b.id));
}

/** In the order of the landing; solutions that it does not name come last. */
function solutionTabs(data: Sow2Data, landing: Landing | null | undefined): OnDemandTab[] {
  const lists = data.toDoTasksSolutionArray ?? {};
  const labels = new Map<number, string>();
  for (const { xhtml, containerId, solutionName, name } of sectionsOf(landing).flat()) {
    if (xhtml !== 'MyTaskToDoSolution') continue;
    const label = textOf(solutionName).trim() || textOf(name).trim() || text('clipboard.solution');
    labels.set(Number(containerId ?? NaN), label);
  }
  for (const id of Object.keys(lists).map(Number).filter(Number.isFinite)) {
    if (!labels.has(id)) labels.set(id, `${text('clipboard.solution')} ${id}`);
  }
  return [...labels]
    .map(([id, label]) => ({
      id: String(id),
      label,
      tasks: joinedTasks(lists[id]),
      solutionId: id,
    }))
    .filter(({ tasks }) => tasks.length);
}
