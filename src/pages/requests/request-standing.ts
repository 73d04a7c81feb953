import { Component, input } from '@angular/core';
import type { RequestRecord } from '@app/domain/requests/request-list';
import { DateTimeWithoutYearPipe } from '@app/pipes/date-pipes';
import { AmPmStrPipe } from '@app/pipes/time-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The second row of a detail page's header: the status of the request, and when it was made. */
@Component({
  selector: '[appRequestStanding]',
  imports: [AmPmStrPipe, DateTimeWithoutYearPipe, TranslatePipe],
  host: { class: 'fact' },
  template: `
    <b class="figure">{{ request()?.requestStatusShowName ?? request()?.requestStatusDesc }}</b>
    @if (request()?.submitDateStr; as sent) {
      <span>
        {{ 'requestForm.submitted' | translate }}
        <small>{{ sent | datetimewithoutyear | ampmstr }}</small>
      </span>
    }
  `,
})
export class RequestStanding {
  readonly request = input.required<RequestRecord | null | undefined>({
    alias: 'appRequestStanding',
  });
}
