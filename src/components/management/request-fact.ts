/*
 * Shows the days of a request, its total hours, and the associate's name or, where that is empty,
 * the display name.
 */
import { Component, computed, input } from '@angular/core';
import type { EasRequest } from '@app/domain/management/request-detail';
import { namedDays } from '@app/domain/requests/request-list';
import { MonthDayWithoutYearPipe } from '@app/pipes/date-pipes';

/** The second row of a header: when somebody wants something, and who. */
@Component({
  selector: '[appRequestFact]',
  imports: [MonthDayWithoutYearPipe],
  host: { class: 'fact' },
  template: `
    @if (days().length) {
      <b class="figure">
        @for (day of days(); track $index) {
          {{ $first ? '' : '- ' }}{{ day | monthdaywithoutyear }}
        }
      </b>
    }
    <span>
      {{ request().associateName || request().displayName }}
      <small>{{ request().totalRequestHoursShowStr }}</small>
    </span>
  `,
})
export class RequestFact {
  /**
   * The alias equals the selector, so one attribute both places the component and hands it the
   * request.
   */
  readonly request = input.required<EasRequest>({ alias: 'appRequestFact' });

  /**
   * Two days are written with a dash between them; with none, the bold part is left out.
   */
  protected readonly days = computed(() => namedDays(this.request()));
}
