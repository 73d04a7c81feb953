import { isNullOrEmpty, textOf } from '@app/common/records';
import type { TaskData } from '@app/domain/tasks/task-data';
import { itemStatusIdV20, TaskStatusIdV20 } from '@app/domain/tasks/task-status';
import type { MonitorTaskEntry, MonitorTaskItem } from './monitor-entry';

export type MyTaskFilter = 'all' | 'overdue' | 'open' | 'expired';

const FILTERS: Record<MyTaskFilter, { labelKey: string; codes?: (number | null)[] }> = {
  all: { labelKey: 'sollant.widgets.clipboard.tabAll' },
  overdue: { labelKey: 'additionalTranslation.Overdue', codes: [TaskStatusIdV20.OVERDUE] },
  open: {
    labelKey: 'additionalTranslation.Open',
    codes: [TaskStatusIdV20.OPEN, TaskStatusIdV20.ENDING],
  },
  expired: { labelKey: 'additionalTranslation.Expired', codes: [TaskStatusIdV20.EXPIRED] },
};

/** Today's rows, then the future and the past ones. */
export function flattenMyTasks({ myTasksDetailsMap: rows }: MonitorTaskEntry): MonitorTaskItem[] {
  return [rows?.[1], rows?.[2], rows?.[3]].flatMap((list) => list ?? []);
}

export function filterMyTasks(rows: MonitorTaskItem[], filter: MyTaskFilter): MonitorTaskItem[] {
  const { codes } = FILTERS[filter];
  return codes ? rows.filter((row) => codes.includes(itemStatusIdV20(row))) : rows;
}

export function buildMyTaskFilterChips(rows: MonitorTaskItem[]) {
  return (Object.keys(FILTERS) as MyTaskFilter[]).map((id) => ({
    id,
    labelKey: FILTERS[id].labelKey,
    count: filterMyTasks(rows, id).length,
  }));
}

/** A summary may come without rows, or with rows that lack their ids or their status. */
export function myTasksNeedDetails(entry: MonitorTaskEntry): boolean {
  const rows = flattenMyTasks(entry);
  return !rows.every(canOpenMonitorTask) || !rows.some(hasStatus);
}

/** A reply without rows changes nothing. */
export function mergeMyTasksDetails(
  entry: MonitorTaskEntry,
  reply: MonitorTaskEntry | undefined,
): MonitorTaskEntry {
  return reply?.myTasksDetailsMap ? { ...entry, ...reply } : entry;
}

export function canOpenMonitorTask({ nodeInsId }: MonitorTaskItem): boolean {
  return !!String(nodeInsId ?? '').trim();
}

/** Of a task that is no longer kept, the portal sends an empty shell. */
export function isViewableTaskData({ buttonView, rootQuestionLog }: TaskData): boolean {
  return !!(buttonView || rootQuestionLog);
}

export function monitorTaskDisplayId({ workflowDisplayId, sopId }: MonitorTaskItem): string {
  return workflowDisplayId?.trim() || String(sopId ?? '');
}

/** The ring of a row that has a score, in the colour of its band. */
export function scoreRing(row: MonitorTaskItem): { percent: number; color: string } | undefined {
  if (isNullOrEmpty(row.scorePercentage)) return undefined;
  const percent = Math.round(100 * row.scorePercentage);
  if (row.percentExcellent) return { percent, color: 'var(--green)' };
  return { percent, color: row.percentNeedsWork ? 'var(--orange)' : 'var(--red)' };
}

function hasStatus(row: MonitorTaskItem): boolean {
  const fields = [row.newTaskStatusIdV20, row.newTaskStatusIdV15, row.status];
  return [...fields, textOf(row.statusLabel).trim()].some((field) => !isNullOrEmpty(field));
}
