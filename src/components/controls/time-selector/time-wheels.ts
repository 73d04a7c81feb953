/*
 * Translates between a ClockTime and the positions of two wheels. The time model is the only
 * state: the indexes and the chosen half of the day are derived from it, and a turned wheel or a
 * switched half writes a new object back to it. Each write changes one part and keeps the other.
 */
import { Component, computed, input, model } from '@angular/core';
import { getAmPmList } from '@app/common/option-lists';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ChoiceBar } from '../choice-bar/choice-bar';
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
  imports: [ChoiceBar, TranslatePipe, Wheel],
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
      [labels]="minutes()"
      [index]="time().minute / minuteStep()"
      (indexChange)="setMinute($event * minuteStep())"
    />
    @if (hourCycle() === 'h12') {
      <app-choice-bar
        [label]="halves[0].label + ' / ' + halves[1].label"
        [choices]="halves"
        [value]="isAfternoon() ? 1 : 0"
        (valueChange)="setAfternoon(!!$event)"
      />
    }
  `,
  styles: `
    :host {
      display: flex;
      gap: 8px;
      align-items: center;
      justify-content: center;
    }
    app-choice-bar {
      flex-direction: column;
    }
  `,
})
export class TimeWheels {
  readonly time = model.required<ClockTime>();
  readonly hourCycle = input.required<HourCycle>();
  readonly minuteStep = input(1);

  protected readonly hours = computed(() => hourLabels(this.hourCycle()));
  /**
   * With a step of 15 the wheel holds 00, 15, 30 and 45, so minute 30 stands at index 30 / 15 = 2,
   * and index 2 is written back as 2 * 15 = 30. Labels are padded only for steps above 1.
   */
  protected readonly minutes = computed(() => {
    const step = this.minuteStep();
    const labels = minuteLabels().filter((_, minute) => minute % step === 0);
    return step > 1 ? labels.map((label) => label.padStart(2, '0')) : labels;
  });
  /** AM is 0, PM is 1. */
  protected readonly halves = getAmPmList();
  protected readonly hourIndex = computed(() => hourIndex(this.time().hour, this.hourCycle()));
  protected readonly isAfternoon = computed(() => isAfternoon(this.time().hour));

  /**
   * The former hour decides the half of the day, as the 12-hour wheel doesn't show it: index 1
   * gives 2 after a morning hour and 14 after an afternoon one. A wheel that reports its present
   * index therefore leaves the hour as it was.
   */
  protected setHour(index: number): void {
    this.time.update((time) => ({ ...time, hour: hourAt(index, this.hourCycle(), time.hour) }));
  }

  protected setMinute(minute: number): void {
    this.time.update((time) => ({ ...time, minute }));
  }

  protected setAfternoon(afternoon: boolean): void {
    // The hour keeps its place on the dial: 14 turns into 2 for AM, and 0 into 12 for PM.
    this.time.update((time) => ({ ...time, hour: inHalf(time.hour, afternoon) }));
  }
}
