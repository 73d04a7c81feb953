/*
 * Shows the earlier messages about a task, one card for each, with a translated label and a value
 * per row. The messages come with the page's parameters, so nothing is requested here.
 */
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';

/**
 * The order here is the order on the card. "as const" keeps the field names as literal types, so
 * that the template can use them as keys of a message.
 */
const ROWS = [
  { field: 'subject', label: 'task.taskFeedBackHistory.Subject' },
  { field: 'from', label: 'task.taskFeedBackHistory.From' },
  { field: 'sendTime', label: 'task.taskFeedBackHistory.SubmitTime' },
  { field: 'body', label: 'task.taskFeedBackHistory.Body' },
] as const;

/** The earlier messages about a task. */
@Component({
  selector: 'app-task-feed-back-history',
  imports: [CommonHeader, IonContent, PageHeader, TranslatePipe],
  template: `
    <ion-header>
      <app-common-header [title]="'task.taskFeedBackHistory.FeedbackHistory' | translate" />
    </ion-header>
    <ion-content>
      @for (message of messages; track $index) {
        <dl class="card facts">
          @for (row of rows; track row.field) {
            <dt>{{ row.label | translate }}</dt>
            <dd>{{ message[row.field] }}</dd>
          }
        </dl>
      }
    </ion-content>
  `,
})
export class TaskFeedBackHistoryPage {
  /**
   * Without any history the list is empty and the page shows only its header, as the template has
   * no text for that case.
   */
  protected readonly messages =
    currentPage('task-feed-back-history').parameters.taskDetailData.historys ?? [];
  protected readonly rows = ROWS;
}
