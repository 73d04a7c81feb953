/*
 * Connects a date picker to a SupervisedList. The list's date range flows into the picker, and
 * picked dates or a step by one month go back as calls that query the list again. The field keeps
 * no days itself, so after a failed query the range it is given is still the old one.
 */
import { Component, input } from '@angular/core';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import type { SupervisedList } from './supervised-list';

/** The days that a list covers, to choose or to step through by months. */
@Component({
  selector: 'app-window-field',
  imports: [DatePickerBox, TranslatePipe],
  template: `
    <date-picker-box
      mode="Muti"
      [activePreNext]="true"
      [label]="'dashboard.dsReviewRequests.Date' | translate"
      [startEndDates]="list().dateRange()"
      (dateRangeChanged)="list().chooseDays($event)"
      (previousMonthClicked)="list().stepMonths(-1)"
      (nextMonthClicked)="list().stepMonths(1)"
    />
  `,
  styles: ':host { display: block; }',
})
export class WindowField {
  readonly list = input.required<SupervisedList>();
}
