import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { isSameValue } from '@app/common/records';
import { PerformRoute, taskPerformRoute } from '@app/common/task-routes';
import type { OfflineTaskEntry } from '@app/domain/tasks/offline-list';
import type { TaskData } from '@app/domain/tasks/task-data';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { Pages, ParametersOf } from '@app/providers/navigation/pages';
import type { CallOptions } from '@app/providers/portal/portal';
import { TaskService } from './task.service';
import { UiTool } from '@app/providers/ui/ui-tool';

/** The page of tasks that come without actions. */
const LIGHT = 'task-lite';

/** Opens tasks to be performed, from whatever list, card or code they come. */
@Injectable({ providedIn: 'root' })
export class TaskOpener {
  private readonly appData = inject(AppDataService);
  private readonly pages = inject(Pages);
  private readonly taskSvc = inject(TaskService);
  private readonly uiTool = inject(UiTool);

  /** The task behind a card: the copy that this device keeps, else the portal's. */
  async open(taskItem: TaskListItem): Promise<void> {
    const queryData = requestCredential({ paramLong1: taskItem.id, paramLong2: '' });
    if ((taskItem.focusId ?? 0) > 0) queryData.focusId = Number(taskItem.focusId);
    const { offlineTask } = taskItem;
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

  /** A task that the portal makes for this request. */
  async create(request: () => Promise<TaskData | null>, page?: PerformRoute): Promise<void> {
    const taskData = await this.find(request, {}, page === LIGHT);
    if (taskData) await this.perform({ taskData }, page);
  }

  /** The task that the portal answers. Where there is none to work with, the user reads that. */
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
    await this.pages.open(page, parameters);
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
