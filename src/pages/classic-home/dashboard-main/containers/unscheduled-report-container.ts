/*
 * Shows how many of the home's reports have no schedule and leads to their list. The number comes
 * from the shared task data, but the list is opened by its own provider, which gets only the kind
 * of list.
 */
import { Component, computed, inject } from '@angular/core';
import { unscheduledReports } from '@app/domain/reports/report-lists';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ReportListOpener } from '@app/providers/reports/report-list-opener';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { HomeContainer } from '../home-container';

/** Leads to the reports without a schedule. */
@Component({
  selector: 'app-unscheduled-report-container',
  imports: [CardFrame, TranslatePipe],
  template: `
    <app-card-frame
      [heading]="'dashboard.dashboardNewMain.UnscheduledReports' | translate"
      [count]="count()"
      [open]="openList"
      [state]="home.tasks.state()"
      [reason]="home.tasks.reason()"
      (retry)="home.tasks.refresh()"
    />
  `,
})
export class UnscheduledReportContainer extends HomeContainer {
  private readonly list = inject(ReportListOpener);

  /**
   * Is 0 as long as there are no task data.
   */
  protected readonly count = computed(
    () => unscheduledReports(this.home.tasks.data() ?? {}).length,
  );
  protected readonly openList = () => this.list.open('static');
}
