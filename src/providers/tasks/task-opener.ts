import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { isSameValue } from '@app/common/records';
import { PerformRoute, taskPerformRoute } from '@app/common/task-routes';
import type { Credential } from '@app/domain/session/credential';
import type { OfflineTaskEntry } from '@app/domain/tasks/offline-list';
import type { TaskData } from '@app/domain/tasks/task-data';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { AppDataService } from '@app/providers/storage/app-data.service';
import type { ParametersOf } from '@app/providers/navigation/page-contracts';
import { Pages } from '@app/providers/navigation/pages';
import type { CallOptions } from '@app/providers/portal/portal';
import { TaskService } from './task.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { WaitingTasks } from './waiting-tasks';

/** The page of tasks that come without actions. */
const LITE_TASK_PAGE = 'task-lite';

/** Opens tasks to be performed, from whatever list, card or code they come. */
@Injectable({ providedIn: 'root' })
export class TaskOpener {
  private readonly appData = inject(AppDataService);
  private readonly pages = inject(Pages);
  private readonly taskSvc = inject(TaskService);
  private readonly uiTool = inject(UiTool);
  private readonly waitingTasks = inject(WaitingTasks);
  private prepareReplacement?: (task: TaskData) => Promise<boolean>;

  /**
   * Registers the page that shows a task, and returns a function that ends the registration. `prepareReplacement`
   * resolves with true where the page shows the task to be opened, and can be replaced without losing answers.
   */
  registerOpenPage(prepareReplacement: (task: TaskData) => Promise<boolean>): () => void {
    this.prepareReplacement = prepareReplacement;
    return () => {
      if (this.prepareReplacement === prepareReplacement) this.prepareReplacement = undefined;
    };
  }

  /** Opens the task behind a card: the copy that this device keeps for work without a network, else the portal's. */
  async open(taskItem: TaskListItem): Promise<void> {
    const queryData = requestCredential({ paramLong1: taskItem.id, paramLong2: '' });
    if ((taskItem.focusId ?? 0) > 0) queryData.focusId = Number(taskItem.focusId);
    const offlineTask = taskItem.offlineTask ?? this.waitingCopyOf(taskItem);
    const copy = offlineTask && (await this.readCopy(offlineTask));
    if (copy) return this.perform({ taskData: copy, queryData, offlineTask });
    taskItem.offlineTask = null;
    const request = () => this.taskSvc.findTask(queryData);
    const taskData = await this.find(request, { slowServerWarning: true });
    if (!taskData) return;
    // Grind logs are kept on a screen of their own.
    if (this.isGrindLog(taskData)) await this.pages.open('record-grind', { isDeepLink: false });
    else await this.perform({ taskData, queryData, taskItem });
  }

  /** Opens the same performance of a task again, whatever the lists show. */
  async openAgain(task: TaskData): Promise<void> {
    const queryData = credentialOf(task);
    const taskData = await this.find(() => this.taskSvc.findTask(queryData));
    if (taskData) await this.perform({ taskData, queryData });
  }

  /** Opens a task that the portal creates by this request. */
  async create(request: () => Promise<TaskData | null>, page?: PerformRoute): Promise<void> {
    const taskData = await this.find(request, {}, page === LITE_TASK_PAGE);
    if (taskData) await this.perform({ taskData }, page);
  }

  /** The task in the portal's reply. If it has none that can be worked on, the user is told. */
  async find(
    request: () => Promise<TaskData | null>,
    options?: CallOptions,
    isLight = false,
  ): Promise<TaskData | undefined> {
    const page = taskPerformRoute(this.appData);
    const { ok, reply } = await this.pages.loadFor(page, request, options);
    if (!ok) return undefined;
    if (reply && (reply.buttonView || isLight)) return reply;
    this.uiTool.warn('task.taskList.cannotfindtask');
    return undefined;
  }

  async perform(
    parameters: ParametersOf<PerformRoute>,
    page = taskPerformRoute(this.appData),
  ): Promise<void> {
    // Two open pages with one task would each save answers of their own.
    const isShown = await this.prepareReplacement?.(parameters.taskData);
    await this.pages[isShown ? 'replace' : 'open'](page, parameters);
  }

  /** With a network the task comes from the portal, and its page asks about the answers that wait. */
  private waitingCopyOf(taskItem: TaskListItem): OfflineTaskEntry | undefined {
    return UiTool.connected ? undefined : this.waitingTasks.find(taskItem);
  }

  private isGrindLog({ baseQuestionTypeId }: TaskData): boolean {
    return isSameValue(baseQuestionTypeId, this.appData.getNumber('GRIND_LOG_TASK_TYPE', 0));
  }

  private async readCopy(entry: OfflineTaskEntry): Promise<TaskData | undefined> {
    try {
      return await this.appData.readOfflineTask(entry);
    } catch {
      this.uiTool.warn('task.taskList.copyNotLoaded');
      return undefined;
    }
  }
}

/** Names this performance of the task, with the rights with which it was performed. */
export function credentialOf({ credential, nodeId, nodeDetailId }: TaskData): Credential {
  const ids = { paramLong1: nodeId, paramLong2: nodeDetailId };
  return credential ? { ...credential, ...ids } : requestCredential(ids);
}
