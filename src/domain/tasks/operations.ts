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
 * The operations for performing tasks and creating new ones. If an operation sends a credential, its comment describes
 * the slots. "Node" is the id of the task, "node detail" that of one occurrence of it.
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
  /** Like `abandonTask`, with the chosen code in `paramString1`. */
  abandonTaskWithCode: Call<Credential, PortalReply>;
  /** `paramString5` content as a data URL, `paramString4` file name. */
  uploadAttachment: Call<Credential, StoredAttachment>;
  uploadTaskFiles: Call<TaskFile, UploadReply>;
  /** Sends the question with the typed number. The portal returns it with the answer for that number. */
  enterNumericAndCalculate: Call<QuestionLog, QuestionLog & PortalReply>;
  /** `paramLong1` node detail, `paramLong2` question. */
  findHistory: Call<Credential, QuestionHistory>;
  /** `paramLong1` and `paramString1` the code, `paramString2` its type, `paramLong2` question. */
  findResponseTemplateForUpc: Call<Credential, ResponseTemplates>;
  /** `paramLong1` chosen option, `paramLong2` question. */
  findResponseTemplateForDropdown: Call<Credential, ResponseTemplates>;

  /** `paramLong1` node. */
  initFeedback: Call<Credential, TaskFeedbackData>;
  /** The reply is empty if the message was sent; otherwise `errorMessage` has the reason. */
  sendFeedbackMessage: Call<TaskFeedbackData, unknown>;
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
  /** Like `saveAndPerformUpcTask`, for a template with the name "Failed". */
  saveAndPerformUpcFailedTask: Call<Credential, TaskData | null>;
  /** `paramString1` scanned GS1-128 label, `paramString2` its type. */
  saveAndPerformBarcodeTask: Call<Credential, TaskData | null>;
  enterStoreTask: Call<Credential, StoreTaskData>;
  /** Adds the possible recipients. The searched name is in the credential's `paramString5`. */
  getSearchingItemsForUI15: Call<StoreTaskData, StoreTaskData>;
  saveStoreTask: Call<StoreTaskData, PortalReply>;
  previewFastTask: Call<StoreTaskData, TaskData>;
}

/** The operations for finding a task to perform. The reply is null if there is no such task. */
export interface TaskListOperations {
  /** `paramLong1` node, `paramLong2` node detail or nothing, `paramBool1` true to reopen a performed task for audit. */
  findTask: Call<Credential, TaskData | null>;
  /** `paramLong3` the alert of a temperature sensor that has raised the task. */
  findTaskByReadingAlertId: Call<Credential, TaskData | null>;
  /** `paramLong1` node. */
  downloadOfflineTask: Call<Credential, TaskData | null>;
  /**
   * Sends only the node detail. The reply is the remaining time in milliseconds, as a number or as text, or nothing for a
   * task without an expiry.
   */
  getTimeToNodeExpired: Call<number, unknown>;
}

export interface TaskLiteOperations {
  /** Like `saveAndPerformUpcTask`, for a template with the name "lite". The page "task-lite" shows the task. */
  saveAndPerformUpcTaskLite: Call<Credential, TaskData | null>;
}

export interface StoredAttachment extends PortalReply {
  url?: string | null;
}
