/*
 * Gets a task from the portal, by the id of a list item or through a request that the caller
 * supplies, and opens the page on which it is performed. Both ways go through `Portal.call` and
 * end in `show`, which decides between the page and an error message.
 */
import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { requestCredential } from '@app/common/credential';
import { taskPerformRoute } from '@app/common/task-routes';
import type { TaskData } from '@app/domain/tasks/task-data';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { AppDataService } from './app-data.service';
import { Pages } from './pages.service';
import { Answer, Portal } from './portal';
import { TaskService } from './task.service';
import { UiTool } from './ui-tool';

/** Opens tasks to be performed, from whatever list, card or code they come. */
@Injectable({ providedIn: 'root' })
export class TaskOpener {
  private readonly appData = inject(AppDataService);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly taskSvc = inject(TaskService);
  private readonly translate = inject(TranslateService);
  private readonly uiTool = inject(UiTool);

  /** The task behind a card. */
  async open(taskItem: TaskListItem): Promise<void> {
    const queryData = requestCredential({ paramLong1: taskItem.id, paramLong2: '' });
    // A missing or zero `focusId` leaves the one that `requestCredential` has given, if any.
    if ((taskItem.focusId ?? 0) > 0) queryData.focusId = Number(taskItem.focusId);
    const request = () => this.taskSvc.findTask(queryData);
    const answer = await this.portal.call(request, { slowServerWarning: true });
    await this.show(answer, { queryData, taskItem });
  }

  /** A task that the portal makes for this request. */
  async create(request: () => Promise<TaskData | null>, page?: string): Promise<void> {
    // Without a `page`, undefined is passed on, so the default of `show` applies.
    await this.show(await this.portal.call(request), {}, page);
  }

  /**
   * An answer that is `ok` but has no task means that it was not found, and the user is told. When
   * the call itself failed, nothing is shown here.
   */
  private async show(
    { ok, reply: taskData }: Answer<TaskData | null>,
    parameters: object,
    page = taskPerformRoute(this.appData),
  ): Promise<void> {
    if (taskData) await this.pages.open(page, { ...parameters, taskData });
    else if (ok) await this.uiTool.showI18nError(this.translate, 'task.taskList.cannotfindtask');
  }
}
