import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { ListState } from '@app/components/controls/list-state/list-state';
import { ListEnd } from '@app/components/controls/long-list/long-list';
import { PageHeader } from '@app/components/controls/page-bars';
import { PullRefresh } from '@app/components/controls/pull-refresh/pull-refresh';
import { MonitorRow } from '@app/components/monitor/monitor-row';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { MonitorTaskItem } from '@app/domain/monitor/monitor-entry';
import { canOpenMonitorTask } from '@app/domain/monitor/my-tasks';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { DashboardService } from '@app/providers/home/dashboard.service';
import { MonitorNavService } from '@app/providers/monitor/monitor-nav.service';
import { currentPage } from '@app/providers/navigation/pages';
import { periodList } from '../period-list';

/** The monitored tasks of the user's own store or department. */
@Component({
  selector: 'app-monitor-task',
  imports: [
    ChoiceBar,
    CommonHeader,
    IonContent,
    PageHeader,
    IonToolbar,
    ListEnd,
    ListState,
    MonitorRow,
    PullRefresh,
    TranslatePipe,
  ],
  templateUrl: './monitor-task.page.html',
})
export class MyTasksMonitorPage {
  private readonly monitorNav = inject(MonitorNavService);

  protected readonly nav = currentPage('monitor-task').parameters;
  protected readonly list = periodList(this.nav, {
    field: 'myTasksDetailsMap',
    find: inject(DashboardService).findSow2MonitorTaskMainDataMyTasks,
    count: (entry, period) => entry.myTasksDetailsMap?.[period]?.length ?? 0,
  });
  protected readonly canOpen = canOpenMonitorTask;

  /** Without `nodeDetailId`, the portal chooses which performance of the task it shows. */
  protected open(row: MonitorTaskItem): Promise<void> {
    return this.monitorNav.openRow({ ...row, nodeDetailId: null });
  }
}
