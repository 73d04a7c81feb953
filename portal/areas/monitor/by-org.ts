import type {
  MonitorOrgRow,
  MonitorTaskByOrgData,
  MonitorTaskStatistics,
} from '@app/domain/monitor/monitored-task';
import { choices } from '../../choices';
import type { LoggedInContext } from '../../operations';
import { DISTRICT_LEVEL, type Org, type Store, STORE_LEVEL } from '../../store';
import type { StoreTask } from '../tasks/records';
import { STATUS } from '../tasks/replies';
import {
  count,
  groupBy,
  monitoredTasks,
  periodOf,
  scoreOf,
  TODAY,
  todayCounts,
  within,
} from './figures';

/** The sample company has no organizations for departments and groups; their ids are made from their parent's. */
const IDS_PER_ORG = 1000;
const FRESH_DEPARTMENTS = [2, 3, 4, 5];

/** Today's tasks by organization, limited to one kind of task and one department where these are chosen. */
export function tasksByOrg(
  data: MonitorTaskByOrgData,
  context: LoggedInContext,
): MonitorTaskByOrgData {
  const { store, session } = context;
  const { org } = session.focus;
  const today = monitoredTasks(context).filter((task) => periodOf(task) === TODAY);
  const type = data.selectedFilterTaskTypes?.[0];
  const department = data.selectedFilterOrgTypes?.[0];
  const tasks = today.filter(
    ({ kind }) =>
      (!type || kind.id === Number(type)) &&
      (!department || kind.department === Number(department)),
  );
  const { completionPercent, scorePercent, taskStatistics } = figures(tasks);
  return {
    ...data,
    message: '',
    curParentorgId: org.id,
    curParentorgName: org.name,
    curParentcompletionPercent: completionPercent,
    scorePercent,
    taskStatistics,
    monitorTaskDetailsByOrgMap: { [org.id]: treeBelow(org, tasks, store) },
    taskTypeItemList: choices([...new Set(today.map(({ kind }) => kind))]),
    orgTypeItemList: choices(store.company.departments),
  };
}

/** The organizations directly below one that have any of these tasks; below a store, its departments. */
export function rowsBelow(org: Org, tasks: StoreTask[], store: Store): MonitorOrgRow[] {
  if (org.level >= STORE_LEVEL) return departmentRows(org, tasks, store);
  return store.company.orgs
    .filter(({ parent }) => parent === org.id)
    .flatMap((child) => {
      const own = within(child, tasks, store);
      const below = child.level >= STORE_LEVEL ? departmentRows(child, own, store) : [];
      const row = { orgId: child.id, orgName: child.name, ...figures(own) };
      return own.length ? [{ ...row, mobileMonitorTaskDetailOfOrgTypeByOrg: below }] : [];
    });
}

/** The tree has districts below the top, and a group between each district and its stores. */
function treeBelow(org: Org, tasks: StoreTask[], store: Store): MonitorOrgRow[] {
  const branch = (orgId: number, orgName: string, list: StoreTask[], below: MonitorOrgRow[]) => ({
    orgId,
    orgName,
    ...figures(list),
    mobileMonitorTaskDetailOfOrgTypeByOrg: below,
  });
  if (org.level > DISTRICT_LEVEL) return rowsBelow(org, tasks, store);
  if (org.level === DISTRICT_LEVEL)
    return [branch(org.id * IDS_PER_ORG, 'Stores', tasks, rowsBelow(org, tasks, store))];
  return store.company.orgs
    .filter(({ level }) => level === DISTRICT_LEVEL)
    .map((district) => {
      const own = within(district, tasks, store);
      return branch(district.id, district.name, own, treeBelow(district, own, store));
    });
}

function departmentRows(org: Org, tasks: StoreTask[], store: Store): MonitorOrgRow[] {
  return store.company.departments.flatMap(({ id, name }) => {
    const own = tasks.filter(({ kind }) => kind.department === id);
    const row = { orgId: org.id * IDS_PER_ORG + id, orgTypeId: id, orgName: name };
    return own.length ? [{ ...row, ...figures(own) }] : [];
  });
}

function figures(tasks: StoreTask[]) {
  return {
    completionPercent: Math.round((100 * count(tasks, STATUS.completed)) / (tasks.length || 1)),
    scorePercent: scoreOf(tasks),
    taskStatistics: statistics(tasks),
  };
}

function statistics(tasks: StoreTask[]): MonitorTaskStatistics {
  const types = groupBy(tasks, ({ kind }) => kind.id);
  const tags = groupBy(tasks, ({ kind }) =>
    FRESH_DEPARTMENTS.includes(kind.department) ? 'Food safety' : 'Store standards',
  );
  return {
    ...todayCounts(tasks),
    nodeTypeStatisticsMap: Object.fromEntries(types.map(([id, list]) => [id, todayCounts(list)])),
    tagScorePercentMap: Object.fromEntries(tags.map(([tag, list]) => [tag, scoreOf(list)])),
  };
}
