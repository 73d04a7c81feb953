import { isList, isRecord } from '@app/domain/portal/reply-check';
import type { DashboardData, Landing, Sow2Data } from './dashboard';
import { sectionsOf } from './dashboard-requests';

/** Whether the cards of both places and the landing have the right shape, where the reply has them. */
export function isValidLayout(data: DashboardData): boolean {
  const landing = data.landing ?? {};
  const widgets = [data.sollant30Widgets, data.sollant30WidgetsAway, data.sollant30WidgetsAtWork];
  if (!isRecord(landing) || !widgets.every((list) => isList(list ?? []))) return false;
  const sections = data.landing?.sectionContainerList ?? [];
  return Array.isArray(sections) && sections.every((section) => isList(section ?? []));
}

/** Without the kinds of its containers the next request would ask for nothing, which would read as "no tasks". */
export function isValidLanding(landing: Landing | null | undefined): boolean {
  const containers = sectionsOf(landing).flat();
  return (
    !!landing && (!containers.length || containers.some(({ xhtml }) => typeof xhtml === 'string'))
  );
}

/**
 * Whether the task groups are lists of named tasks. A reply has only the groups of the containers that were asked for.
 */
export function isValidSow2Data(data: Sow2Data): boolean {
  const groups = [
    data.regularTaskArray,
    data.regularTaskArrayTeam,
    data.toDoTasksArray,
    data.reportTasksArray,
    data.reportStaticArray,
  ];
  const byContainer = [
    data.regularTasksSolutionArray,
    data.regularTasksSolutionArrayTeam,
    data.toDoTasksSolutionArray,
  ];
  return (
    groups.every(isGroups) &&
    byContainer.every((map) => isMapOf(map, isGroups)) &&
    isMapOf(data.mobileMonitorTaskEntryMap, isValidMonitorEntry) &&
    [data.questionListTypes, data.employeeList, data.orgTypeList].every((list) =>
      isList(list ?? []),
    )
  );
}

/** The same for the monitored tasks of one container. */
export function isValidMonitorEntry(entry: unknown): boolean {
  return (
    isRecord(entry) &&
    isGroups(entry['myTasksDetailsMap']) &&
    isGroups(entry['monitorTaskDetailsMap'])
  );
}

function isGroups(groups: unknown): boolean {
  return isMapOf(groups, (tasks) => Array.isArray(tasks) && tasks.every(hasTextForName));
}

/** Portals may send a number, or nothing. A record would be shown as "[object Object]". */
function hasTextForName(task: unknown): boolean {
  return !isRecord(task) || !(isRecord(task['name']) || isRecord(task['sopName']));
}

/** Portals leave a map or an entry null where it is empty, and may send numbered groups as a list. */
function isMapOf(map: unknown, isEntry: (entry: unknown) => boolean): boolean {
  const entries = map ?? {};
  if (typeof entries !== 'object') return false;
  return Object.values(entries).every((entry) => entry === null || isEntry(entry));
}
