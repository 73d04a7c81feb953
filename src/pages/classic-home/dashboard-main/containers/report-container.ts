/*
 * Groups the reports found in the task data of the home by period and shows them as chips under a
 * heading for each period. A tapped chip opens its report, while the card heading and the chips'
 * request for more both lead to the full list. Nothing is loaded here, so retry refreshes the
 * tasks of the home.
 */
import { Component, computed, inject } from '@angular/core';
import { TaskChips } from '@app/components/tasks/task-chips';
import { reportsByPeriod } from '@app/domain/reports/report-lists';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ReportListOpener } from '@app/providers/reports/report-list-opener';
import { ReportOpener } from '@app/providers/reports/report-opener';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { HomeContainer } from '../home-container';

/** The first of the scheduled reports, the most urgent on top. */
@Component({
  selector: 'app-report-container',
  imports: [CardFrame, TaskChips, TranslatePipe],
  template: `
    <app-card-frame
      [heading]="'home.home.Reports' | translate"
      [open]="openList"
      [state]="state()"
      [none]="'sollant.widgets.reports.empty' | translate"
      [reason]="home.tasks.reason()"
      (retry)="home.tasks.refresh()"
    >
      @for (period of periods(); track period.labelKey) {
        <div>
          <h3>{{ period.labelKey | translate }}</h3>
          <app-task-chips
            [tasks]="period.reports"
            (chosen)="reports.open($event)"
            (more)="openList()"
          />
        </div>
      }
    </app-card-frame>
  `,
})
export class ReportContainer extends HomeContainer {
  private readonly list = inject(ReportListOpener);
  protected readonly reports = inject(ReportOpener);

  /**
   * An empty object stands in until the tasks arrive, so the grouping needs no case for missing
   * data.
   */
  protected readonly periods = computed(() => reportsByPeriod(this.home.tasks.data() ?? {}));
  /**
   * Judged by the grouped periods and not by the raw tasks, which may hold entries other than
   * reports.
   */
  protected readonly state = computed(() => this.home.tasks.stateWith(this.periods()));
  protected readonly openList = () => this.list.open('task');
}
