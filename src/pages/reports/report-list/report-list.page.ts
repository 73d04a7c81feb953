/*
 * Shows reports in two segments: scheduled ones, filtered by status and sorted, and unscheduled
 * ones for any time. Two signals feed everything: `sow2data` gives the figures and the unscheduled
 * rows, `scheduled` gives the statuses and the scheduled rows. Both start from the page parameters
 * and are replaced together by `refresh()`. The rest is derived, so choosing a status or segment
 * needs no request.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { text } from '@app/common/text';
import { type BarChoice, ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { ListState } from '@app/components/controls/list-state/list-state';
import { PageHeader } from '@app/components/controls/page-bars';
import { PullRefresh } from '@app/components/controls/pull-refresh/pull-refresh';
import { ReportRow } from '@app/components/reports/report-row';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import { timeLabel } from '@app/domain/clipboard/task-lines';
import {
  latestFirst,
  type ReportSegment,
  reportsDueToday,
  scheduledReports,
  shortReportName,
  statusChoices,
  unscheduledReports,
  withStatuses,
} from '@app/domain/reports/report-lists';
import { reportStatus } from '@app/domain/reports/report-status';
import type { Choice } from '@app/domain/session/choice';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { taskDueMoment, taskStartMoment } from '@app/domain/tasks/task-times';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { ReportListOpener } from '@app/providers/reports/report-list-opener';
import { ReportOpener } from '@app/providers/reports/report-opener';

/** The reports of the dashboard: those that are due, by status, and those for any time. */
@Component({
  selector: 'app-report-list',
  imports: [
    ChoiceBar,
    ChoiceField,
    CommonFooter,
    CommonHeader,
    IonContent,
    PageHeader,
    IonToolbar,
    ListState,
    PullRefresh,
    ReportRow,
    TranslatePipe,
  ],
  templateUrl: './report-list.page.html',
})
export class ReportListPage {
  protected readonly opener = inject(ReportOpener);
  private readonly reports = inject(ReportListOpener);
  private readonly parameters = currentPage('report-list').parameters;

  private readonly sow2data = signal(this.parameters.sow2data ?? {});
  /**
   * A list handed over by the caller takes precedence over the one derived from the data, until
   * the next successful refresh replaces it.
   */
  private readonly scheduled = signal(
    this.parameters.reportTaskArray ?? scheduledReports(this.sow2data()),
  );

  protected readonly load = new ListLoad(() => [this.sow2data, this.scheduled]);
  protected readonly segment = signal<ReportSegment>(this.parameters.currentSegment ?? 'task');
  protected readonly segments = computed((): BarChoice<ReportSegment>[] => [
    {
      value: 'task',
      label: text('tickets.ticketboard.DueToday'),
      figure: reportsDueToday(this.sow2data()).length,
    },
    {
      value: 'static',
      label: text('additionalTranslation.Unscheduled'),
      figure: unscheduledReports(this.sow2data()).length,
    },
  ]);
  /**
   * Can be derived from the reports and yet remember its previous value, which a plain `computed`
   * could not.
   */
  protected readonly statusItems = linkedSignal<TaskListItem[], Choice[]>({
    source: this.scheduled,
    // An empty load keeps the earlier choices, so the filter does not vanish: after statuses A and
    // B, a load without reports still offers A and B. The spread makes a new array, and this
    // change of reference is what makes `selectedStatus` start over with all of them.
    computation: (reports, before) =>
      reports.length ? statusChoices(reports) : [...(before?.value ?? [])],
  });
  /** Every load selects all statuses again. */
  protected readonly selectedStatus = linkedSignal(() =>
    this.statusItems().map(({ value }) => value),
  );
  /**
   * With three statuses, two selected means filtered and three selected means not. The unscheduled
   * segment has no status filter and so never counts as filtered.
   */
  protected readonly isFiltered = computed(
    () => this.segment() === 'task' && this.selectedStatus().length < this.statusItems().length,
  );
  /**
   * Unscheduled reports keep the order they come in; only the scheduled ones are filtered and
   * sorted.
   */
  protected readonly rows = computed(() => {
    if (this.segment() === 'static') return unscheduledReports(this.sow2data()).map(rowOf);
    const reports = withStatuses(this.scheduled(), this.selectedStatus(), this.statusItems());
    return latestFirst(reports).map(rowOf);
  });

  constructor() {
    // Data that came with the parameters counts as a finished load, which saves the first request.
    if (this.parameters.sow2data) this.load.setLoaded();
    else void this.refresh();
  }

  /**
   * An arrow function in a field keeps its `this` when it is passed on as a value. A failed load
   * returns before either signal is touched, so the old reports stay visible.
   */
  protected readonly refresh = async (): Promise<void> => {
    const { ok, reply } = await this.load.call(() => this.reports.findReports());
    if (!ok) return;
    this.sow2data.set(reply);
    this.scheduled.set(scheduledReports(reply));
  };
}

/**
 * Prepares a report for display on a copy, so the loaded report keeps its full name. Each time
 * falls back to the portal's own text if no label can be made from the task. A time that is still
 * empty is left out: with only a start, the line has one entry and no separator.
 */
function rowOf(report: TaskListItem) {
  const times = [
    ['supervisor.VirtualScheduleAssign.Start', timeLabel(taskStartMoment(report)) || report.desc4],
    ['supervisor.VirtualScheduleAssign.End', timeLabel(taskDueMoment(report)) || report.desc],
  ] as const;
  const status = reportStatus(report);
  return {
    report: { ...report, name: shortReportName(report) },
    // The filter compares statuses by the portal's own text, `desc7`.
    status: status && { ...status, text: report.desc7 || status.text },
    times: times
      .filter(([, time]) => time)
      .map(([key, time]) => `${text(key)}: ${time}`)
      .join(' · '),
  };
}
