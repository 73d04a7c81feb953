import { isNoId, isNullOrEmpty, isSameValue } from '@app/common/records';
import {
  itemStatusIdV20,
  statusCodeFromText,
  TaskStatusIdV20,
} from '@app/domain/tasks/task-status';
import {
  countOf,
  type Executions,
  type MonitorTaskEntry,
  type MonitorTaskItem,
} from './monitor-entry';
import type {
  MonitorOneTaskData,
  MonitorOneTaskNode,
  OneTaskDetailRequest,
} from './monitored-task';
import { isPresent, SEGMENTS, type StatusSegment } from './status-segments';

/** A status of one task, with the instances that a tap on it lists. */
export interface InstancesSegment extends StatusSegment {
  instances: MonitorOneTaskNode[];
}

/** The portal's keys for its lists of instances by status. */
const COMPLETED = '1';
const ABANDONED = '4';
const EXPIRED = '5';
const OPEN_BUCKETS = ['2', '6', '7'];
const NOT_STARTED_BUCKETS = ['3', '8'];

const CODES = {
  Overdue: TaskStatusIdV20.OVERDUE,
  Open: TaskStatusIdV20.OPEN,
  Expired: TaskStatusIdV20.EXPIRED,
  Completed: TaskStatusIdV20.COMPLETE,
  Future: TaskStatusIdV20.FUTURE,
  Abandoned: TaskStatusIdV20.ABANDONED,
};

type Status = keyof typeof CODES;

export function buildOneTaskDetailRequest(
  entry: MonitorTaskEntry,
  row: MonitorTaskItem,
): OneTaskDetailRequest {
  return {
    selectedSopId: row.sopId,
    selectedWorkFlowID: row.workFlowID,
    selectedNodeInsId: row.nodeInsId,
    schStartTimeOfSelectedNode: row.schStartTime,
    schEndTimeOfSelectedNode: row.schEndTime,
    assignedTimeOfSelectedNode: row.assignedTime,
    selectedParentOrgIdOfSelectedTask: entry.selectedParentOrgIdOfSelectedTask,
    selectedFilterOrgTypes: entry.selectedFilterOrgTypes,
    monitorExecutionArray: pickMatchingExecution(entry.monitorExecutionArray ?? {}, row),
  };
}

/**
 * Keeps only the entries for this row, so that the request stays small. If there are none, the portal gets all of them
 * and searches itself.
 */
function pickMatchingExecution(all: Executions, { sopId, nodeInsId }: MonitorTaskItem): Executions {
  if (isNullOrEmpty(sopId) || isNullOrEmpty(nodeInsId)) return all;
  const matching = Object.entries(all).flatMap(([status, list]) => {
    const kept = (list ?? []).filter(
      (one) => isSameValue(one?.desc2, sopId) && isSameValue(one?.desc3, nodeInsId),
    );
    return kept.length ? [[status, kept] as const] : [];
  });
  return matching.length ? Object.fromEntries(matching) : all;
}

/**
 * The statuses that instances of the task have. The portal's lists have to be sorted out: abandoned instances stay in
 * their former list, overdue ones are among the open ones, and open and future ones are spread over several lists.
 */
