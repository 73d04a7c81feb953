import type {
  MonitorOneTaskData,
  MonitorOneTaskNode,
  OneTaskDetailRequest,
} from '@app/domain/monitor/monitored-task';
import type { MonitorTaskOperations } from '@app/domain/monitor/operations';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import { DONE, type LoggedInContext, type Operations, refuse } from '../../operations';
import { type StoreTask, tasksInReach } from '../tasks/records';
import { nameOf, STATUS, STATUS_TEXTS, statusOf } from '../tasks/replies';
import { rowsBelow } from './by-org';
import { bandOf, count, groupBy, instancesOf, scoreOf, statusCounts } from './figures';
import { roleOf } from './summary';

/** The list of the details in which an instance stands, by its status. */
const BUCKETS = ['3', '1', '2', '2', '5', '2', '4'];

export const oneTask = {
  findSow2MonitorTaskMainDataForOneTaskV2: details,
  findSow2MonitorTaskMainDataByOrgForOneTaskV2: details,
  findSow2MonitorTaskMainDataForOneTask: details,
  findSow2MonitorTaskMainDataByOrgForOneTask: details,
  findSow2MonitorTaskAbandonableDataForOneTask: (data, context) => ({
    message: '',
    abandonableListOfSelectedTask: openInstances(data, context).map((task) => node(task, context)),
  }),
  findSow2MonitorTaskEscalatableDataForOneTask: (data, context) => ({
    message: '',
    escalatableListOfSelectedTask: openInstances(data, context).map((task) => node(task, context)),
  }),
  abandonSow2MonitorTaskForOneTask: abandon,
  abandonAllSow2MonitorTaskForOneTask: abandon,
} satisfies Partial<Operations<MonitorTaskOperations>>;

function details(request: OneTaskDetailRequest, context: LoggedInContext): MonitorOneTaskData {
  const { org, tasks } = instancesOf(request, context);
  if (!tasks.length) return refuse('This task is not in your stores.');
  const { countCompliant, countNonCompliant } = statusCounts(tasks);
  const inBand = (band: string) => tasks.filter((task) => bandOf(task) === band).length;
  const buckets = groupBy(tasks, (task) => BUCKETS[statusOf(task)]);
  const hasOpen = openInstances(request, context).length > 0;
  return {
    ...request,
    message: '',
    positionOfSelectedNode: 'District manager',
    assignedTo: roleOf(tasks[0], context),
    schedule: 'Daily',
    countCompletedOfSelectedNode: count(tasks, STATUS.completed),
    countExpiredOfSelectedNode: count(tasks, STATUS.expired),
    countInProgressOfSelectedNode: count(tasks, STATUS.open, STATUS.ending, STATUS.overdue),
    countNotStartedOfSelectedNode: count(tasks, STATUS.future),
    countAbandonedOfSelectedNode: count(tasks, STATUS.abandoned),
    countExcellentOfSelectedNode: inBand('excellent'),
    countNeedsWorkOfSelectedNode: inBand('needsWork'),
    countUnacceptableOfSelectedNode: inBand('unacceptable'),
    countCompliant,
    countNonCompliant,
    detailsForStatusOfOneTaskMap: Object.fromEntries(
      buckets.map(([key, list]) => [key, list.map((task) => node(task, context))]),
    ),
    abandonableOfSelectedTask: hasOpen,
    escalatableOfSelectedTask: hasOpen,
    curParentorgIdOfSelectedTask: org.id,
    parentOrgIdOfselectedParentOrgOfSelectedTask: org.parent,
    curParentscorePercentOfSelectedTask: scoreOf(tasks),
    monitorTaskDetailsByOrgMapOfSelectedTask: { [org.id]: rowsBelow(org, tasks, context.store) },
  };
}

function openInstances(request: OneTaskDetailRequest, context: LoggedInContext): StoreTask[] {
  return instancesOf(request, context).tasks.filter(
    (task) => task.state === 'open' && statusOf(task) !== STATUS.expired,
  );
}

function node(task: StoreTask, { store }: LoggedInContext): MonitorOneTaskNode {
  const status = statusOf(task);
  return {
    sopnodeId: task.nodeId,
    orgName: store.org(task.store).name,
    statusLabel: STATUS_TEXTS[status],
    newTaskStatusIdV20: status,
    newTaskStatusV20: STATUS_TEXTS[status],
    assignee: nameOf(task.owner, store),
    scorePercent: scoreOf([task]),
    completedBy: nameOf(task.completedBy, store),
  };
}

function abandon(data: MonitorOneTaskData, context: LoggedInContext): PortalReply {
  const open = openInstances(data, context).map(({ nodeId }) => nodeId);
  const wanted = open.filter((id) => data.selectedNodeIdListForAbandon?.includes(id));
  if (!wanted.length) return refuse('There is nothing to abandon.');
  // The items of an audit share one node.
  for (const task of tasksInReach(context)) {
    if (wanted.includes(task.nodeId) && task.state === 'open') task.state = 'abandoned';
  }
  return DONE;
}
