/*
 * Shows the earlier answers to a question, one card for each, or a note if there are none. The
 * answers and the name of the organization come with the page's parameters, so nothing is
 * requested here.
 */
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';

/**
 * Each entry becomes one line of a card, in this order. The literal types from "as const" let the
 * template read answer[row.field] with a known key.
 */
const ROWS = [
  { field: 'startTime', label: 'task.taskHistory.StartTime' },
  { field: 'response', label: 'task.taskHistory.Response' },
  { field: 'score', label: 'task.taskHistory.Score' },
  { field: 'compliance', label: 'task.taskHistory.InCompliance' },
  { field: 'additionalInfo', label: 'task.taskHistory.AddlInfo' },
] as const;

/** The earlier answers to a question. */
@Component({
  selector: 'app-task-history',
  imports: [CommonHeader, IonContent, PageHeader, TranslatePipe],
  template: `
    <ion-header>
      <app-common-header [title]="('task.nodeView.History' | translate) + organisation" />
    </ion-header>
    <ion-content>
      @for (answer of history.historyData; track $index) {
        <dl class="card facts">
          @for (row of rows; track row.field) {
            <dt>{{ row.label | translate }}</dt>
            <dd>{{ answer[row.field] }}</dd>
          }
        </dl>
      } @empty {
        <p>{{ 'common.noResults' | translate }}</p>
      }
    </ion-content>
  `,
})
export class TaskHistoryPage {
  protected readonly history = currentPage('task-history').parameters.taskData;
  /**
   * Appended directly to the translated title: "Maple Street" becomes "(Maple Street)". The loose
   * comparison covers both null and undefined, which leave the title without parentheses.
   */
  protected readonly organisation =
    this.history.auditOrgName == null ? '' : `(${this.history.auditOrgName})`;
  protected readonly rows = ROWS;
}
