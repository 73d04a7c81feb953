import { Component, input } from '@angular/core';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';

/** The last look at a shift before a request about it goes out. */
@Component({
  selector: 'app-shift-confirm',
  imports: [DateWeekWithoutYearPipe, TranslatePipe],
  template: `
    <section>
      <h2>{{ heading() }}</h2>
      <p>{{ question() }}</p>
      <p class="card">
        <b class="figure">{{ time() }}</b>
        <b>{{ day() | dateweekwithoutyear }}</b>
        @if (role()) {
          <small>{{ role() }}</small>
        }
      </p>
      <div class="choices">
        <button class="btn" (click)="cancel()">{{ 'common.cancel' | translate }}</button>
        <button class="btn primary" (click)="confirm(true)">{{ 'common.yes' | translate }}</button>
      </div>
    </section>
  `,
})
export class ShiftConfirmSheet extends Sheet<true> {
  readonly heading = input.required<string>();
  readonly question = input.required<string>();
  readonly day = input.required<string>();
  readonly time = input.required<string>();
  /** Where and as what, unless the shift is one's own. */
  readonly role = input('');
}
