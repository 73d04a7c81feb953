/*
 * Lists the first reports due today with their times, a count for those beyond them, and a count
 * of the unscheduled ones. The two inputs about the dashboard decide which of these parts appear.
 * Tapping a report opens that report, while the counts and the heading open a list, and the
 * heading can only be tapped if there are assigned reports.
 */
import { Component, computed, inject, input } from '@angular/core';
import { text } from '@app/common/text';
import type { Sow2Data } from '@app/domain/home/dashboard';
import {
  ReportSegment,
  reportsDueToday,
  unscheduledReports,
} from '@app/domain/reports/report-lists';
import { shownTime, taskDueMoment } from '@app/domain/tasks/task-times';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ReportListOpener } from '@app/providers/reports/report-list-opener';
import { ReportOpener } from '@app/providers/reports/report-opener';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { Figure, FigureRows } from '@app/widgets/shared/figure-rows';

/**
 * The number of reports that get a row of their own; further ones are only counted.
 */
const SHOWN = 3;

/** The next reports that are due today, and the number of all others. */
@Component({
  selector: 'app-reports-card',
  imports: [CardFrame, FigureRows, TranslatePipe],
  host: { style: 'display: block' },
  template: `
    <app-card-frame
      [heading]="'home.home.Reports' | translate"
      [open]="hasAssigned() ? opening('task') : undefined"
    >
      <app-figure-rows [figures]="figures()" />
    </app-card-frame>
  `,
})
export class ReportsCard {
  readonly sow2data = input.required<Sow2Data>();
  /** The dashboard has reports that are due at a time. */
  readonly hasAssigned = input.required<boolean>();
  /** Whether the dashboard has reports without a due time. */
  readonly hasUnscheduled = input.required<boolean>();

  private readonly list = inject(ReportListOpener);
  private readonly reports = inject(ReportOpener);

  /**
   * The reports due today come before the unscheduled ones, and a part that the dashboard lacks
   * adds no row.
   */
  protected readonly figures = computed(() => [
    ...(this.hasAssigned() ? this.assigned() : []),
    ...(this.hasUnscheduled() ? [this.unscheduled()] : []),
  ]);

  /**
   * Returns the function for a later tap, so building the figures opens nothing.
   */
  protected opening(segment: ReportSegment): Figure['open'] {
    return () => this.list.open(segment);
  }

  private assigned(): Figure[] {
    const reports = reportsDueToday(this.sow2data());
    const dueToday = text('tickets.ticketboard.DueToday');
    // Keeps the order in which reportsDueToday returns them. A report without a time to show gets
    // a dash.
    const rows = reports.slice(0, SHOWN).map((report) => ({
      figure: shownTime(taskDueMoment(report))?.time ?? '-',
      name: report.name ?? '',
      note: dueToday,
      open: () => this.reports.open(report),
    }));
    const rest = reports.length - rows.length;
    // Five reports give three rows and "+2", and exactly three give no count. Without any report
    // the count is the only row and shows 0, so that the part does not vanish.
    const isCounted = rest > 0 || !rows.length;
    const count = { figure: rest ? `+${rest}` : 0, name: dueToday, open: this.opening('task') };
    return isCounted ? [...rows, count] : rows;
  }

  /**
   * Gives a row even when there are no such reports, with 0 as its figure.
   */
  private unscheduled(): Figure {
    return {
      figure: unscheduledReports(this.sow2data()).length,
      name: text('additionalTranslation.Unscheduled'),
      open: this.opening('static'),
    };
  }
}
