import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { businessOutline } from 'ionicons/icons';
import { requestCredential } from '@app/common/credential';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { ListState } from '@app/components/controls/list-state/list-state';
import { ListEnd } from '@app/components/controls/long-list/long-list';
import { PageHeader } from '@app/components/controls/page-bars';
import { PullRefresh } from '@app/components/controls/pull-refresh/pull-refresh';
import { MonitorRow } from '@app/components/monitor/monitor-row';
import { StatusLine } from '@app/components/monitor/status-line';
import { TodayCharts } from '@app/components/monitor/today-charts';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import { countOf, type MonitorTaskItem } from '@app/domain/monitor/monitor-entry';
import { buildOneTaskDetailRequest } from '@app/domain/monitor/one-task';
import { nodeComplianceList, nodeStatusList } from '@app/domain/monitor/status-segments';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { DashboardService } from '@app/providers/home/dashboard.service';
import { MonitorTaskService } from '@app/providers/monitor/monitor-task.service';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { UiTool } from '@app/providers/ui/ui-tool';
import { periodList } from '../period-list';

const COUNTS = { 1: 'countActive', 2: 'countFuture', 3: 'countPast' } as const;

/** The monitored tasks across all stores, for a user above store level. */
@Component({
  selector: 'app-monitor-task-store',
  imports: [
    ChoiceBar,
    CommonFooter,
    CommonHeader,
    IonContent,
    PageHeader,
    IonIcon,
    IonToolbar,
    ListEnd,
    ListState,
    MonitorRow,
    PullRefresh,
    StatusLine,
    TodayCharts,
    TranslatePipe,
  ],
  templateUrl: './monitor-task-store.page.html',
})
export class MonitorTaskStorePage {
  private readonly monitor = inject(MonitorTaskService);
  private readonly pages = inject(Pages);
  private readonly uiTool = inject(UiTool);

  protected readonly list = periodList(currentPage('monitor-task-store').parameters, {
    field: 'monitorTaskDetailsMap',
    find: inject(DashboardService).findSow2MonitorTaskMainData,
    count: (entry, period) => countOf(entry[COUNTS[period]]),
  });
  protected readonly statusesOf = nodeStatusList;
  protected readonly complianceOf = nodeComplianceList;

  constructor() {
    addIcons({ businessOutline });
  }

  protected async openDetail(row: MonitorTaskItem): Promise<void> {
    const request = buildOneTaskDetailRequest(this.list.entry(), row);
    const { ok, reply } = await this.pages.loadFor('monitor-task-store-detail', () =>
      this.monitor.findSow2MonitorTaskMainDataForOneTaskV2({
        credential: requestCredential(),
        ...request,
      }),
    );
    if (!ok) return;
    if (!reply) return this.uiTool.warn('task.taskList.cannotfindtask');
    await this.pages.open('monitor-task-store-detail', {
      taskDetailStoreData: reply,
      taskName: row.sopName ?? '',
    });
  }

  protected async openByOrg(): Promise<void> {
    const request = { ...this.list.entry(), credential: requestCredential() };
    await this.pages.loadAndOpen(
      'monitor-task-by-org',
      () => this.monitor.findSow2MonitorTaskDataByOrgV2(request),
      (taskOrgData) => ({ taskOrgData }),
    );
  }
}
