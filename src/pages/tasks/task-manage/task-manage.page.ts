/*
 * Loads the data of the dashboard and derives from it which task cards the page has. The loaded
 * data is kept in one signal, from which the cards and the check for an empty page are computed.
 * The load's state supplies the rest, such as the title while loading. The first load starts
 * through the page's lifecycle, not directly in the constructor.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { appState } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { text } from '@app/common/text';
import { PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { ListState } from '@app/components/controls/list-state/list-state';
import { loadingTitle } from '@app/components/controls/list-state/loading-title';
import type { DashboardData, Sow2Data } from '@app/domain/home/dashboard';
import { taskCards } from '@app/domain/tasks/task-cards';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { DashboardService } from '@app/providers/home/dashboard.service';
import { whileShown } from '@app/providers/navigation/page-lifecycle';
import { ClipboardCard } from './clipboard-card';
import { MonitorCard } from './monitor-card';
import { ReportsCard } from './reports-card';
import { SensorsCard } from './sensors-card';

/** The overview of tasks, with a card for each kind that the user's dashboard has. */
@Component({
  selector: 'app-task-manage',
  imports: [
    ClipboardCard,
    CommonFooter,
    CommonHeader,
    IonContent,
    PageHeader,
    ListState,
    MonitorCard,
    ReportsCard,
    SensorsCard,
    TranslatePipe,
  ],
  templateUrl: './task-manage.page.html',
})
export class TaskManagePage {
  private readonly dashboard = inject(DashboardService);

  /**
   * Given as a function because the signal is a later field and does not exist yet at this point.
   */
  protected readonly load = new ListLoad(() => [this.loaded]);
  /**
   * Null until a load succeeds. Both parts are set together, so the cards do not combine the
   * replies of different loads.
   */
  protected readonly loaded = signal<{ dashboardData: DashboardData; sow2data: Sow2Data } | null>(
    null,
  );
  protected readonly cards = computed(() => {
    const data = this.loaded();
    return data && taskCards(data.dashboardData, data.sow2data, appState.userInfo);
  });
  /**
   * Also true before anything is loaded, as there are no cards then. By itself it does not tell an
   * empty dashboard from one that is still loading.
   */
  protected readonly isEmpty = computed(() => !Object.values(this.cards() ?? {}).some(Boolean));
  protected readonly title = computed(() =>
    loadingTitle(text('additionalTranslation.TaskManagement'), this.load.state() === 'loading'),
  );

  constructor() {
    whileShown(() => {
      // Data that is already there is kept, so this starts a load only as long as none has
      // succeeded.
      if (!this.loaded()) void this.refresh();
    });
  }

  protected async refresh(): Promise<void> {
    const { ok, reply } = await this.load.call(async () => {
      // The two requests cannot run side by side, since the second one is built from the reply to
      // the first.
      const dashboardData = await this.dashboard.enterDashboard(requestCredential());
      // The credential comes after the spread, so it replaces one that the dashboard data may
      // contain.
      const request = {
        ...dashboardData,
        credential: requestCredential(),
        singleRequestForMonitor: true,
      };
      return { dashboardData, sow2data: await this.dashboard.findSow2Data(request) };
    });
    // After a failure the earlier data stays, and with it the cards.
    if (ok) this.loaded.set(reply);
  }
}
