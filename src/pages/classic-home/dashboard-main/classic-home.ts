import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import { type Subscription, timer } from 'rxjs';
import { appState } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { syncClientNowFromApi } from '@app/common/dates/task-times';
import { text } from '@app/common/text';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { enabledLanding, homeColumns } from '@app/domain/classic-home/home-columns';
import type { DashboardData, Landing, Sow2Data } from '@app/domain/home/dashboard';
import { buildSow2Request } from '@app/domain/home/dashboard-requests';
import type { Choice } from '@app/domain/session/choice';
import { currentRole } from '@app/providers/session/current-role';
import { DashboardService } from '@app/providers/home/dashboard.service';
import { LoadErrors } from '@app/providers/home/load-errors';
import { NotificationService } from '@app/providers/messages/notification.service';
import { HomeNavigation } from '@app/providers/navigation/home-navigation';
import { Load } from '@app/providers/portal/portal';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { HomeData } from './home-data';
import { HomeWeather } from './home-weather';

/** A returning user sees the old data first: a visit that is shorter than this does not load the home again. */
const ENTRY_DELAY_MS = 2000;
const MIN_RELOAD_INTERVAL_MS = 60_000;
const WAIT = 'dashboard.dashboardNewMain.waitloading';

/**
 * Loads the classic home: its landing, which says what containers there are, then side by side the data sets of those
 * that are shown. It loads at most once a minute, except for another role.
 */
@Injectable()
export class ClassicHome {
  private readonly appData = inject(AppDataService);
  private readonly dashboard = inject(DashboardService);
  private readonly errors = inject(LoadErrors);
  private readonly navigation = inject(HomeNavigation);
  private readonly notifications = inject(NotificationService);
  private readonly uiTool = inject(UiTool);
  private readonly weather = inject(HomeWeather);

  private readonly loads = new Load();
  private readonly data = new Set<HomeData<unknown>>();
  private readonly waiting = signal(0);
  private loadedFor = '';
  private startedAt = 0;
  /** The part of the store whose key figures are shown; undefined until the user chooses one. */
  private subOrg?: Choice['value'];

  readonly landingLoad = new ListLoad();
  readonly landing = signal<Landing | null>(null);
  readonly columns = computed(() => homeColumns(this.landing()));
  /** True while any request of the newest load is running. */
  readonly isLoading = computed(() => this.waiting() > 0);

  readonly tasks = this.addData(() => this.findTasks());
  readonly figures = this.addData(() =>
    this.dashboard.findSow1Data({
      landing: this.landing(),
      subOrg: this.subOrg,
      credential: requestCredential(),
    }),
  );
  /** The home's record, for pages that take it as a parameter. */
  readonly dashboardData = computed((): DashboardData => ({ landing: this.landing() }));

  /**
   * The data of a container, asked for at once and again with every load of the home. Call it in a field initializer of
   * the container, or of a service that several containers share.
   */
  addData<Reply>(request: () => Promise<Reply>): HomeData<Reply> {
    const data = new HomeData(this, request);
    this.data.add(data);
    inject(DestroyRef).onDestroy(() => this.data.delete(data));
    if (this.landing()) void data.refresh();
    return data;
  }

  /** Loads the key figures of a part of the store. After a failure, the shown figures stay. */
  async showPart(subOrg: Choice['value'] | undefined): Promise<void> {
    const before = this.subOrg;
    this.subOrg = subOrg;
    if (!(await this.figures.refresh()) && this.subOrg === subOrg) this.subOrg = before;
  }

  /** Call this each time the page is entered, and unsubscribe when it is left. */
  enter(): Subscription | void {
    const isUrgent = !this.landing() || appState.pendingRoleSwitchHomeRefresh;
    if (isUrgent) return void this.load();
    return timer(ENTRY_DELAY_MS).subscribe(() => void this.load());
  }

  async load({ force = appState.pendingRoleSwitchHomeRefresh } = {}): Promise<void> {
    if (!UiTool.connected) {
      if (!this.landing()) {
        this.landingLoad.reason.set(text('common.networkError'));
        this.landingLoad.state.set('failed');
      }
      return this.navigation.signalHomeRoleScopedReady();
    }
    void this.notifications.notifyRefresh();
    const role = currentRole();
    const isRecent = Date.now() - this.startedAt < MIN_RELOAD_INTERVAL_MS;
    if (role !== this.loadedFor) this.startOver();
    else if (this.isLoading() || (isRecent && !force)) return;
    this.loadedFor = role;
    this.startedAt = Date.now();
    void this.weather.load();
    await this.loadAll();
  }

  async refresh(): Promise<void> {
    if (this.isLoading()) this.uiTool.toast(WAIT);
    else await this.load();
  }

  /** Counts a request as part of the running load. Requests of the previous role no longer count. */
  async follow<Result>(request: Promise<Result>): Promise<Result> {
    const isSameRole = this.loads.current();
    this.waiting.update((count) => count + 1);
    return request.finally(() => {
      if (isSameRole()) this.waiting.update((count) => count - 1);
    });
  }

  showError(error: unknown): void {
    this.errors.showOnce(error);
  }

  /** Wraps a link to a page that takes the home's data: while that is loading, the user is asked to wait. */
  whenLoaded(open: () => unknown): () => unknown {
    return () => (this.isLoading() ? this.uiTool.toast(WAIT) : open());
  }

  /** Wraps a link to tasks: some may be done when the user comes back, long before the home loads again. */
  openingTasks(open: () => Promise<unknown>): () => unknown {
    return this.whenLoaded(async () => {
      await open();
      if (appState.userInfo && UiTool.connected) await this.tasks.update();
    });
  }

  private startOver(): void {
    this.loads.begin();
    this.waiting.set(0);
    this.subOrg = undefined;
    this.landingLoad.cancel();
    this.landing.set(null);
    for (const data of this.data) data.startOver();
  }

  private async loadAll(): Promise<void> {
    const isSameRole = this.loads.current();
    this.errors.nextLoad();
    const { ok, reply, error } = await this.follow(
      this.landingLoad.call(() => this.dashboard.enterDashboard(requestCredential()), {
        silent: true,
      }),
    );
    if (ok) {
      const isOn = this.appData.moduleEnabled.bind(this.appData);
      this.landing.set(enabledLanding(reply.landing ?? {}, isOn));
      const others = [...this.data].filter((data) => data !== this.tasks);
      for (const data of others) void data.refresh();
      await this.tasks.refresh();
    } else if (isSameRole()) {
      this.startedAt = 0;
      if (error) this.showError(error);
    }
    if (isSameRole()) this.navigation.signalHomeRoleScopedReady();
  }

  private async findTasks(): Promise<Sow2Data> {
    const reply = await this.dashboard.findSow2Data(
      buildSow2Request({ landing: this.landing() }, requestCredential()),
    );
    syncClientNowFromApi(reply.currentClientTimeMillis);
    return reply;
  }
}
