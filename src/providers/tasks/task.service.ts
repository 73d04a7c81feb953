/*
 * Turns the operations of three portal services into functions that screens call with a request
 * and await. Each public field is built once, when the service is created, from an operation name
 * and, for most, options that say how the reply is read and judged. `findTask` is a method
 * instead, because it must first complete the credential with the position and the device known at
 * that moment. A reply judged by `TASK_OR_NONE` can be null, so callers have to handle having no
 * task.
 */
import { inject, Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import type { Credential } from '@app/domain/session/credential';
import type { TaskData } from '@app/domain/tasks/task-data';
import { TASK, TASK_OR_NONE } from '@app/domain/tasks/task-replies';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { LogService } from '@app/providers/storage/log.service';
import { PortalService, RECEIPT } from '@app/providers/portal/portal-service';

/**
 * Shared by `enterStoreTask` and `getSearchingItemsForUI15`, so a list name added here applies to
 * both. `as const` keeps the names as literal types instead of plain strings.
 */
const STORE_TASK = {
  lists: ['questionList', 'responseTemplateList', 'employeeOptionList', 'associateSelection'],
} as const;

/** The client of tasks: performing them, their side pages, and new ones. */
@Injectable({ providedIn: 'root' })
export class TaskService {
  private readonly appData = inject(AppDataService);
  private readonly log = inject(LogService);
  /**
   * The clients must stay above the operations: class fields are initialised from top to bottom,
   * and `this.tasks.set(...)` below would otherwise run on undefined.
   */
  private readonly tasks = new PortalService('/mobileSupTaskServer');
  private readonly lists = new PortalService('/mobileTaskListServer');
  private readonly lite = new PortalService('/mobileTaskLiteServer', {
    entriesOf: '/mobileSupTaskServer',
  });

  // Performing a task
  readonly claimTask = this.tasks.set('claimTask', {
    ...TASK,
    // Stands after the spread, so it takes the place of any `isValid` that `TASK` has. A claimed
    // task without `buttonView` does not count as a valid reply.
    isValid: (task) => !!task.buttonView,
  });
  readonly releaseTask = this.tasks.takeBack('releaseTask', RECEIPT);
  /** The bare request. Screens save with `TaskRepository`, which loses no answer. */
  readonly saveTask = this.tasks.change('saveTask', { reply: 'optional', errorField: null });
  readonly triggerTask = this.tasks.change('triggerTask', TASK_OR_NONE);
  readonly abandonTask = this.tasks.takeBack('abandonTask', RECEIPT);
  readonly findAbandonCodes = this.tasks.read('findAbandonCodes', { lists: ['abandonCodeList'] });
  readonly abandonTaskWithCode = this.tasks.takeBack('abandonTaskWithCode', RECEIPT);
  /** A second copy of a file is shown nowhere. */
  readonly uploadAttachment = this.tasks.read('uploadAttachment');
  readonly enterNumericAndCalculate = this.tasks.read('enterNumericAndCalculate');
  readonly findHistory = this.tasks.read('findHistory', { lists: ['historyData'] });
  readonly findResponseTemplateForUpc = this.tasks.read('findResponseTemplateForUpc', {
    lists: ['templates'],
  });
  readonly findResponseTemplateForDropdown = this.tasks.read('findResponseTemplateForDropdown', {
    lists: ['templates'],
  });
  /** The milliseconds until this performance of a task expires, asked for with its bare id. */
  readonly getTimeToNodeExpired = this.lists.read('getTimeToNodeExpired', {
    reply: 'any',
    // Accepts whatever converts to a number: 5000, '5000' and also null, because `Number(null)` is
    // 0. A page such as '<html>' gives NaN and the call rejects. The value is passed on
    // unconverted, so callers can receive a text or null.
    isValid: (left) => !Number.isNaN(Number(left)),
  });
  readonly findTaskByReadingAlertId = this.lists.read('findTaskByReadingAlertId', TASK_OR_NONE);
  readonly downloadOfflineTask = this.lists.read('downloadOfflineTask', TASK_OR_NONE);

  // Its side pages
  readonly initFeedback = this.tasks.read('initFeedback', {
    lists: ['messageTypeList', 'receiverList', 'historys'],
  });
  /** Only an empty reply says that the message is on its way. */
  readonly sendFeedbackMessage = this.tasks.change('sendFeedbackMessage', {
    reply: 'any',
    errorField: 'errorMessage',
    // Null and '' pass. An empty record is truthy, so `{}` is refused just like a text such as
    // 'Down'.
    isValid: (reply) => !reply,
  });
  readonly initTaskReview = this.tasks.read('initTaskReview', { lists: ['receiverList', 'items'] });
  readonly saveTaskReview = this.tasks.change('saveTaskReview', {
    reply: 'receipt',
    errorField: 'errorMessage',
  });
  readonly findTaskReview = this.tasks.read('findTaskReview', {
    errorField: 'errorMessage',
    lists: ['receiverList', 'items'],
    // One of the two is enough. An empty `items` array is truthy and passes even without a title;
    // an empty title with no `items` fails.
    isValid: ({ title, items }) => !!(title || items),
  });
  readonly initTaskRequest = this.tasks.read('initTaskRequest');
  readonly sendTaskRequest = this.tasks.change('sendTaskRequest', {
    reply: 'optional',
    errorField: 'errorMessage',
  });
  readonly initEscalate = this.tasks.read('initEscalate', {
    lists: ['orgLevels', 'orgs', 'orgTypes', 'positions', 'associateSelection'],
  });
  readonly escalate = this.tasks.change('escalate', {
    reply: 'receipt',
    errorField: 'errorMessage',
  });
  readonly getAssociateSelection = this.tasks.read('getAssociateSelection', {
    lists: ['associateSelection'],
  });
  readonly misassignTask = this.tasks.takeBack('misassignTask', RECEIPT);

  // New tasks
  readonly findTemplatesByUpc = this.tasks.read('findTemplatesByUpc', {
    reply: 'optional',
    lists: ['templateList'],
  });
  readonly saveAndPerformUpcTask = this.tasks.change('saveAndPerformUpcTask', TASK_OR_NONE);
  /**
   * When the reply is opened through `TaskOpener.create`, a task without `buttonView` is accepted
   * only if the page passed along is 'task-lite'.
   */
  readonly saveAndPerformUpcTaskLite = this.lite.change('saveAndPerformUpcTaskLite', TASK_OR_NONE);
  readonly saveAndPerformUpcFailedTask = this.tasks.change(
    'saveAndPerformUpcFailedTask',
    TASK_OR_NONE,
  );
  readonly saveAndPerformBarcodeTask = this.tasks.change('saveAndPerformBarcodeTask', TASK_OR_NONE);
  readonly enterStoreTask = this.tasks.read('enterStoreTask', STORE_TASK);
  readonly getSearchingItemsForUI15 = this.tasks.read('getSearchingItemsForUI15', STORE_TASK);
  readonly saveStoreTask = this.tasks.change('saveStoreTask', RECEIPT);
  readonly previewFastTask = this.tasks.read('previewFastTask', TASK);

  /** Finds the task in `paramLong1`. The perform page goes on with the same credential, so it is completed in place. */
  findTask(credential: Credential): Promise<TaskData | null> {
    // Overwrites these three fields on the caller's own object, so anything it had in them is
    // lost. A position that is not stored goes out as an empty text.
    credential.paramString3 = this.appData.get('latitude', '');
    credential.paramString4 = this.appData.get('longitude', '');
    credential.paramString5 = appState.device_id;
    this.log.logToLocal(`find task start ${credential.paramLong1}`);
    // Must come after the assignments above, since the request is made from the credential as it
    // is now.
    return this.lists.read('findTask', TASK_OR_NONE)(credential);
  }
}
