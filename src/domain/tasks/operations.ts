import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { AbandonCodes } from './abandon-code';
import type { TaskFeedbackData } from './feedback';
import type { TaskFile, UploadReply } from './offline-list';
import type { QuestionHistory } from './question-history';
import type { QuestionLog } from './question-log';
import type {
  AssociateSelection,
  AssociateSelectionQuery,
  TaskEscalateData,
  TaskEscalateRequest,
} from './reassign';
import type { TaskReviewData } from './review';
import type { StoreTaskData } from './store-task';
import type { TaskData } from './task-data';
import type { TaskRequest } from './task-request';
import type { ResponseTemplates, TaskTemplates } from './templates';
import type { Call } from '@app/domain/portal/services';

/**
 * Performing a task, its side pages, and new tasks. Where a credential is sent, the comment says what its slots hold;
 * a node is the task, a node detail one performance of it.
 */
export interface TaskOperations {
  claimTask: Call<TaskData, TaskData>;
  releaseTask: Call<TaskData, PortalReply>;
  saveTask: Call<TaskData, TaskData | null>;
  /** Null when the answer triggers no task. */
  triggerTask: Call<TaskData, TaskData | null>;
  /** `paramLong1` node, `paramBool1` true for all its performances. */
  abandonTask: Call<Credential, PortalReply>;
  /** `paramLong1` node. */
  findAbandonCodes: Call<Credential, AbandonCodes>;
  /** As `abandonTask`; `paramString1` the chosen code. */
  abandonTaskWithCode: Call<Credential, PortalReply>;
  /** `paramString5` content as a data URL, `paramString4` file name. */
  uploadAttachment: Call<Credential, StoredAttachment>;
  uploadTaskFiles: Call<TaskFile, UploadReply>;
  /** The question with the typed number comes back with the answer that the portal makes of it. */
  enterNumericAndCalculate: Call<QuestionLog, QuestionLog & PortalReply>;
  /** `paramLong1` node detail, `paramLong2` question. */
  findHistory: Call<Credential, QuestionHistory>;
  /** `paramLong1` and `paramString1` the code, `paramString2` its type, `paramLong2` question. */
  findResponseTemplateForUpc: Call<Credential, ResponseTemplates>;
  /** `paramLong1` chosen option, `paramLong2` question. */
  findResponseTemplateForDropdown: Call<Credential, ResponseTemplates>;

  /** `paramLong1` node. */
  initFeedback: Call<Credential, TaskFeedbackData>;
  /** Nothing when the message is sent, else the reason in `errorMessage`. */
  sendFeedbackMessage: Call<TaskFeedbackData, PortalReply | null>;
  /** `paramLong1` node, `paramLong2` node detail. */
  initTaskReview: Call<Credential, TaskReviewData>;
  saveTaskReview: Call<TaskReviewData, PortalReply>;
  /** The earlier review at `index`. */
  findTaskReview: Call<TaskReviewData, TaskReviewData>;
  /** `paramLong1` node, `paramInt1` the `TaskRequestType`. */
  initTaskRequest: Call<Credential, TaskRequest>;
  sendTaskRequest: Call<TaskRequest, PortalReply | null>;
  /** `paramLong1` node, `paramLong2` node detail. */
  initEscalate: Call<Credential, TaskEscalateData>;
  escalate: Call<TaskEscalateRequest, PortalReply>;
  getAssociateSelection: Call<AssociateSelectionQuery, AssociateSelection>;
  /** `paramLong1` node, `paramString1` reason. */
  misassignTask: Call<Credential, PortalReply>;

  /** `paramString1` scanned code, `paramString2` its type. */
  findTemplatesByUpc: Call<Credential, TaskTemplates | null>;
  /** `paramString1` scanned code, `paramLong1` template. */
  saveAndPerformUpcTask: Call<Credential, TaskData | null>;
  /** As `saveAndPerformUpcTask`, for a template called "Failed". */
  saveAndPerformUpcFailedTask: Call<Credential, TaskData | null>;
  /** `paramString1` scanned GS1-128 label, `paramString2` its type. */
  saveAndPerformBarcodeTask: Call<Credential, TaskData | null>;
  enterStoreTask: Call<Credential, StoreTaskData>;
  /** Fills in who can get the task; `paramString5` of its credential is the searched name. */
  getSearchingItemsForUI15: Call<StoreTaskData, StoreTaskData>;
  saveStoreTask: Call<StoreTaskData, PortalReply>;
  previewFastTask: Call<StoreTaskData, TaskData>;
}

/** Finding a task to perform. Null stands for a task that is not there. */
export interface TaskListOperations {
  /** `paramLong1` node, `paramLong2` node detail or nothing, `paramBool1` true to reopen a performed task for audit. */
  findTask: Call<Credential, TaskData | null>;
  /** `paramLong3` the alert of a temperature sensor that has raised the task. */
  findTaskByReadingAlertId: Call<Credential, TaskData | null>;
  /** `paramLong1` node. */
  downloadOfflineTask: Call<Credential, TaskData | null>;
  /** Asked with the bare node detail, answered with the milliseconds that are left. */
  getTimeToNodeExpired: Call<number, number>;
}

export interface TaskLiteOperations {
  /** As `saveAndPerformUpcTask`, for a template called "lite"; its task is for the page "task-lite". */
  saveAndPerformUpcTaskLite: Call<Credential, TaskData | null>;
}

export interface StoredAttachment extends PortalReply {
  url?: string | null;
}
