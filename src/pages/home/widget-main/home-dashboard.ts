import { computed, inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import type { DashboardData } from '@app/domain/home/dashboard';
import { layoutOf, mergeLayoutForContext } from '@app/domain/home/dashboard-merges';
import { allWidgets } from '@app/domain/home/dashboard-requests';
import type { SliceName } from '@app/domain/home/dashboard-state';
import { homeGrid } from '@app/domain/home/home-grid';
import { HomeContext, isHomeContext, widgetNeedsSowData } from '@app/domain/home/widgets';
import { currentRole } from '@app/providers/session/current-role';
import { DevicePosition } from '@app/providers/devices/device-position';
import { DashboardService } from '@app/providers/home/dashboard.service';
import { LoadErrors } from '@app/providers/home/load-errors';
import { HomeNavigation } from '@app/providers/navigation/home-navigation';
import { type CallOptions, Load } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';
import { SollantWidgetDashboardContext } from '@app/widgets/shared/dashboard-context';
import { DataSets } from './data-sets';
import { HomeSlices } from './home-slices';

/** Loaded even if no card shows them: the header and single cards elsewhere in the app read them too. */
const ALWAYS: readonly SliceName[] = ['schedule', 'requests', 'sensors'];
/** Opening the home loads it; a forced load within this time would only repeat that. */
const MIN_RELOAD_INTERVAL_MS = 1000;

/**
 * Loads the home: first its layout, then in parallel what the cards show. Each part is loaded separately, and a newer
 * load replaces only the older load of the same part, so that every wait ends.
 */
@Injectable()
export class HomeDashboard {
  private readonly context = inject(SollantWidgetDashboardContext);
  private readonly dashboard = inject(DashboardService);
  private readonly dataSets = inject(DataSets);
  private readonly errors = inject(LoadErrors);
  private readonly navigation = inject(HomeNavigation);
  private readonly position = inject(DevicePosition);
  private readonly slices = inject(HomeSlices);

  readonly layout = new ListLoad();
  readonly homeContext = computed(() => this.context.snapshot()?.homeContext ?? 'AWAY');
  readonly grid = computed(() => homeGrid(this.context.snapshot()));
  readonly schedule = computed(() => this.context.snapshot()?.schedule);

  private readonly loads = new Load();
  private running?: Promise<void>;
  private startedAt = 0;
  private loadedFor = '';

  /**
   * Loads again in the background; without a network the cards stay as they are. With `force`, and for another user or
   * role, it starts over with an empty home.
   */
  async load({ force = false } = {}): Promise<void> {
    const role = currentRole();
    const isOther = role !== this.loadedFor;
    const isJustLoaded = Date.now() - this.startedAt < MIN_RELOAD_INTERVAL_MS;
    const isEnough = force ? isJustLoaded : this.running || !UiTool.connected;
    if (!isOther && (isEnough || this.awaitsLayout())) return;
    if (isOther || force) this.startOver();
    this.loadedFor = role;
    this.startedAt = Date.now();
    void this.position.findForTasks();
    await this.run(this.loadAll());
  }

  /** A running load may miss what the user does on other pages, so the next one does not wait for it. */
  forgetRunningLoad(): void {
    if (!this.awaitsLayout()) this.running = undefined;
  }

  /**
   * Loads the layout of the other place, and what its cards show; until then, the home stays as it is. The first layout
   * is requested even for the place that seems to be shown: otherwise the portal's own choice would replace the user's.
   */
  async selectHomeContext(homeContext: HomeContext): Promise<void> {
    if (!this.hasLayout()) await this.run(this.loadAll(homeContext));
    else if (homeContext !== this.homeContext()) await this.run(this.loadOtherPlace(homeContext));
  }

  /** Removes everything of the user after a logout. */
  clear(): void {
    this.loads.cancel();
    this.layout.cancel();
    this.slices.startOver();
    this.dataSets.startOver();
    this.loadedFor = '';
    this.context.clear();
  }

  private hasLayout(): boolean {
    return !!this.context.snapshot()?.dashboardData;
  }

  /**
   * The cards are asked for after the layout, so they miss nothing yet. A second request would name the place with
   * which the app starts, and the portal could take that for the user's choice.
   */
  private awaitsLayout(): boolean {
    return !!this.running && !this.hasLayout();
  }

  /** Only the newest load ends the loading state. */
  private async run(load: Promise<void>): Promise<void> {
    this.running = load;
    await load.finally(() => {
      if (this.running === load) this.running = undefined;
    });
  }

  private startOver(): void {
    this.errors.startOver();
    this.slices.startOver();
    this.dataSets.startOver();
    this.context.publish({ dashboardData: null });
  }

  private async loadAll(chosen?: HomeContext): Promise<void> {
    const isNewest = this.loads.begin();
    this.errors.nextLoad();
    const answer = await this.findLayout(chosen);
    if (answer.ok) {
      const homeContext = chosen ?? answer.reply.sollant30LayoutMode;
      const data = this.takeLayout(layoutOf(answer.reply));
      if (isHomeContext(homeContext)) this.context.publish({ homeContext });
      const shown = this.slices.shownBy(allWidgets(data).map(({ widgetCode }) => widgetCode));
      await this.fillCards(new Set([...ALWAYS, ...shown]));
    }
    if (isNewest()) this.navigation.signalHomeRoleScopedReady();
  }

  private async loadOtherPlace(homeContext: HomeContext): Promise<void> {
    this.errors.nextLoad();
    const answer = await this.findLayout(homeContext, { overlay: true });
    if (!answer.ok) return;
    this.context.publish({ homeContext });
    const known = this.context.snapshot()?.dashboardData ?? {};
    this.takeLayout(mergeLayoutForContext(known, answer.reply));
    const codes = this.grid().map(({ widget }) => widget.widgetCode);
    const names = this.slices.shownBy(codes);
    this.context.invalidate(...names);
    if (!codes.some(widgetNeedsSowData)) return void this.slices.load(...names);
    this.context.publish({ sowDataReady: false });
    await this.fillCards(new Set(names));
  }

  /** `manageRequests` loads last: the portal counts those requests between two days that come with the data sets. */
  private async fillCards(slices: Set<SliceName>): Promise<void> {
    const needsDays = slices.delete('manageRequests');
    void this.slices.load(...slices);
    if ((await this.dataSets.load()) && needsDays) void this.slices.load('manageRequests');
  }

  private async findLayout(place = this.homeContext(), options: CallOptions = {}) {
    const request = () => this.dashboard.loadingDashboard(requestCredential(), place);
    const answer = await this.layout.call(request, { ...options, silent: true });
    if (answer.error) {
      this.errors.showOnce(answer.error);
      this.startedAt = 0;
    }
    return answer;
  }

  /** Keeps the data of the data sets until they are loaded again. */
  private takeLayout(layout: DashboardData): DashboardData {
    const known = this.context.snapshot()?.dashboardData;
    const dashboardData = { ...known, ...layout, credential: requestCredential() };
    this.context.publish({ dashboardData });
    return dashboardData;
  }
}
