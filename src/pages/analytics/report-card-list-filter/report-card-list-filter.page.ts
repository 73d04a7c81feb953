/*
 * Lets the user set the start date, the end date and the category of the report cards, and answers
 * with all three at once. The page loads nothing: both the filter and the categories come from the
 * page that opens it. Each control passes its one changed field to `set`, and the button answers
 * with the filter as it is at that moment.
 */
import { Component, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { ReportCardFilter } from '@app/domain/analytics/report-card-filter';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';

/** The days and the category of the report cards. */
@Component({
  selector: 'app-report-card-list-filter',
  imports: [
    ChoiceField,
    CommonHeader,
    DatePickerBox,
    IonContent,
    PageFooter,
    PageHeader,
    TranslatePipe,
  ],
  template: `
    <ion-header>
      <app-common-header [title]="'common.reportCard' | translate" />
    </ion-header>
    <ion-content>
      <h2>{{ 'common.Filter' | translate }}</h2>
      <div class="choices">
        <date-picker-box
          required
          [label]="'dashboard.dsReviewRequests.StartDate' | translate"
          [selectedDate]="filter().startDate"
          (dateChanged)="set({ startDate: $event })"
        />
        <date-picker-box
          required
          [label]="'dashboard.dsReviewRequests.EndDate' | translate"
          [selectedDate]="filter().endDate"
          (dateChanged)="set({ endDate: $event })"
        />
      </div>
      <app-choice-field
        abbreviated
        [label]="'tickets.ticketboard.Category' | translate"
        [options]="categories"
        [disabled]="!categories.length"
        [value]="filter().categoryId"
        (confirmed)="set({ categoryId: $event })"
      />
    </ion-content>
    <ion-footer>
      <button class="btn primary" (click)="page.answer(filter())">
        {{ 'common.view' | translate }}
      </button>
    </ion-footer>
  `,
})
export class ReportCardListFilterPage {
  protected readonly page = currentPage('report-card-list-filter');
  /**
   * Read once, as the list doesn't change while the page is open. If it is empty, the category
   * field is disabled, but the dates can still be changed and answered.
   */
  protected readonly categories = this.page.parameters.categorySelectItems;
  /**
   * Starts with the very object that the opener passed, so it must be replaced and never changed
   * in place. Otherwise the opener's filter would change even if the user left without an answer.
   */
  protected readonly filter = signal(this.page.parameters.filterConditions);

  protected set(change: Partial<ReportCardFilter>): void {
    // Copies the filter and overwrites only the given fields: { categoryId: 5 } keeps both dates.
    this.filter.update((filter) => ({ ...filter, ...change }));
  }
}
