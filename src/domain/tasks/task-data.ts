import { isSameValue } from '@app/common/records';
import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { QuestionLog } from './question-log';

/** Kinds of tasks with a screen or rules of their own. The portal's configuration names a third one, the grind log. */
export const BaseQuestionType = { WITHOUT_TOTAL_SCORE: 10, GRID: 23 } as const;

export const COMPLETED = 1;

/** A task as it is sent and received. Unknown fields are kept. */
export interface TaskData extends PortalReply {
  /** The id of this occurrence of the task. A triggered task has none until it is saved. */
  nodeDetailId?: number | null;
  nodeId?: number | null;
  /** The owner, and the owner's store. */
  associateId?: number | null;
  focusId?: number | null;
  /** 1 means completed. */
  nodeStatus?: number | null;
  taskName?: string | null;
  taskDescription?: string | null;
  baseQuestionTypeId?: number | null;
  rootQuestionLog?: QuestionLog | null;
  /** The actions that the portal allows. A reply without them is not a task. */
  buttonView?: ButtonView | null;
  viewOnly?: boolean;
  /** The maximum length of a typed answer. */
  maxLength?: number | null;
  /** "C" or "c" for Celsius, all else is Fahrenheit. */
  temperatureUnit?: string | null;
  hasBarcodeScan?: boolean;

  /** Start and due time in the user's display format. */
  startTime?: string | null;
  endTime?: string | null;
  /** The remaining time in milliseconds. If it is missing, the portal is asked for it. */
  expiredTime?: number | null;
  /** The estimated time in minutes. */
  actorDuration?: number | string | null;
  /** The estimated time as the portal's text. */
  durationStr?: string | null;

  /** The user who claims, releases, saves or triggers the task. */
  credential?: Credential | null;
  /** The save completes the task. */
  doneFlag?: boolean;
  isAutoSave?: boolean;
  /** From 0 to 100. */
  completePercentage?: number | string | null;

  assignedTo?: string | null;
  assignEmployee?: string | null;
  actorType?: number | string | null;
  /** The position that should perform the task. */
  primaryOrglevelPos?: string | null;
  nodeComment?: string | null;
  postMessage?: string | null;
  /** Why the task went to the wrong person. */
  reasonCode?: string | null;
  documentation?: string | null;
  eHelp?: string | null;
  visualSheet?: string | null;
  webLink?: string | null;
  auditItems?: AuditItem[] | null;
  auditAssociateName?: string | null;

  totalScore?: number | string | null;
  pageTitle?: string | null;
  gridColumnHeaderList?: string[] | null;
  /** One question for each row. Its answers are in `gridRowQuestionLogs`. */
  taskGrids?: QuestionLog[] | null;
  gridTotalScore?: number | string | null;
  gridTotalScorePercentage?: number | string | null;
  gridCompliance?: boolean | null;

  /** The log of the user's actions. It is only kept if the portal has sent this field. */
  actionEvents?: TaskEvent[] | null;
  /** A copy of the question that was answered last. */
  currentActionQuestion?: QuestionLog | null;

  /** The requested trigger, and the question whose answer caused it. */
  triggerId?: number | null;
  triggerQuestionId?: number | null;
  triggerQuestion?: QuestionLog | null;
  hasActiveTrigger?: boolean;
  isImmediateTrigger?: boolean;
  uncompletedTriggerTasks?: TaskData[] | null;
  /** The task starts others; it was started by another one, which ends it when the user leaves it unfinished. */
  launchTask?: boolean;
  launchedTask?: boolean;
  /** Set when the portal refuses a save because this triggered task must be completed first. */
  triggerTaskNodeId?: number | null;
  triggerTaskNodeDetailId?: number | null;

  /** "0" a drawn or typed name, "1" an identity number, "2" a date of birth. */
  signatureType?: string | null;
  signatureValue?: string | null;
  signatureImage?: string | null;
  ssnValue?: string | null;
  dobValue?: string | null;

  /** The texts of the statuses, some of them with trailing spaces. */
  taskStatusMap?: Record<string, string> | null;
  newTaskStatusIdV20?: number | string | null;
  taskStatusIdV20?: number | string | null;
  newStatusId?: number | string | null;
  newTaskStatusV15?: string | null;
  taskStatusV15?: string | null;
  statusLabel?: string | null;
  /** The due time and the displayed number are in different fields, depending on the portal. */
  desc5?: string | null;
  schEndTime?: string | null;
  dueTimeStr?: string | null;
  endTimeStr?: string | null;
  endDateForSort?: number | null;
  dueDateForSort?: number | null;
  workflowDisplayId?: number | string | null;
  currentWorkflowDisplayId?: number | string | null;
  nodeWorkflowDisplayId?: number | string | null;
  newWorkflowDisplayId?: number | string | null;
  triggeredWorkflowDisplayId?: number | string | null;
}

/** The actions that the portal allows on a task. */
export type ButtonView = Partial<Record<TaskAction, boolean>>;

export type TaskAction =
  | 'showClaim'
  | 'showRelease'
  | 'showSave'
  | 'showSave24'
  | 'showSavePercentage'
  | 'showSubmit'
  | 'showSubmit24'
  | 'showSubmitSign'
  | 'showSubmitSingle'
  | 'showNext'
  | 'showNext24'
  | 'showFeedback'
  | 'showReview'
  | 'showEscalate'
  /** If this is missing, `showEscalate` also applies to all occurrences. */
  | 'showEscalateAll'
  | 'showRequestEscalate'
  | 'showAbandon'
  | 'showAbandonAll'
  | 'showAbandonCode'
  | 'showAbandonCodeAll'
  | 'showRequestAbandon'
  | 'showRequestAbandonAll'
  | 'showMisassign'
  | 'showRequestMisassign'
  | 'showQRImageButton'
  | 'showDocument'
  | 'showEhelp'
  | 'showVS'
  | 'showWebLink';

export interface AuditItem {
  /** The id of the item's occurrence of the task. */
  id: number;
  name: string;
  /** "1" for an item with a star, "0" for one without. */
  description?: string | null;
}

export interface TaskEvent {
  eventTime: Date | string | number;
  eventType: string;
  questionId?: number | null;
  selectedValue?: string;
  temperature?: number | string | null;
  /** The misspelt name is the portal's. */
  eventDetials?: string | null;
}

/**
 * Whether the reply has a task that can be performed. The "light" tasks of the page "task-lite" have no `buttonView`.
 */
export function isUsableTask(
  task: TaskData | null | undefined,
): task is TaskData & { buttonView: ButtonView } {
  return !!task && !task.message && !!task.buttonView;
}

export function isCompleted({ nodeStatus }: TaskData): boolean {
  return isSameValue(nodeStatus, COMPLETED);
}
