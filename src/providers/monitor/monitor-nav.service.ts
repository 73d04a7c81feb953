import { inject, Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { taskPerformRoute } from '@app/common/task-routes';
import type { MonitorTaskEntry, MonitorTaskItem } from '@app/domain/monitor/monitor-entry';
import { isMonitorCorporateView } from '@app/domain/monitor/monitor-summary';
import { isViewableTaskData } from '@app/domain/monitor/my-tasks';
import { itemStatusIdV20, TaskStatusIdV20 } from '@app/domain/tasks/task-status';
import { Pages } from '@app/providers/navigation/pages';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { TaskService } from '@app/providers/tasks/task.service';
import { UiTool } from '@app/providers/ui/ui-tool';

export interface MonitorListNav {
  /** What the portal counts for the container. */
  monitorTasksData: MonitorTaskEntry;
  containerId: number;
  /** The container's title, where the opener knows one. */
  name?: string;
}

type Id = number | string | null | undefined;

const NOT_FOUND = 'task.taskList.cannotfindtask';

/** The ways into the monitor, and from there to a task, which a supervisor only reads. */
@Injectable({ providedIn: 'root' })
export class MonitorNavService {
  private readonly appData = inject(AppDataService);
  private readonly pages = inject(Pages);
  private readonly taskSvc = inject(TaskService);
  private readonly uiTool = inject(UiTool);

  isCorporateView(): boolean {
    const summaryLevel = this.appData.getNumber('MONITOR_BY_SUMMARY_ORG_LEVEL', 0);
    return isMonitorCorporateView(appState.userInfo?.currentOrgLevel, summaryLevel);
  }

  async openList(nav: MonitorListNav): Promise<void> {
    await this.pages.open(this.isCorporateView() ? 'monitor-task-store' : 'monitor-task', nav);
  }

  openRow(row: MonitorTaskItem): Promise<void> {
    return this.view(row.nodeInsId, row.nodeDetailId, { taskItem: row });
  }

  openInstance(nodeId: Id, nodeDetailId?: Id): Promise<void> {
    return this.view(nodeId, nodeDetailId, {});
  }

  /** The questions of an instance without their answers. */
  openTemplate(nodeId: Id): Promise<void> {
    return this.view(nodeId, null, { fromTemplate: true });
  }

  private async view(
    paramLong1: Id,
    paramLong2: Id,
    opening: { taskItem?: MonitorTaskItem; fromTemplate?: true },
  ): Promise<void> {
    const queryData = requestCredential({ paramLong1, paramLong2, paramBool1: false });
    const page = taskPerformRoute(this.appData);
    const result = await this.pages.loadFor(page, () => this.taskSvc.findTask(queryData));
    if (!result.ok) return;
    const taskData = result.reply;
    if (!taskData) return this.uiTool.warn(NOT_FOUND);
    if (isViewableTaskData(taskData))
      await this.pages.open(page, {
        ...opening,
        taskData,
        queryData,
        viewOnly: true,
        fromMme: true,
      });
    else if (itemStatusIdV20(opening.taskItem ?? {}) === TaskStatusIdV20.EXPIRED)
      this.uiTool.toast('sollant.widgets.monitor.expiredNotOpenable');
    else this.uiTool.warn(NOT_FOUND);
  }
}
