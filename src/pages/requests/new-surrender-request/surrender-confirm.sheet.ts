/*
 * Asks for a last yes or no before a shift is surrendered. The caller supplies the word, the day
 * and the time; the template builds the name of the request once from the word and uses it in both
 * the heading and the question. Yes answers with true, the one value this sheet can confirm with.
 */
import { Component, input } from '@angular/core';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';

/** The last look at a shift before it is given up. */
@Component({
  selector: 'app-surrender-request-pop',
  imports: [DateWeekWithoutYearPipe, TranslatePipe],
  template: `
    @let request = 'schedule.surrenderShift' | translate: { word: word() };
    <section>
      <h2>{{ request }}</h2>
      <p>{{ 'schedule.sendToSupervisor' | translate: { request } }}</p>
      <p class="card">
        <b class="figure">{{ time() }}</b>
        <b>{{ day() | dateweekwithoutyear }}</b>
      </p>
      <div class="choices">
        <button class="btn" (click)="cancel()">{{ 'common.cancel' | translate }}</button>
        <button class="btn primary" (click)="confirm(true)">{{ 'common.yes' | translate }}</button>
      </div>
    </section>
  `,
})
export class SurrenderConfirmSheet extends Sheet<true> {
  /** What this company calls giving up a shift. */
  readonly word = input.required<string>();
  /**
   * Passed as a plain date, since the template formats it.
   */
  readonly day = input.required<string>();
  /**
   * Shown exactly as given, so the caller has to format it.
   */
  readonly time = input.required<string>();
}
