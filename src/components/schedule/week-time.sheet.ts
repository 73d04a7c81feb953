/*
 * Lets the user turn a weekday and a time, and hands both over together. The wheels work on drafts
 * seeded from `time`, so turning them does not touch the caller's value. Done joins the drafts
 * into one week time and passes it to `confirm` of the base class.
 */
import { Component, input, linkedSignal } from '@angular/core';
import { weekList } from '@app/common/option-lists';
import type { HourCycle } from '@app/components/controls/time-selector/clock-time';
import { TimeWheels } from '@app/components/controls/time-selector/time-wheels';
import { Wheel } from '@app/components/controls/time-selector/wheel';
import { clockTimeOf, quartersAt } from '@app/domain/schedule/quarter-hours';
import type { WeekTime } from '@app/domain/schedule/week-time';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';

/** A weekday and a time in quarter hours, on the user's clock. */
@Component({
  selector: 'app-week-time-sheet',
  imports: [TimeWheels, TranslatePipe, Wheel],
  template: `
    <section>
      <h2>{{ heading() }}</h2>
      <div class="wheels">
        @if (!withoutDay()) {
          <app-wheel
            [name]="'schedule.storeSchedules.Day' | translate"
            [labels]="dayLabels"
            [(index)]="dayIndex"
          />
        }
        <app-time-wheels [minuteStep]="15" [hourCycle]="hourCycle()" [(time)]="clock" />
      </div>
      <div class="choices">
        <button class="btn" (click)="cancel()">{{ 'common.cancel' | translate }}</button>
        <button class="btn primary" (click)="done()">{{ 'common.Done' | translate }}</button>
      </div>
    </section>
  `,
  styles: `
    .wheels {
      display: grid;
      gap: 8px;
      max-width: 48rem;
      margin-inline: auto;
    }
    .wheels:has(> app-wheel) {
      grid-template-columns: minmax(0, 1fr) minmax(0, 3fr);
    }
    app-wheel {
      width: auto;
    }
  `,
})
export class WeekTimeSheet extends Sheet<WeekTime> {
  readonly heading = input.required<string>();
  readonly time = input.required<WeekTime>();
  readonly hourCycle = input.required<HourCycle>();
  readonly withoutDay = input(false);

  /**
   * Same list and same order as in the lookups below, so a position on the wheel is also a
   * position in `weekList`.
   */
  protected readonly dayLabels = weekList.map(({ label }) => label);
  /**
   * Writable by the wheel, but seeded anew when `time` changes, which discards the user's turn. A
   * day that is not in the list gives -1, which `Math.max` raises to 0, the first entry.
   */
  protected readonly dayIndex = linkedSignal(() =>
    Math.max(
      0,
      weekList.findIndex(({ value }) => value === this.time().day),
    ),
  );
  protected readonly clock = linkedSignal(() => clockTimeOf(this.time().quarters));

  protected done(): void {
    // Without the day wheel the index keeps its seed, so the result still carries the day that
    // came in, or the first entry's if that day was unknown.
    const day = weekList[this.dayIndex()].value;
    this.confirm({ day, quarters: quartersAt(this.clock()) });
  }
}
