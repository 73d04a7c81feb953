import { plainText } from '@app/common/plain-text';
import type { Sow2Data } from '@app/domain/home/dashboard';
import type { Choice } from '@app/domain/session/choice';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { itemsOf } from '@app/domain/tasks/task-lists';
import { taskStartMoment } from '@app/domain/tasks/task-times';

/** The portal's groups of scheduled reports, from those due today to the latest ones. */
const GROUPS = ['1', '2', '3', '4'];
const MAX_NAME_LENGTH = 38;
const CUT_NAME = 35;

/** The tab of the report list: reports that are due at a time, or those without one. */
export type ReportSegment = 'task' | 'static';

export function reportsDueToday({ reportTasksArray }: Sow2Data): TaskListItem[] {
  return itemsOf(reportTasksArray, ['1']);
}

/** The groups for each heading, which is a text key. */
const PERIODS = {
  'tickets.ticketboard.DueToday': ['1'],
  'tickets.ticketboard.Next7Days': ['2'],
  'tickets.ticketboard.DueLater': ['3', '4'],
};

/** The periods that have reports. */
export function reportsByPeriod({ reportTasksArray }: Sow2Data) {
  return Object.entries(PERIODS)
    .map(([labelKey, groups]) => ({ labelKey, reports: itemsOf(reportTasksArray, groups) }))
    .filter(({ reports }) => reports.length);
}

export function scheduledReports({ reportTasksArray }: Sow2Data): TaskListItem[] {
  return itemsOf(reportTasksArray, GROUPS);
}

export function unscheduledReports({ reportStaticArray }: Sow2Data): TaskListItem[] {
  return itemsOf(reportStaticArray, ['1']);
}

/** Reports without a start come last. */
export function latestFirst(reports: readonly TaskListItem[]): TaskListItem[] {
  return reports
    .map((report) => ({ report, start: taskStartMoment(report)?.valueOf() ?? 0 }))
    .sort((a, b) => b.start - a.start)
    .map(({ report }) => report);
}

/** The statuses of the reports without repeats, labeled as in the first report of each. */
export function statusChoices(reports: readonly TaskListItem[]): Choice[] {
  const labels = new Map<string, string>();
  for (const { desc2, desc7: label } of reports) {
    const status = String(desc2 ?? '');
    if (status && label && !labels.has(status)) labels.set(status, label);
  }
  return [...labels].map(([value, label]) => ({ value, label }));
}

/** The reports with one of these statuses. If all statuses are selected, reports without a status are included. */
export function withStatuses(
  reports: readonly TaskListItem[],
  chosen: readonly Choice['value'][],
  choices: readonly Choice[],
): readonly TaskListItem[] {
  if (choices.every(({ value }) => chosen.includes(value))) return reports;
  return reports.filter(({ desc2 }) => chosen.includes(String(desc2)));
}

export function shortReportName({ name }: TaskListItem): string {
  const plain = plainText(name);
  return plain.length > MAX_NAME_LENGTH ? `${plain.slice(0, CUT_NAME)}...` : plain;
}
