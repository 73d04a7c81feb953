import { inject, Injectable } from '@angular/core';
import { clipboardListRoute, onDemandListRoute } from '@app/common/task-routes';
import { hasOnDemandData } from '@app/domain/clipboard/on-demand';
import { canShowClipboardTeamView } from '@app/domain/clipboard/scopes';
import { landingContainerId, mergeTaskLists } from '@app/domain/clipboard/workflow-list';
import type { DashboardData, Sow2Data } from '@app/domain/home/dashboard';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { Pages } from '@app/providers/navigation/pages';
import { TaskListsService } from './task-lists.service';

/** The filter for tasks of every status; any other filter is a status code. */
export const ALL_TASKS = 0;

/** Opens the clipboard pages of the layout in use, the present or the classic one. */
@Injectable({ providedIn: 'root' })
export class ClipboardOpener {
  private readonly appData = inject(AppDataService);
  private readonly lists = inject(TaskListsService);
  private readonly pages = inject(Pages);

  /**
   * From the task management page and the classic home: the whole store or one solution, with the team's tasks unless
   * one status is asked for.
   */
  async open(
    { landing }: DashboardData,
    filter: number,
    { solutionId, name }: { solutionId?: number; name?: string } = {},
  ): Promise<void> {
    const findTasks = async () => {
      const own = await this.lists.findScheduled('own', landing, solutionId);
      if (filter !== ALL_TASKS || !canShowClipboardTeamView()) return own;
      const team = await this.lists.findScheduled('team', landing, solutionId);
      const { regularTasksSolutionArrayTeam, regularTaskArrayTeam } = team;
      return { ...own, regularTasksSolutionArrayTeam, regularTaskArrayTeam };
    };
    await this.pages.loadAndOpen(clipboardListRoute(this.appData), findTasks, (data) => ({
      data: Object.freeze(data),
      dashboardData: { landing },
      filter,
      containerId: solutionId,
      name,
    }));
  }

  /** From the home card: the tasks of its container, with its on-demand tasks. The page loads missing ones. */
  async openScheduled(record: DashboardData): Promise<void> {
    const { landing, toDoTasksArray, toDoTasksSolutionArray, questionListTypes } = record;
    if (!landing) return;
    const containerId = landingContainerId(landing);
    const known: Sow2Data = hasOnDemandData(record)
      ? { toDoTasksArray, toDoTasksSolutionArray, questionListTypes }
      : {};
    await this.pages.loadAndOpen(
      clipboardListRoute(this.appData),
      () => this.lists.findScheduled('own', landing, containerId),
      (reply) => ({
        data: Object.freeze(mergeTaskLists(known, reply, 'own')),
        dashboardData: { landing },
        filter: ALL_TASKS,
        containerId,
      }),
    );
  }

  /** From the home card: the on-demand tasks that it has, without a request. */
  async openOnDemand(record: DashboardData, solutionId?: number): Promise<void> {
    const { landing } = record;
    if (!landing) return;
    await this.pages.open(onDemandListRoute(this.appData), {
      data: record,
      dashboardData: { landing },
      containerId: solutionId ?? landingContainerId(landing, 'MyTaskToDo'),
      tab: 'ondemand',
    });
  }
}
