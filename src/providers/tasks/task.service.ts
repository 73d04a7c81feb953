import { inject, Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import type { Credential } from '@app/domain/session/credential';
import type { TaskData } from '@app/domain/tasks/task-data';
import { TASK, TASK_OR_NONE } from '@app/domain/tasks/task-replies';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { LogService } from '@app/providers/storage/log.service';
import { PortalService, RECEIPT } from '@app/providers/portal/portal-service';

const STORE_TASK = {
  lists: ['questionList', 'responseTemplateList', 'employeeOptionList', 'associateSelection'],
} as const;

/** The client of tasks: performing them, their side pages, and new ones. */
@Injectable({ providedIn: 'root' })
export class TaskService {
  private readonly appData = inject(AppDataService);
  private readonly log = inject(LogService);
  private readonly tasks = new PortalService('/mobileSupTaskServer');
  private readonly lists = new PortalService('/mobileTaskListServer');
  private readonly lite = new PortalService('/mobileTaskLiteServer');

  // Performing a task
  readonly claimTask = this.tasks.post('claimTask', {
    ...TASK,
    isValid: (task) => !!task.buttonView,
  });
  readonly releaseTask = this.tasks.post('releaseTask', RECEIPT);
  /** The bare request. Screens save with `TaskRepository`, which loses no answer. */
  readonly saveTask = this.tasks.post('saveTask', { reply: 'optional', errorField: null });
  readonly triggerTask = this.tasks.post('triggerTask', TASK_OR_NONE);
  readonly abandonTask = this.tasks.post('abandonTask', RECEIPT);
  readonly findAbandonCodes = this.tasks.post('findAbandonCodes', { lists: ['abandonCodeList'] });
  readonly abandonTaskWithCode = this.tasks.post('abandonTaskWithCode', RECEIPT);
  readonly uploadAttachment = this.tasks.post('uploadAttachment');
  readonly enterNumericAndCalculate = this.tasks.post('enterNumericAndCalculate');
  readonly findHistory = this.tasks.post('findHistory', { lists: ['historyData'] });
  readonly findResponseTemplateForUpc = this.tasks.post('findResponseTemplateForUpc', {
    lists: ['templates'],
  });
  readonly findResponseTemplateForDropdown = this.tasks.post('findResponseTemplateForDropdown', {
    lists: ['templates'],
  });
  /** The milliseconds until this performance of a task expires, asked for with its bare id. */
  readonly getTimeToNodeExpired = this.lists.post('getTimeToNodeExpired', { reply: 'number' });
  readonly findTaskByReadingAlertId = this.lists.post('findTaskByReadingAlertId', TASK_OR_NONE);
  readonly downloadOfflineTask = this.lists.post('downloadOfflineTask', TASK_OR_NONE);

  // Its side pages
  readonly initFeedback = this.tasks.post('initFeedback', {
    lists: ['messageTypeList', 'receiverList', 'historys'],
  });
  /** Only an empty reply says that the message is on its way. */
  readonly sendFeedbackMessage = this.tasks.post('sendFeedbackMessage', {
    reply: 'optional',
    errorField: 'errorMessage',
    isValid: (reply) => reply === null,
  });
  readonly initTaskReview = this.tasks.post('initTaskReview', { lists: ['receiverList', 'items'] });
  readonly saveTaskReview = this.tasks.post('saveTaskReview', {
    reply: 'receipt',
    errorField: 'errorMessage',
  });
  readonly findTaskReview = this.tasks.post('findTaskReview', {
    errorField: 'errorMessage',
    lists: ['receiverList', 'items'],
    isValid: ({ title, items }) => !!(title || items),
  });
  readonly initTaskRequest = this.tasks.post('initTaskRequest');
  readonly sendTaskRequest = this.tasks.post('sendTaskRequest', {
    reply: 'optional',
    errorField: 'errorMessage',
  });
  readonly initEscalate = this.tasks.post('initEscalate', {
    lists: ['orgLevels', 'orgs', 'orgTypes', 'positions', 'associateSelection'],
  });
  readonly escalate = this.tasks.post('escalate', { reply: 'receipt', errorField: 'errorMessage' });
  readonly getAssociateSelection = this.tasks.post('getAssociateSelection', {
    lists: ['associateSelection'],
  });
  readonly misassignTask = this.tasks.post('misassignTask', RECEIPT);

  // New tasks
  readonly findTemplatesByUpc = this.tasks.post('findTemplatesByUpc', {
    reply: 'optional',
    lists: ['templateList'],
  });
  readonly saveAndPerformUpcTask = this.tasks.post('saveAndPerformUpcTask', TASK_OR_NONE);
  readonly saveAndPerformUpcTaskLite = this.lite.post('saveAndPerformUpcTaskLite', TASK_OR_NONE);
  readonly saveAndPerformUpcFailedTask = this.tasks.post(
    'saveAndPerformUpcFailedTask',
    TASK_OR_NONE,
  );
  readonly saveAndPerformBarcodeTask = this.tasks.post('saveAndPerformBarcodeTask', TASK_OR_NONE);
  readonly enterStoreTask = this.tasks.post('enterStoreTask', STORE_TASK);
  readonly getSearchingItemsForUI15 = this.tasks.post('getSearchingItemsForUI15', STORE_TASK);
  readonly saveStoreTask = this.tasks.post('saveStoreTask', RECEIPT);
  readonly previewFastTask = this.tasks.post('previewFastTask', TASK);

  /** Finds the task in `paramLong1`. The perform page goes on with the same credential, so it is completed in place. */
  findTask(credential: Credential): Promise<TaskData | null> {
    credential.paramString3 = this.appData.get('latitude', '');
    credential.paramString4 = this.appData.get('longitude', '');
    credential.paramString5 = appState.device_id;
    this.log.logToLocal(`find task start ${credential.paramLong1}`);
    return this.lists.post('findTask', TASK_OR_NONE)(credential);
  }
}
