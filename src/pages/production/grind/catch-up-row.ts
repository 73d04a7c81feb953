/*
 * Shows the date of a record and, if its time may be modified, a button that asks for another one
 * in a sheet. The row does not change the record: it emits the choice, and its parent decides what
 * becomes of `time`.
 */
import { Component, inject, input, output } from '@angular/core';
import type { GrindDateTime, GrindTime } from '@app/domain/production/grind/grind-time';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheets } from '@app/providers/ui/sheets';
import { CatchUpSheet } from './catch-up.sheet';

/** The date and time of a record, and the button that back-dates it. */
@Component({
  selector: 'app-catch-up-row',
  imports: [TranslatePipe],
  host: { class: 'row' },
  template: `
    <span>
      <small>{{ 'sensor.createSensor.Date' | translate }}</small>
      <b>{{ time().firstPageDate }}</b>
    </span>
    @if (time().ifModifyGrindTime) {
      <button type="button" class="btn" (click)="ask()">
        {{ 'ImsTask.Grind.CatchUp' | translate }}
      </button>
    }
  `,
})
export class CatchUpRow {
  private readonly sheets = inject(Sheets);

  readonly time = input.required<GrindTime>();
  /** Gives the time from which the user begins to choose. */
  readonly begin = input.required<() => GrindTime>();
  readonly chosen = output<GrindDateTime>();

  protected async ask(): Promise<void> {
    // The first call reads the input, the second runs the parent's function. So the starting time
    // is determined at the tap and not when the row was rendered.
    const { dateTime, today } = this.begin()();
    const chosen = await this.sheets.open(CatchUpSheet, { dateTime, today });
    // Without a result nothing is emitted, and the record keeps its time.
    if (chosen) this.chosen.emit(chosen);
  }
}
