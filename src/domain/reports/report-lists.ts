import type { Sow2Data } from '@app/domain/home/dashboard';
import type { Choice } from '@app/domain/session/choice';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { itemsOf } from '@app/domain/tasks/task-lists';

const GROUPS = ['1', '2', '3', '4'];
const ALL_STATUSES = '-1';

/** The tab of the report list: reports that are due at a time, or those without one. */
export type ReportSegment = 'task' | 'static';

export function reportsDueToday({ reportTasksArray }: Sow2Data): TaskListItem[] {
  return itemsOf(reportTasksArray, ['1']);
}

export function unscheduledReports({ reportStaticArray }: Sow2Data): TaskListItem[] {
  return itemsOf(reportStaticArray, ['1']);
}

/** What the page with all reports is opened with. All statuses are chosen at first. */
export function reportListParameters(sow2data: Sow2Data, segment: ReportSegment, all: string) {
  const reports = itemsOf(sow2data.reportTasksArray, GROUPS);
  const statusItems = statusChoices(reports, all);
  const allStatus = statusItems.map(({ value }) => value);
  return {
    sow2data,
    reportTaskArray: reports,
    allReportTaskArray: reports,
    statusItems: statusItems.map((item) => ({ ...item, disabled: false, selected: true })),
    allStatus,
    selectedStatus: allStatus,
    size: reportsDueToday(sow2data).length,
    currentSegment: segment,
  };
}

function statusChoices(reports: readonly TaskListItem[], all: string): Choice[] {
  if (!reports.length) return [];
  const labels = new Map([[ALL_STATUSES, all]]);
  for (const { desc2: status, desc7: label } of reports) {
    if (status && label && !labels.has(status)) labels.set(status, label);
  }
  return [...labels].map(([value, label]) => ({ value, label }));
}
