import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import type { MonitorOneTaskData } from '@app/domain/monitor/monitored-task';
import { MonitorTaskService } from '@app/providers/monitor/monitor-task.service';
import { Pages } from '@app/providers/navigation/pages';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { AbandonSheet } from './abandon.sheet';
import { InstancesSheet } from './instances.sheet';

/** What a supervisor can do to a task across stores. Each action resolves with whether the page is out of date. */
@Injectable()
export class OneTaskActions {
  private readonly monitor = inject(MonitorTaskService);
  private readonly pages = inject(Pages);
  private readonly sheets = inject(Sheets);
  private readonly uiTool = inject(UiTool);
  private readonly load = new ListLoad();

  async abandon(data: MonitorOneTaskData): Promise<boolean> {
    const found = await this.find(this.monitor.findSow2MonitorTaskAbandonableDataForOneTask, data);
    if (!found) return false;
    const task = { ...data, abandonableListOfSelectedTask: found.abandonableListOfSelectedTask };
    const isAbandoned = await this.sheets.open(AbandonSheet, { task });
    if (isAbandoned) this.uiTool.toast('monitorTask.abandonSuccessful');
    // After a refusal or without an answer too, the page is out of date.
    return isAbandoned !== undefined;
  }

  async reassign(data: MonitorOneTaskData): Promise<boolean> {
    const found = await this.find(this.monitor.findSow2MonitorTaskEscalatableDataForOneTask, data);
    if (!found) return false;
    const chosen = await this.sheets.open(InstancesSheet, {
      titleKey: 'task.taskQuestionList.EditAssignee',
      instances: found.escalatableListOfSelectedTask ?? [],
      isChoice: true,
    });
    if (!chosen) return false;
    const credential = requestCredential({ paramLong1: chosen.sopnodeId });
    await this.pages.loadAndOpen(
      'monitor-task-store-reassign-selector',
      () => this.monitor.clickReassignSow2MonitorTaskForOneTaskV2(credential),
      (taskData) => ({ taskData }),
    );
    // That page can also be left after a reassignment whose answer was lost.
    return true;
  }

  private async find(
    operation: (request: MonitorOneTaskData) => Promise<MonitorOneTaskData>,
    data: MonitorOneTaskData,
  ): Promise<MonitorOneTaskData | undefined> {
    const request = () => operation({ ...data, credential: requestCredential() });
    return (await this.load.call(request, { overlay: true })).reply;
  }
}
