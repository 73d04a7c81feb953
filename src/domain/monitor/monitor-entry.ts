import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Credential } from '@app/domain/session/credential';
import type { Stated } from '@app/domain/tasks/task-status';

type Count = number | string | null;
type Counted =
  | 'Overdue'
  | 'Open'
  | 'Expired'
  | 'Completed'
  | 'Future'
  | 'Abandoned'
  | 'NonCompliant'
  | 'Compliant';

export type PartOfDay = 'Morning' | 'Afternoon' | 'Evening';

/** The instances of one task, or those below a node of a tree, by status and compliance. */
export type StatusCounts = Partial<Record<`count${Counted}`, Count>>;
/** The same counts for all of today's tasks. */
export type TodayCounts = Partial<Record<`count${Counted | 'Total'}Today`, Count>>;
/** Counts for the user's own organization. */
type OwnCounts = Partial<
  Record<
    | `countMyTask${'Overdue' | 'Expired' | 'OutofCompliance'}`
    | `countMyTask${'Done' | 'Expired' | 'Total'}${PartOfDay}`,
    Count
  >
>;

/** Today, future and past. */
export type Period = '1' | '2' | '3';
export type RowsByPeriod = Partial<Record<Period, MonitorTaskItem[] | null>>;

/** The monitored tasks of one dashboard container. The record is sent back whole to refresh it. */
export interface MonitorTaskEntry extends PortalReply, TodayCounts, OwnCounts {
  credential?: Credential;
  curContainerId?: number;
  isRefresh?: boolean;
  /** The task instances of the user's own organization. */
  myTasksDetailsMap?: RowsByPeriod | null;

  /** The tasks across all stores, followed by their number in each period. */
  monitorTaskDetailsMap?: RowsByPeriod | null;
  countActive?: Count;
  countFuture?: Count;
  countPast?: Count;
  selectedParentOrgIdOfSelectedTask?: number | null;
  selectedFilterOrgTypes?: (number | string)[] | null;
  monitorExecutionArray?: Executions | null;
}

/** Task instances by status. */
export type Executions = Record<string, (Execution | null)[] | null>;

interface Execution {
  /** The id of the task (`desc2`) and that of the instance. */
  desc2?: number | string | null;
  desc3?: number | string | null;
}

/** A row of the monitor: an instance with its status, or a task across stores with its counts. */
export interface MonitorTaskItem extends Stated, StatusCounts {
  sopId?: number | null;
  sopName?: string | null;
  workFlowID?: number | null;
  workflowDisplayId?: string | null;
  nodeInsId?: number | string | null;
  nodeDetailId?: number | null;
  assignedTo?: string | null;
  /** Display texts. */
  assignedTime?: string | null;
  schStartTime?: string | null;
  schEndTime?: string | null;
  compliance?: boolean | null;
  /** The score as a fraction: 1 is 100 %. */
  scorePercentage?: number | null;
  /** Set if the score is in the band that the field names. */
  percentExcellent?: number | boolean | null;
  percentNeedsWork?: number | boolean | null;
}

/** Portals send counts as numbers or as text, and may leave out those that are 0. */
export function countOf(count: Count | undefined): number {
  return Number(count) || 0;
}
