/*
 * Shows the start and end of a request as a small list, parsing each control text into a date for
 * the pipe to format.
 */
import { Component, input } from '@angular/core';
import { parseIonDate } from '@app/common/dates/control-texts';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The first and the last day of the request whose ranges are edited. */
@Component({
  selector: 'app-request-dates',
  imports: [DateWeekWithoutYearPipe, TranslatePipe],
  template: `
    <dl class="facts">
      <dt>{{ 'common.Start' | translate }}</dt>
      <dd>{{ parse(start()) | dateweekwithoutyear }}</dd>
      <dt>{{ 'common.End' | translate }}</dt>
      <dd>{{ (parse(end()) | dateweekwithoutyear) || '—' }}</dd>
    </dl>
  `,
  styles: ':host { display: block; }',
})
export class RequestDates {
  readonly start = input.required<string>();
  /**
   * Null passes through the same parser and pipe; a dash appears when they yield nothing to show.
   */
  readonly end = input.required<string | null>();

  protected readonly parse = parseIonDate;
}
