/*
 * Shows day, time and role of a shift and asks whether to bid. It sends nothing itself: "yes"
 * confirms with `true`, the other button cancels, and the bid is left to the opener.
 */
import { Component, input } from '@angular/core';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';

/** The last look at a shift before the bid goes out. */
@Component({
  selector: 'app-bid-confirm-pop',
  imports: [DateWeekWithoutYearPipe, TranslatePipe],
  template: `
    <section>
      <h2>{{ 'schedule.scheduleBidRequest.BidSchedule' | translate }}</h2>
      <p>{{ 'ESS.BidConfirm' | translate }}</p>
      <p class="card">
        <b class="figure">{{ time() }}</b>
        <b>{{ day() | dateweekwithoutyear }}</b>
        <small>{{ role() }}</small>
      </p>
      <div class="choices">
        <button class="btn" (click)="cancel()">{{ 'common.cancel' | translate }}</button>
        <button class="btn primary" (click)="confirm(true)">{{ 'common.yes' | translate }}</button>
      </div>
    </section>
  `,
})
export class BidConfirmSheet extends Sheet<true> {
  /**
   * Goes through the date pipe, so it must be a text that pipe can read; `time` and `role` appear
   * exactly as given.
   */
  readonly day = input.required<string>();
  readonly time = input.required<string>();
  readonly role = input.required<string>();
}
