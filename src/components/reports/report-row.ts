/*
 * Draws one report as a list button, with a tag on the left and name, status and projected content
 * beside it. All that is derived from the report is computed from the single `appReportRow` input,
 * so a new item updates the due time, the colours and the chip together.
 */
import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { barChartOutline } from 'ionicons/icons';
import type { TaskSubtitle } from '@app/domain/clipboard/task-lines';
import { isReportInProgress } from '@app/domain/reports/report-status';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { taskState } from '@app/domain/tasks/task-status';
import { shownTime, taskDueMoment } from '@app/domain/tasks/task-times';

/** A report in a list, with its due time if it has one. The small print is projected as content. */
@Component({
  selector: 'button[appReportRow]',
  imports: [IonIcon],
  host: { type: 'button', class: 'row' },
  template: `
    @if (due(); as due) {
      <b class="tag" [class.state]="state()?.isUrgent" [style.--state]="state()?.color">
        {{ due.day || due.time }}
        @if (due.day) {
          <small>{{ due.time }}</small>
        }
      </b>
    } @else {
      <span class="tag"><ion-icon name="bar-chart-outline" /></span>
    }
    <span>
      <b [style.color]="nameColor()">{{ appReportRow().name }}</b>
      @if (status(); as status) {
        <small>
          <span [class.chip]="isInProgress()" [style.--state]="status.color ?? 'var(--teal)'">
            {{ status.text }}
          </span>
        </small>
      }
      <ng-content />
    </span>
  `,
})
export class ReportRow {
  /**
   * The attribute that turns a button into this component also carries its report.
   */
  readonly appReportRow = input.required<TaskListItem>();
  /**
   * Null leaves the status line out. A status without a colour of its own gets the teal one.
   */
  readonly status = input<TaskSubtitle | null>(null);
  readonly nameColor = input<string>();

  /**
   * With a day, the tag shows the day and the time in small print below it; without one, the time
   * takes the day's place. If there is no due time at all, an icon is shown.
   */
  protected readonly due = computed(() => shownTime(taskDueMoment(this.appReportRow())));
  protected readonly isInProgress = computed(() => isReportInProgress(this.appReportRow()));
  protected readonly state = computed(() => taskState(this.appReportRow()));

  constructor() {
    addIcons({ barChartOutline });
  }
}
