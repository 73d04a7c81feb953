/*
 * Merges the home's monitor data with what MonitorCardData fetched into one entry, from which the
 * tiles, rows and filter chips are computed. An effect watches the dashboard, clears the fetched
 * data when a new load of the home arrives, and then fills the gaps: first the summary, then the
 * rows if the card has a list. Corporate users are checked for other counts and get no list.
 */
import { Component, computed, effect, inject, signal, untracked } from '@angular/core';
import { text } from '@app/common/text';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { MonitorRow } from '@app/components/monitor/monitor-row';
import { MonitorTiles } from '@app/components/monitor/monitor-tiles';
import { TodayCharts } from '@app/components/monitor/today-charts';
import { mergeMonitorSummaryReply } from '@app/domain/home/dashboard-merges';
import { WIDGET_LIST_LIMIT } from '@app/domain/home/widgets';
import {
  buildCompactPills,
  buildStatTiles,
  findMonitorContainerId,
  hasCorporateCounts,
  hasOwnCounts,
} from '@app/domain/monitor/monitor-summary';
import {
  buildMyTaskFilterChips,
  canOpenMonitorTask,
  filterMyTasks,
  flattenMyTasks,
  mergeMyTasksDetails,
  type MyTaskFilter,
  myTasksNeedDetails,
} from '@app/domain/monitor/my-tasks';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { MonitorNavService } from '@app/providers/monitor/monitor-nav.service';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { SollantWidgetBase } from '@app/widgets/shared/widget-base';
import { MonitorCardData } from './monitor-card-data';

/** How today's tasks stand: shares over all stores for users further up, else figures or rows of the own store. */
@Component({
  selector: 'app-widget-sollant-monitor-tasks',
  imports: [CardFrame, ChoiceBar, MonitorRow, MonitorTiles, TodayCharts, TranslatePipe],
  providers: [MonitorCardData],
  host: { '[attr.data-size]': 'sizeVariant()' },
  templateUrl: './monitor-tasks-card.html',
})
export class MonitorTasksCard extends SollantWidgetBase {
  protected readonly monitorNav = inject(MonitorNavService);
  private readonly own = inject(MonitorCardData);

  /**
   * Undefined until the home reports its data as ready, so no request starts from a half-loaded
   * dashboard.
   */
  private readonly homeData = computed(() => {
    const state = this.dashboard();
    return (state?.sowDataReady && state.dashboardData) || undefined;
  });
  /** Changes with each load of the home, and not when another card's data is merged in. */
  private readonly homeLoad = computed(
    () => this.homeData()?.mobileMonitorTaskEntryMap ?? this.homeData(),
  );
  /**
   * The fetched summary is empty after each startOver, so one from an earlier load is not merged
   * into new data.
   */
  private readonly data = computed(() =>
    mergeMonitorSummaryReply(this.homeData() ?? {}, this.own.summary()),
  );

  protected readonly isCorporate = computed(() => this.monitorNav.isCorporateView());
  protected readonly hasList = computed(() => !this.isCorporate() && this.sizeVariant() === '2x2');
  protected readonly containerId = computed(() =>
    findMonitorContainerId(this.data(), this.widget()?.containerXhtml),
  );
  /**
   * The map is keyed by text, hence the conversion of the id.
   */
  protected readonly entry = computed(() => {
    const entry = this.data().mobileMonitorTaskEntryMap?.[String(this.containerId())];
    return entry ? mergeMyTasksDetails(entry, this.own.details()) : undefined;
  });
  /**
   * The order matters: loading details hide even an existing entry, while an entry outranks a
   * failed summary. With no entry, a summary that is 'loaded' or 'unasked' gives 'empty'.
   */
  protected readonly state = computed(() => {
    if (this.widgetBodyLoading() || this.own.isLoadingDetails()) return 'loading';
    if (this.entry()) return 'filled';
    const progress = this.own.summaryProgress();
    return progress === 'loading' || progress === 'failed' ? progress : 'empty';
  });
  protected readonly tiles = computed(() => {
    const build = this.sizeVariant() === '1x1' ? buildCompactPills : buildStatTiles;
    return build(this.entry() ?? {});
  });

  protected readonly filter = signal<MyTaskFilter | undefined>('all');
  private readonly rows = computed(() => flattenMyTasks(this.entry() ?? {}));
  /**
   * An undefined filter counts as 'all'.
   */
  protected readonly filtered = computed(() => filterMyTasks(this.rows(), this.filter() ?? 'all'));
  protected readonly shown = computed(() => this.filtered().slice(0, WIDGET_LIST_LIMIT));
  /**
   * Counted over the unfiltered rows, so the figures stay the same whichever chip is chosen.
   */
  protected readonly chips = computed(() =>
    buildMyTaskFilterChips(this.rows()).map(({ id, labelKey, count }) => ({
      value: id,
      label: text(labelKey, { count }),
      figure: count,
    })),
  );
  protected readonly canOpen = canOpenMonitorTask;

  constructor() {
    super();
    // The load seen last. A plain variable is enough, since nothing has to react to it.
    let load: unknown;
    effect(() => {
      // These two reads just subscribe the effect: it runs again when the dashboard changes or the
      // card gains or loses its list.
      this.dashboard();
      this.hasList();
      // The calls inside read and write progress signals; if they were tracked, the card's own
      // requests would set off the effect again.
      untracked(() => {
        // Has to come before complete, which would otherwise find the old summary 'loaded' and
        // skip the request for the new load.
        if (load !== this.homeLoad()) this.own.startOver();
        load = this.homeLoad();
        void this.complete();
      });
    });
  }

  protected readonly open = () =>
    this.monitorNav.openList({
      monitorTasksData: { ...this.entry(), isRefresh: true },
      containerId: Number(this.containerId()),
      name: this.widgetDisplayTitle(),
    });

  /** The rows belong to the summary, so they are asked for after it. */
  protected async complete(): Promise<void> {
    const data = this.homeData();
    // Taken before the request, so loadSummary knows whether the card already had something to
    // show.
    const shown = this.entry();
    if (!data) return;
    const hasCounts = this.isCorporate() ? hasCorporateCounts : hasOwnCounts;
    const needsSummary = !shown || !hasCounts(shown);
    // False means that an earlier call is still waiting and will go on to the rows itself, or that
    // this reply was dropped.
    if (needsSummary && !(await this.own.loadSummary(data, shown))) return;
    // Read again, because the summary may have brought or changed the entry during the wait.
    const entry = this.entry();
    const containerId = this.containerId();
    if (this.hasList() && entry && containerId && myTasksNeedDetails(entry))
      await this.own.loadDetails(entry, containerId);
  }
}
