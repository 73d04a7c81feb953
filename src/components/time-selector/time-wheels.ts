/*
 * Edits a clock time through an hour wheel, a minute wheel and, on a 12-hour clock, a pair of
 * radio buttons. `time` is the only state: the positions and the chosen half are derived from it,
 * and each setter replaces it with a new object, which the model passes on to the parent.
 */
import { Component, computed, input, model } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { getAmPmList } from '@app/common/option-lists';
import {
  ClockTime,
  hourAt,
  HourCycle,
  hourIndex,
  hourLabels,
  inHalf,
  isAfternoon,
  minuteLabels,
} from './clock-time';
import { Wheel } from './wheel';

/** A time of day on two wheels, with a switch between AM and PM on a 12-hour clock. */
@Component({
  selector: 'app-time-wheels',
  imports: [TranslatePipe, Wheel],
  template: `
    <app-wheel
      [name]="'tickets.ticketfilter.hours' | translate"
      [labels]="hours()"
      [index]="hourIndex()"
      (indexChange)="setHour($event)"
    />
    <b class="figure" aria-hidden="true">:</b>
    <app-wheel
      [name]="'tickets.ticketfilter.minutes' | translate"
      [labels]="minutes"
      [index]="time().minute"
      (indexChange)="setMinute($event)"
    />
    @if (hourCycle() === 'h12') {
      <div class="choices" role="radiogroup">
        @for (half of halves; track half.value) {
          <label>
            <input
              type="radio"
              name="half"
              [checked]="isAfternoon() === !!half.value"
              (change)="setAfternoon(!!half.value)"
            />
            {{ half.label }}
          </label>
        }
      </div>
    }
  `,
  styles: `
    :host {
      display: flex;
      gap: 8px;
      align-items: center;
      justify-content: center;
    }
    .choices {
      flex-direction: column;
    }
  `,
})
export class TimeWheels {
  readonly time = model.required<ClockTime>();
  readonly hourCycle = input.required<HourCycle>();

  /**
   * The labels, `hourIndex` and `hourAt` must all use the same hour cycle, or a position would
   * stand for another hour than the one shown.
   */
  protected readonly hours = computed(() => hourLabels(this.hourCycle()));
  protected readonly minutes = minuteLabels();
  /** AM is 0, PM is 1. */
  protected readonly halves = getAmPmList();
  protected readonly hourIndex = computed(() => hourIndex(this.time().hour, this.hourCycle()));
  protected readonly isAfternoon = computed(() => isAfternoon(this.time().hour));

  protected setHour(index: number): void {
    // The present hour goes along because a position on a 12-hour wheel does not tell the half of
    // the day: 3 may be 3 or 15.
    this.time.update((time) => ({ ...time, hour: hourAt(index, this.hourCycle(), time.hour) }));
  }

  protected setMinute(minute: number): void {
    // The position is the minute itself, without conversion: position 30 is minute 30.
    this.time.update((time) => ({ ...time, minute }));
  }

  protected setAfternoon(afternoon: boolean): void {
    // Changes the hour alone. The radio buttons follow, as `isAfternoon` is read from the new
    // hour.
    this.time.update((time) => ({ ...time, hour: inHalf(time.hour, afternoon) }));
  }
}
