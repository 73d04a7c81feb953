/*
 * Lets the user edit a date and a time in two pickers, and returns the pair when it is confirmed.
 * Both pickers report to `pick`, which merges the changed half into `picked` and passes the whole
 * through `syncCatchUpDateTime` together with the latest allowed moment. The pickers show
 * `picked`, so they also show what that function has changed.
 */
import { Component, input, linkedSignal } from '@angular/core';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import { type GrindDateTime, syncCatchUpDateTime } from '@app/domain/production/grind/grind-time';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';

/** Asks for the date and time of something that is recorded late. */
@Component({
  selector: 'app-catch-up',
  imports: [DatePickerBox, TranslatePipe],
  template: `
    <section>
      <h2>{{ 'ImsTask.Grind.EnterDateTime' | translate }}</h2>
      <date-picker-box
        [label]="'additionalTranslation.SelectDate' | translate"
        [selectedDate]="picked().date"
        [maxDate]="today()"
        [datePipe]="dateOnly"
        (dateChanged)="pick({ date: $event })"
      />
      <date-picker-box
        mode="Time"
        [label]="'additionalTranslation.SelectTime' | translate"
        [selectedDate]="picked().time"
        (dateChanged)="pick({ time: $event })"
      />
      <div class="choices">
        <button type="button" class="btn" (click)="cancel()">
          {{ 'common.cancel' | translate }}
        </button>
        <button type="button" class="btn primary" (click)="confirm(picked())">
          {{ 'ImsTask.Button.Finalize' | translate }}
        </button>
      </div>
    </section>
  `,
})
export class CatchUpSheet extends Sheet<GrindDateTime> {
  readonly dateTime = input.required<GrindDateTime>();
  /** The latest allowed moment, as a control text. */
  readonly today = input.required<string>();

  /**
   * Begins with the value of the input and can be written without affecting it. If the opener sets
   * another `dateTime`, the edits are replaced by it.
   */
  protected readonly picked = linkedSignal(this.dateTime);
  protected readonly dateOnly = [{ name: 'dateonly' }];

  protected pick(change: Partial<GrindDateTime>): void {
    // Only the date picker has a `maxDate`. A time such as 23:00 can be right for yesterday and
    // still lie ahead today, so the pair is checked as a whole, whichever half has changed.
    this.picked.update((picked) => syncCatchUpDateTime({ ...picked, ...change }, this.today()));
  }
}
