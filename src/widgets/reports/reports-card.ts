/*
 * Shows the user's reports from the home's dashboard record and asks for them itself when that
 * record has none. An effect watches for such a record and starts the request; its reply is kept
 * in a signal of its own and merged with the record, and every list, count and tab is derived from
 * the merged data. The frame's state weighs the rows already at hand against the progress of that
 * request. When the home delivers reports after all, the request is cancelled and its reply
 * dropped, so the two sources do not mix.
 */
import { Component, computed, effect, inject, signal, untracked } from '@angular/core';
import { clientNowForClipboard } from '@app/common/dates/task-times';
import { text } from '@app/common/text';
import { type BarChoice, ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { ReportRow } from '@app/components/reports/report-row';
import type { Sow2Data } from '@app/domain/home/dashboard';
import { mergeReportsReply } from '@app/domain/home/dashboard-merges';
import { hasReportSlices } from '@app/domain/home/dashboard-requests';
import { WIDGET_LIST_LIMIT } from '@app/domain/home/widgets';
import {
  type ReportSegment,
  reportsDueToday,
  scheduledReports,
  unscheduledReports,
} from '@app/domain/reports/report-lists';
import { reportStatus, reportStatusPill, reportTimeRange } from '@app/domain/reports/report-status';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { LoadErrors } from '@app/providers/home/load-errors';
import { Pages } from '@app/providers/navigation/pages';
import { ReportListOpener } from '@app/providers/reports/report-list-opener';
import { ReportOpener } from '@app/providers/reports/report-opener';
import { currentTime } from '@app/providers/ui/current-time';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { CompactRow } from '@app/widgets/shared/compact-row';
import { SollantWidgetBase } from '@app/widgets/shared/widget-base';

const COMPACT_ROWS = 2;
const UNSCHEDULED_ROWS = 5;

/** The next reports; in the large size those of today and those for any time, under two tabs. */
@Component({
  selector: 'app-widget-sollant-reports',
  imports: [CardFrame, ChoiceBar, CompactRow, ReportRow, TranslatePipe],
  host: { '[attr.data-size]': 'sizeVariant()' },
  templateUrl: './reports-card.html',
})
export class ReportsCard extends SollantWidgetBase {
  private readonly errors = inject(LoadErrors);
  protected readonly opener = inject(ReportOpener);
  private readonly list = inject(ReportListOpener);
  private readonly pages = inject(Pages);
  private readonly tick = currentTime();

  /**
   * Holds the progress of the card's own request, which the frame's state passes on while there is
   * nothing better to show.
   */
  protected readonly topUp = new ListLoad();
  private readonly toppedUp = signal<Sow2Data | null>(null);
  /** The home's record while it has no reports, so that every load of the home asks once more. */
  private readonly withoutReports = computed(() => {
    // Null means there is nothing to ask for: the home is not ready, or it has reports. Otherwise
    // the object returned matters for its identity. A computed signals a change only when its
    // value is a different one, so a new record around the same reportTasksArray does not start
    // another request.
    const { sowDataReady, dashboardData } = this.dashboard() ?? {};
    if (!sowDataReady || !dashboardData || hasReportSlices(dashboardData)) return null;
    return dashboardData.reportTasksArray ?? dashboardData;
  });
  /**
   * The empty objects let the merge run before either source has arrived.
   */
  private readonly data = computed(() =>
    mergeReportsReply(this.dashboard()?.dashboardData ?? {}, this.toppedUp() ?? {}),
  );

  protected readonly isLarge = computed(() => this.sizeVariant() === '2x2');
  protected readonly activeTab = signal<ReportSegment>('task');
  protected readonly dueToday = computed(() => reportsDueToday(this.data()));
  private readonly unscheduled = computed(() => unscheduledReports(this.data()));
  protected readonly tabs = computed((): BarChoice<ReportSegment>[] => [
    { value: 'task', label: text('tickets.ticketboard.DueToday'), figure: this.dueToday().length },
    {
      value: 'static',
      label: text('additionalTranslation.Unscheduled'),
      figure: this.unscheduled().length,
    },
  ]);
  /**
   * The two tabs have separate limits. Status and times are worked out after the cut, so only for
   * the rows that are drawn.
   */
  protected readonly rows = computed(() =>
    (this.activeTab() === 'task'
      ? this.dueToday().slice(0, WIDGET_LIST_LIMIT)
      : this.unscheduled().slice(0, UNSCHEDULED_ROWS)
    ).map((report) => ({ report, status: reportStatus(report), times: reportTimeRange(report) })),
  );
  protected readonly compactRows = computed(() => {
    // Reading tick makes this computed run again as the clock moves; the time that the pills use
    // comes from the function after it.
    const now = this.tick() && clientNowForClipboard();
    return scheduledReports(this.data())
      .slice(0, COMPACT_ROWS)
      .map((report) => ({ report, status: reportStatusPill(report, now) }));
  });
  /**
   * Counts what the limit cut off today's list. It stays 0 on the unscheduled tab, even where that
   * list was cut to 5 rows.
   */
  protected readonly moreCount = computed(() =>
    this.isLarge() && this.activeTab() === 'task' ? this.dueToday().length - this.rows().length : 0,
  );
  /**
   * The order of the checks decides. The home's own loading comes first, then rows that the
   * smaller cards already have, then the progress of the top-up.
   */
  protected readonly state = computed(() => {
    if (this.widgetBodyLoading()) return 'loading';
    // Reports of later days are there without the top-up, and stay when it fails.
    if (!this.isLarge() && this.compactRows().length) return 'filled';
    const topUp = this.topUp.state();
    // An earlier reply keeps the card out of the loading and failed states while a repeated
    // request runs.
    if (this.withoutReports() && !this.toppedUp() && topUp !== 'loaded') return topUp;
    // The large card counts as filled even without reports, so it does not fall back to the
    // frame's empty state.
    return this.isLarge() ? 'filled' : 'empty';
  });

  constructor() {
    super();
    effect(() => {
      // Only withoutReports may trigger this effect. Without untracked, signals read while the
      // request starts would become triggers too and could start it again.
      if (this.withoutReports()) return void untracked(() => this.findReports());
      // The home has reports now or is not ready, so a reply from before must neither arrive late
      // nor stay merged into the data.
      this.topUp.cancel();
      this.toppedUp.set(null);
    });
  }

  /**
   * While the card is loading or has failed, the spread of false adds nothing, so the page is
   * opened without lists instead of with empty ones that look like a result.
   */
  protected readonly openList = (): Promise<unknown> => {
    const { reportTasksArray, reportStaticArray } = this.data();
    return this.pages.open('report-list', {
      ...(this.state() !== 'loading' &&
        this.state() !== 'failed' && {
          sow2data: { reportTasksArray, reportStaticArray },
          reportTaskArray: this.dueToday(),
        }),
      currentSegment: this.isLarge() ? this.activeTab() : 'task',
    });
  };

  /** The card itself says why it failed: an alert would repeat the home's. */
  protected async findReports(): Promise<void> {
    const request = () => this.list.findReports();
    // The outcome comes back as a value. The reply is stored only when ok is set, so a failed
    // repeat leaves the earlier one in place.
    const { ok, reply, error } = await this.topUp.call(request, { silent: true });
    this.errors.askToLogIn(error);
    if (ok) this.toppedUp.set(reply);
  }
}
