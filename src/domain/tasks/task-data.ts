import { isSameValue } from '@app/common/records';
import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { QuestionLog } from './question-log';

/** Kinds of tasks with a screen or rules of their own. The portal's configuration names a third one, the grind log. */
export const BaseQuestionType = { WITHOUT_TOTAL_SCORE: 10, GRID: 23 } as const;

export const COMPLETED = 1;

/** A task as the portal gives it and takes it back. Members that the app does not know are kept. */
export interface TaskData extends PortalReply {
  /** This performance of the task. A triggered task that was not saved yet has none. */
  nodeDetailId?: number | null;
  nodeId?: number | null;
  /** The owner, and the owner's store. */
  associateId?: number | null;
  focusId?: number | null;
  /** 1 stands for completed. */
  nodeStatus?: number | null;
  taskName?: string | null;
  taskDescription?: string | null;
  baseQuestionTypeId?: number | null;
  rootQuestionLog?: QuestionLog | null;
  /** What the portal allows; a reply without it is no task. */
  buttonView?: ButtonView | null;
  viewOnly?: boolean;
  /** The longest typed answer. */
  maxLength?: number | null;
  /** "C" in either case stands for Celsius, anything else for Fahrenheit. */
  temperatureUnit?: string | null;
  hasBarcodeScan?: boolean;

  /** Start and due time in the user's display format. */
  startTime?: string | null;
  endTime?: string | null;
  /** In milliseconds; without it the portal is asked for the time that is left. */
  expiredTime?: number | null;
  /** The estimated time in minutes. */
  actorDuration?: number | string | null;
  /** The same in the portal's words. */
  durationStr?: string | null;

  /** With whose rights the task is claimed, released, saved or triggered. */
  credential?: Credential | null;
  /** The save completes the task. */
  doneFlag?: boolean;
  isAutoSave?: boolean;
  /** From 0 to 100. */
  completePercentage?: number | string | null;

  assignedTo?: string | null;
  assignEmployee?: string | null;
  actorType?: number | string | null;
  /** The position that the task is meant for. */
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
  /** Each row is a question whose answers stand in `gridRowQuestionLogs`. */
  taskGrids?: QuestionLog[] | null;
  gridTotalScore?: number | string | null;
  gridTotalScorePercentage?: number | string | null;
  gridCompliance?: boolean | null;

  /** What the user did, step by step; kept only where the portal has sent the list. */
  actionEvents?: TaskEvent[] | null;
  currentActionQuestion?: QuestionLog | null;

  /** The trigger that is asked for, and the question whose answer has set it off. */
  triggerId?: number | null;
  triggerQuestionId?: number | null;
  triggerQuestion?: QuestionLog | null;
  hasActiveTrigger?: boolean;
  isImmediateTrigger?: boolean;
  uncompletedTriggerTasks?: TaskData[] | null;
  /** The task starts others; it was started by another one, which ends it when the user leaves it unfinished. */
  launchTask?: boolean;
  launchedTask?: boolean;
  /** In the refusal of a save: the triggered task that must be completed first. */
  triggerTaskNodeId?: number | null;
  triggerTaskNodeDetailId?: number | null;

  /** "0" a drawn or typed name, "1" an identity number, "2" a date of birth. */
  signatureType?: string | null;
  signatureValue?: string | null;
  signatureImage?: string | null;
  ssnValue?: string | null;
  dobValue?: string | null;

  /** The texts of the task's states, some of them with blanks at the end. */
  taskStatusMap?: Record<string, string> | null;
  newTaskStatusIdV20?: number | string | null;
  taskStatusIdV20?: number | string | null;
  newStatusId?: number | string | null;
  newTaskStatusV15?: string | null;
  taskStatusV15?: string | null;
  statusLabel?: string | null;
  /** Several portals name the due time and the number on the screen each in their own member. */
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
  /** Where it is absent, `showEscalate` counts for all tasks too. */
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
  /** The performance of the task for this item. */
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
  /** The portal spells it so. */
  eventDetials?: string | null;
}

/** Whether the reply is a task to work with. The light tasks of "task-lite" come without `buttonView`. */
export function isUsableTask(
  task: TaskData | null | undefined,
): task is TaskData & { buttonView: ButtonView } {
  return !!task && !task.message && !!task.buttonView;
}

export function isCompleted({ nodeStatus }: TaskData): boolean {
  return isSameValue(nodeStatus, COMPLETED);
}