export function oneTaskStatusList(data: MonitorOneTaskData): InstancesSegment[] {
  const buckets = data.detailsForStatusOfOneTaskMap ?? {};
  const strays = Object.values(buckets).flatMap((list) => (list ?? []).filter(isAbandoned));
  const abandoned = distinct([...(buckets[ABANDONED] ?? []), ...strays]);
  const listed = (keys: string[]) => distinct(keys.flatMap((key) => buckets[key] ?? []));
  const started = without(listed(OPEN_BUCKETS), abandoned);
  const overdue = started.filter((node) => itemStatusIdV20(node) === TaskStatusIdV20.OVERDUE);

  // The portal's count, less the instances that are shown under another status. It is at least the number of listed
  // instances.
  const rest = (name: Status, count: number | undefined, keys: string[], moved = abandoned) => {
    const all = listed(keys);
    const kept = without(all, moved);
    return segment(name, Math.max(countOf(count) - (all.length - kept.length), kept.length), kept);
  };
  return [
    segment('Overdue', overdue.length, overdue),
    rest('Open', data.countInProgressOfSelectedNode, OPEN_BUCKETS, [...abandoned, ...overdue]),
    rest('Expired', data.countExpiredOfSelectedNode, [EXPIRED]),
    rest('Completed', data.countCompletedOfSelectedNode, [COMPLETED]),
    rest('Future', data.countNotStartedOfSelectedNode, NOT_STARTED_BUCKETS, [
      ...abandoned,
      ...started,
    ]),
    segment('Abandoned', abandoned.length, abandoned.map(markAbandoned)),
  ].filter(isPresent);
}

/** The completed instances by the band of their score. */
export function scoreBands(data: MonitorOneTaskData): StatusSegment[] {
  const bands = [
    ['additionalTranslation.Excellent', 'var(--green)', data.countExcellentOfSelectedNode],
    ['additionalTranslation.NeedsWork', 'var(--orange)', data.countNeedsWorkOfSelectedNode],
    ['additionalTranslation.Unacceptable', 'var(--red)', data.countUnacceptableOfSelectedNode],
  ] as const;
  return bands
    .map(([labelKey, color, count]) => ({ labelKey, color, value: countOf(count) }))
    .filter(isPresent);
}

/** The id of any instance, since all of them have the same template. */
export function templateInstanceId(data: MonitorOneTaskData): number | string | null | undefined {
  const instances = Object.values(data.detailsForStatusOfOneTaskMap ?? {}).flat();
  return instances.find((node) => node?.sopnodeId)?.sopnodeId ?? data.selectedNodeInsId;
}

/** The organizations below the record's own. Stores include their departments and can't be opened. */
export function orgsOfTask(data: MonitorOneTaskData) {
  const parentId = String(data.curParentorgIdOfSelectedTask);
  const orgs = data.monitorTaskDetailsByOrgMapOfSelectedTask?.[parentId] ?? [];
  const areDepartments = !!orgs.at(0)?.orgTypeId;
  const areStores = orgs.some((org) => org.mobileMonitorTaskDetailOfOrgTypeByOrg?.length);
  return { orgs, canDrill: !areDepartments && !areStores };
}

/** Gives the status of the segment to instances without a status code. */
function segment(name: Status, value: number, nodes: MonitorOneTaskNode[]): InstancesSegment {
  const instances = nodes.map((node) =>
    isNullOrEmpty(node.newTaskStatusIdV20) ? { ...node, newTaskStatusIdV20: CODES[name] } : node,
  );
  return { ...SEGMENTS[name], value, instances };
}

function isAbandoned(node: MonitorOneTaskNode): boolean {
  const codes = [itemStatusIdV20(node), statusCodeFromText(node.statusLabel)];
  return codes.includes(TaskStatusIdV20.ABANDONED);
}

function markAbandoned(node: MonitorOneTaskNode): MonitorOneTaskNode {
  return { ...node, newTaskStatusIdV20: TaskStatusIdV20.ABANDONED };
}

/** An instance without an id is the same only as itself. */
function identity(node: MonitorOneTaskNode): unknown {
  return isNoId(node.sopnodeId) ? node : String(node.sopnodeId);
}

function distinct(nodes: MonitorOneTaskNode[]): MonitorOneTaskNode[] {
  return [...new Map(nodes.map((node) => [identity(node), node])).values()];
}

function without(nodes: MonitorOneTaskNode[], others: MonitorOneTaskNode[]): MonitorOneTaskNode[] {
  const taken = new Set(others.map(identity));
  return nodes.filter((node) => !taken.has(identity(node)));
}
