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

/** Whether the rows have to be loaded: a summary may come without them, or with rows that lack ids or statuses. */
export function myTasksNeedDetails(entry: MonitorTaskEntry): boolean {
  const rows = flattenMyTasks(entry);
  return !rows.every(canOpenMonitorTask) || !rows.some(hasStatus);
}

/** Merges a reply with rows into the entry. A reply without rows is ignored. */
export function mergeMyTasksDetails(
  entry: MonitorTaskEntry,
  reply: MonitorTaskEntry | undefined,
): MonitorTaskEntry {
  return reply?.myTasksDetailsMap ? { ...entry, ...reply } : entry;
}

export function canOpenMonitorTask({ nodeInsId }: MonitorTaskItem): boolean {
  return !!String(nodeInsId ?? '').trim();
}

/** Whether the portal still has the task. For a deleted one it sends a record without contents. */
export function isViewableTaskData({ buttonView, rootQuestionLog }: TaskData): boolean {
  return !!(buttonView || rootQuestionLog);
}

export function monitorTaskDisplayId({ workflowDisplayId, sopId }: MonitorTaskItem): string {
  return textOf(workflowDisplayId).trim() || String(sopId ?? '');
}

/** The ring for a row's score, colored by its band; undefined without a score. */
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
