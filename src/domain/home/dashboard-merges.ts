import type { DashboardData, Groups, Sow1Data, Sow2Data } from './dashboard';
import { isHomeContext } from './widgets';

/**
 * Merges the replies of the dashboard into one record. They arrive in any order, and each can include empty fields that
 * belong to the others: those never replace data that is already there.
 */

const MONITOR_FIELDS = [
  'mobileMonitorTaskEntryMap',
  'showTaskChartInProgress',
  'statusPending',
  'statusExpired',
  'statusCompleted',
  'statusInprogress',
] as const satisfies (keyof Sow2Data)[];

const REPORT_FIELDS = [
  'reportTasksArray',
  'reportStaticArray',
  'reportTemplates',
  'myReportTaskChartData',
] as const satisfies (keyof Sow2Data)[];

const SOW2_FIELDS = [
  'regularTasksSolutionArray',
  'regularTaskArrayTeam',
  'regularTasksSolutionArrayTeam',
  'myTaskRegularChartData',
  'myTaskToDoChartData',
  'myTaskToDoSolutionChartData',
  'currentClientTimeMillis',
  'taskStatusMap',
  'questionListTypes',
  ...REPORT_FIELDS,
  ...MONITOR_FIELDS,
  'startDateCalendarId',
  'endDateCalendarId',
  'manageRequestStatuses',
  'viewByDate',
  'reportsRange',
] as const satisfies (keyof Sow2Data)[];

/** Task lists that several replies include; an empty one does not replace a filled one. */
const TASK_GROUPS = [
  'regularTaskArray',
  'toDoTasksArray',
  'toDoTasksSolutionArray',
] as const satisfies (keyof Sow2Data)[];

const WIDGET_LISTS = [
  'sollant30Widgets',
  'sollant30WidgetsAway',
  'sollant30WidgetsAtWork',
] as const satisfies (keyof DashboardData)[];

const LAYOUT_FIELDS = [
  ...WIDGET_LISTS,
  'sollant30LayoutMode',
  'landing',
  'credential',
] as const satisfies (keyof DashboardData)[];

export function mergeSow2Reply(data: DashboardData, reply: Sow2Data): DashboardData {
  const tasks = TASK_GROUPS.filter((field) => holdsItems(reply[field]) || !holdsItems(data[field]));
  return { ...data, ...present(reply, [...SOW2_FIELDS, ...tasks]) };
}

export function mergeReportsReply(data: DashboardData, reply: Sow2Data): DashboardData {
  return { ...data, ...present(reply, REPORT_FIELDS) };
}

export function mergeMonitorSummaryReply(data: DashboardData, reply: Sow2Data): DashboardData {
  return { ...data, ...present(reply, MONITOR_FIELDS) };
}

/** Takes over every field of the reply; the layout stays where the reply has an empty one. */
export function mergeSow1Reply(data: DashboardData, reply: Sow1Data): DashboardData {
  const merged: DashboardData = { ...data, ...present(reply, Object.keys(reply)) };
  for (const list of WIDGET_LISTS) if (!merged[list]?.length) merged[list] = data[list];
  merged.sollant30LayoutMode ||= data.sollant30LayoutMode;
  if (!merged.landing?.sectionContainerList?.length) merged.landing = data.landing;
  return merged;
}

/** Only the layout, without the data sets. */
export function layoutOf(data: DashboardData): DashboardData {
  return Object.fromEntries(LAYOUT_FIELDS.map((field) => [field, data[field]]));
}

/** Takes over the layout of another place, even an empty one. */
export function mergeLayoutForContext(data: DashboardData, reply: DashboardData): DashboardData {
  const lists = WIDGET_LISTS.filter((list) => Array.isArray(reply[list]));
  const mode = isHomeContext(reply.sollant30LayoutMode) ? (['sollant30LayoutMode'] as const) : [];
  return { ...data, ...present(reply, [...lists, ...mode, 'landing']) };
}

/** The given fields of a record, without those that are null or undefined. */
function present<T extends object>(record: T, fields: readonly (keyof T)[]): Partial<T> {
  const filled = fields.filter((field) => record[field] !== null && record[field] !== undefined);
  return Object.fromEntries(filled.map((field) => [field, record[field]])) as Partial<T>;
}

/** Whether any group has an item. The groups may be nested by solution. */
function holdsItems(groups: Groups | Record<string, Groups> | null | undefined): boolean {
  return Object.values(groups ?? {}).some((group) =>
    Array.isArray(group) ? group.length > 0 : holdsItems(group),
  );
}
