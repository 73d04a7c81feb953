/*
 * Lists the tasks of one container from dashboard data that is either handed over by the opener or
 * loaded here. Both sources end in show, which stores the data in one signal; the task list and
 * the overdue count are derived from it. Returning to the page or pulling the list down starts a
 * refresh, and a failed refresh leaves the stored data as they are.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { requestCredential } from '@app/common/credential';
import { syncClientNowFromApi } from '@app/common/dates/task-times';
import { pause } from '@app/common/pause';
import { PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { ListState } from '@app/components/controls/list-state/list-state';
import { ListBlock } from '@app/components/controls/long-list/list-block';
import { ListEnd, longList } from '@app/components/controls/long-list/long-list';
import { PullRefresh } from '@app/components/controls/pull-refresh/pull-refresh';
import { TaskCard } from '@app/components/tasks/task-card/task-card';
import type { Sow2Data } from '@app/domain/home/dashboard';
import { buildToDoSow2Request } from '@app/domain/home/dashboard-requests';
import { toDoTasks } from '@app/domain/tasks/task-lists';
import { itemStatusIdV20, TaskStatusIdV20 } from '@app/domain/tasks/task-status';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { DashboardService } from '@app/providers/home/dashboard.service';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { currentPage } from '@app/providers/navigation/pages';
import { TaskOpener } from '@app/providers/tasks/task-opener';
import { UiTool } from '@app/providers/ui/ui-tool';

/** Hides the refresh spinner even if the portal never answers. */
const MAX_PULL_MS = 15_000;

/** The on-demand tasks of one dashboard container. */
@Component({
  selector: 'app-my-task-todo',
  imports: [
    CommonHeader,
    IonContent,
    PageHeader,
    IonToolbar,
    ListBlock,
    ListEnd,
    ListState,
    PullRefresh,
    TaskCard,
    TranslatePipe,
  ],
  templateUrl: './my-task-todo.page.html',
})
export class MyTaskTodoPage {
  protected readonly opener = inject(TaskOpener);
  private readonly dashboard = inject(DashboardService);
  private readonly parameters = currentPage('my-task-todo').parameters;

  private readonly sow2data = signal<Sow2Data>({});
  protected readonly load = new ListLoad(() => [this.sow2data]);
  protected readonly name = this.parameters.name;
  protected readonly tasks = computed(() =>
    toDoTasks(this.sow2data(), this.parameters.containerId),
  );
  protected readonly list = longList(this.tasks);
  /**
   * Counts over the full list of tasks, not over the long list that is built from it for display.
   */
  protected readonly overdue = computed(
    () => this.tasks().filter((task) => itemStatusIdV20(task) === TaskStatusIdV20.OVERDUE).length,
  );
  /**
   * Not readonly, because findTasks fills it in when the page was opened without it.
   */
  private dashboardData = this.parameters.dashboardData;

  constructor() {
    // Data from the opener are shown at once and save a request.
    const { data } = this.parameters;
    if (data) this.show(data);
    else void this.refresh();
    // Tasks may have been completed on another page. Without a network the list stays unchanged.
    onReturn(() => {
      // An empty list is refreshed even without a network, since there is nothing to preserve.
      if (UiTool.connected || !this.tasks().length) void this.refresh();
    });
  }

  /**
   * Ends with whichever comes first. The race does not stop a slow refresh, so its reply can still
   * update the list after the spinner has gone.
   */
  protected readonly pull = (): Promise<unknown> =>
    Promise.race([this.refresh(), pause(MAX_PULL_MS)]);

  protected async refresh(): Promise<void> {
    const answer = await this.load.call(() => this.findTasks());
    if (answer.ok) this.show(answer.reply);
  }

  /** A deep link skips the home page, so the dashboard may not be loaded. */
  private async findTasks(): Promise<Sow2Data> {
    // Assigned only after a successful reply, so later refreshes reuse the data, while a failed
    // request is made again next time.
    this.dashboardData ??= await this.dashboard.enterDashboard(requestCredential());
    return this.dashboard.findSow2Data(
      buildToDoSow2Request(this.dashboardData, requestCredential()),
    );
  }

  private show(data: Sow2Data): void {
    // Comes before the new data are stored, so that whatever they trigger already uses the
    // portal's time.
    syncClientNowFromApi(data.currentClientTimeMillis);
    // Needed here because data from the opener never pass through load.call.
    this.load.setLoaded();
    this.sow2data.set(data);
  }
}
