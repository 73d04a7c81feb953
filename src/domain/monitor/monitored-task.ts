import type { Attachment } from '@app/domain/attachments/attachment';
import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Executions, StatusCounts, TodayCounts } from './monitor-entry';

/** Identifies a row of the monitor's list, to load that task across stores. */
export interface OneTaskDetailRequest {
  credential?: Credential;
  selectedSopId?: number | null;
  selectedWorkFlowID?: number | null;
  selectedNodeInsId?: number | string | null;
  schStartTimeOfSelectedNode?: string | null;
  schEndTimeOfSelectedNode?: string | null;
  assignedTimeOfSelectedNode?: string | null;
  selectedParentOrgIdOfSelectedTask?: number | null;
  selectedFilterOrgTypes?: (number | string)[] | null;
  monitorExecutionArray?: Executions | null;
}

/** One monitored task across organizations: the request, completed by the portal's reply. */
export interface MonitorOneTaskData
  extends
    OneTaskDetailRequest,
    PortalReply,
    Pick<StatusCounts, 'countCompliant' | 'countNonCompliant'> {
  positionOfSelectedNode?: string | null;
  assignedTo?: string | null;
  schedule?: string | null;

  /** The organization that the counts are for. */
  curParentorgIdOfSelectedTask?: number | null;
  parentOrgIdOfselectedParentOrgOfSelectedTask?: number | null;
  curParentscorePercentOfSelectedTask?: number | null;
  /** The organizations below each organization, by its id. */
  monitorTaskDetailsByOrgMapOfSelectedTask?: Record<string, MonitorOrgRow[]> | null;

  countCompletedOfSelectedNode?: number;
  countExpiredOfSelectedNode?: number;
  countInProgressOfSelectedNode?: number;
  countNotStartedOfSelectedNode?: number;
  countAbandonedOfSelectedNode?: number;
  countFutureOfSelectedNode?: number;
  countExcellentOfSelectedNode?: number;
  countNeedsWorkOfSelectedNode?: number;
  countUnacceptableOfSelectedNode?: number;
  /** "1" completed, "2", "6" and "7" open, "3" not started, "4" abandoned, "5" expired, "8" future. */
  detailsForStatusOfOneTaskMap?: Record<string, MonitorOneTaskNode[] | null> | null;

  abandonableOfSelectedTask?: boolean;
  abandonableListOfSelectedTask?: MonitorOneTaskNode[] | null;
  selectedNodeIdListForAbandon?: number[] | null;
  escalatableOfSelectedTask?: boolean;
  escalatableListOfSelectedTask?: MonitorOneTaskNode[] | null;
  selectedNodeIdForReassign?: number | null;
}

/** The task in one store. */
export interface MonitorOneTaskNode {
  sopnodeId: number;
  orgName?: string | null;
  statusLabel?: string | null;
  newTaskStatusIdV20?: number | string | null;
  newTaskStatusV20?: string | null;
  assignee?: string | null;
  scorePercent?: number | string | null;
  completedBy?: string | null;
}

export interface MonitorOrgRow {
  orgId: number;
  orgName?: string | null;
  orgTypeId?: number | null;
  completionPercent?: number;
  scorePercent?: number | string | null;
  mobileMonitorTaskDetailOfOrgTypeByOrg?: MonitorOrgRow[] | null;
  taskStatistics?: MonitorTaskStatistics | null;
}

export interface MonitorTaskStatistics extends TodayCounts {
  /** The counts for each task type, by its value. */
  nodeTypeStatisticsMap?: Record<string, TodayCounts> | null;
  tagScorePercentMap?: Record<string, number | string | null> | null;
}

/** The completion of the monitored tasks by organization. */
export interface MonitorTaskByOrgData extends PortalReply {
  credential?: Credential;
  curParentorgId?: number | null;
  curParentorgName?: string | null;
  curParentcompletionPercent?: number;
  scorePercent?: number | string | null;
  monitorTaskDetailsByOrgMap?: Record<string, MonitorOrgRow[]> | null;
  taskStatistics?: MonitorTaskStatistics | null;
  taskTypeItemList?: Choice[] | null;
  orgTypeItemList?: Choice[] | null;
  /** A list with one selected type, or an empty one. */
  selectedFilterTaskTypes?: (number | string)[] | null;
  selectedFilterOrgTypes?: (number | string)[] | null;
}

/** The form to reassign a task, either to a person in its current role or to another role in any store. */
export interface MonitorReassignData extends PortalReply {
  credential?: Credential;
  currentRoles?: string | null;
  designatedEmpName?: string | null;
  designatedEmpList?: Choice[] | null;
  isSelectPersonWithCurrentRole?: boolean;
  selectedDesignatedEmpId?: number | string | null;
  orgLevelItemListForReassign?: Choice[] | null;
  selectedOrgLevelIdForReassign?: number | string | null;
  orgItemListForReassign?: Choice[] | null;
  /** The organizations at the chosen level. */
  orgItemListForReassignForShow?: Choice[] | null;
  selectedOrgIdForReassign?: number | string | null;
  orgTypeItemListForReassign?: Choice[] | null;
  selectedOrgTypeIdsForReassign?: (number | string)[] | null;
  positionItemListForReassign?: Choice[] | null;
  selectedPositionIdForReassign?: number | string | null;
  isSelectPersonWithSelectRole?: boolean;
  designatedEmpListForRole?: Choice[] | null;
  selectedDesignatedEmpIdForRole?: number | string | null;
}

/** The files of a monitored task, as one list and by organization. */
export interface MonitorAttachmentsData extends PortalReply {
  attachments?: MonitorAttachmentEntry[] | null;
  attachmentOrgTree?: AttachmentOrgNode | null;
}

/** An answer of the task in one store; a task that was not started has no file yet. */
export interface MonitorAttachmentEntry {
  orgName?: string | null;
  nodeId?: number | null;
  /** 0 not started, 1 completed, 2 in progress, 6 abandoned, 7 expired. */
  nodeStatusId?: number | string | null;
  nodeStatusString?: string | null;
  questionId?: number | null;
  questionContent?: string | null;
  questionValue?: string | null;
  roleName?: string | null;
  attachment?: Attachment | null;
}

export interface AttachmentOrgNode extends StatusCounts {
  name: string;
  attachmentCount?: number;
  children?: AttachmentOrgNode[] | null;
  attachments?: MonitorAttachmentEntry[] | null;
}

export interface MonitorScoreData extends PortalReply {
  scoreOrgTree?: ScoreOrgNode | null;
  /** "DISTRICT" and "STORE" are shown as a list, anything else as a tree. */
  scoreOrgTreeScope?: string | null;
}

/** An organization, or, as a leaf of the tree, the task in one store. */
export interface ScoreOrgNode extends StatusCounts {
  name: string;
  score?: number | string | null;
  compliance?: boolean | null;
  /** 1 completed, 2 overdue, 3 open, 4 expired, 5 future. */
  nodeNewStatusId?: number | string | null;
  nodeId?: number | null;
  nodeDetailId?: number | null;
  children?: ScoreOrgNode[] | null;
}
