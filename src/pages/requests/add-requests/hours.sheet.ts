/*
 * Turns the position of one or two wheels into an amount of paid time. Wheels know only positions
 * and entries only values, so `placeOf` finds the starting position for a value and `done` reads
 * the value at the final position. An empty `minutes` list removes the second wheel and also the
 * minute from the result.
 */
import { Component, computed, input, linkedSignal } from '@angular/core';
import { isSameValue } from '@app/common/records';
import { Wheel } from '@app/components/controls/time-selector/wheel';
import type { PtoHourEntry } from '@app/domain/requests/request-form';
import type { Choice } from '@app/domain/session/choice';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';

/** Asks for the paid hours of a day, and for minutes where choices for them are given. */
@Component({
  selector: 'app-hours-sheet',
  imports: [TranslatePipe, Wheel],
  template: `
    <section>
      <h2>{{ title() }}</h2>
      <div class="wheels">
        <app-wheel [name]="'common.Hrs' | translate" [labels]="hourLabels()" [(index)]="hour" />
        <b aria-hidden="true">{{ 'common.Hrs' | translate }}</b>
        @if (minutes().length) {
          <app-wheel
            [name]="'common.Mins' | translate"
            [labels]="minuteLabels()"
            [(index)]="minute"
          />
          <b aria-hidden="true">{{ 'common.Mins' | translate }}</b>
        }
      </div>
      <div class="choices">
        <button class="btn" (click)="cancel()">{{ 'common.cancel' | translate }}</button>
        <button class="btn primary" (click)="done()">{{ 'common.Done' | translate }}</button>
      </div>
    </section>
  `,
  styles: '.wheels { display: flex; gap: 8px; align-items: center; justify-content: center; }',
})
export class HoursSheet extends Sheet<PtoHourEntry> {
  readonly title = input.required<string>();
  readonly hours = input.required<readonly Choice[]>();
  readonly minutes = input.required<readonly Choice[]>();
  readonly entry = input.required<PtoHourEntry>();

  protected readonly hourLabels = computed(() => this.hours().map(({ label }) => label));
  protected readonly minuteLabels = computed(() => this.minutes().map(({ label }) => label));
  /**
   * Writable, because the wheel is bound to it in both directions. It jumps back to the place of
   * the entry when `hours` or `entry` changes, which discards what was turned until then.
   */
  protected readonly hour = linkedSignal(() => placeOf(this.hours(), this.entry().ptoOffsetHour));
  protected readonly minute = linkedSignal(() =>
    placeOf(this.minutes(), this.entry().ptoOffsetMinute),
  );

  protected done(): void {
    // With no minute choices `at(0)` gives undefined, and the spread below then leaves
    // `ptoOffsetMinute` out of the result.
    const minute = this.minutes().at(this.minute());
    // `hours` must hold at least one item here. `PaidHours` sees to that by disabling or hiding
    // its buttons while the list is empty.
    this.confirm({
      ptoOffsetHour: this.hours()[this.hour()].value,
      ...(minute && { ptoOffsetMinute: minute.value }),
    });
  }
}

/** The position of the item with this value, or else the first. */
function placeOf(items: readonly Choice[], value: unknown): number {
  const place = items.findIndex((item) => isSameValue(item.value, value));
  // A value that is not found gives -1, which becomes 0. Among the values 0, 4 and 8, an entry of
  // 8 starts at place 2.
  return Math.max(place, 0);
}
