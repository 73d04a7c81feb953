/*
 * Prepares one alert for its card and passes a tap on to the parent. State, unit and duration are
 * derived from the alert by the domain functions, so a new alert renews them all. The whole card
 * listens for taps, but a tap has an effect only when the alert has a task and the parent has
 * supplied a callback.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { clipboardOutline } from 'ionicons/icons';
import { text } from '@app/common/text';
import type { SensorAlert } from '@app/domain/sensors/sensor';
import {
  alertDuration,
  deviationUnit,
  hasTask,
  isOpenAlert,
} from '@app/domain/sensors/sensor-alerts';
import { DateTimeWithoutYearUseTimePipe } from '@app/pipes/date-pipes';
import { TemFormatPipe } from '@app/pipes/text-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/**
 * Translation keys by unit. The keys of this object must cover the units that `alertDuration`
 * returns, since they are looked up by name.
 */
const UNITS = {
  days: 'sensor.duration.days',
  hours: 'sensor.duration.hours',
  minutes: 'sensor.duration.minutes',
  seconds: 'sensor.duration.seconds',
};

/** One alert of a sensor: when it began and ended, how far the readings went, and why. */
@Component({
  selector: 'app-sensor-alert-card',
  imports: [
    DateTimeWithoutYearUseTimePipe,
    IonIcon,
    NgTemplateOutlet,
    TemFormatPipe,
    TranslatePipe,
  ],
  host: { class: 'card', '[class.alarm]': 'isOpen()', '(click)': 'open()' },
  templateUrl: './sensor-alert-card.html',
})
export class SensorAlertCard {
  readonly alert = input.required<SensorAlert>();
  readonly useCelsius = input<boolean>();
  /** What a tap does where the alert has a task. */
  readonly openTask = input<(alert: SensorAlert) => unknown>();

  protected readonly isOpen = computed(() => isOpenAlert(this.alert()));
  protected readonly hasTask = computed(() => hasTask(this.alert()));
  protected readonly unit = computed(() => deviationUnit(this.alert(), this.useCelsius()));
  /**
   * Each part is translated on its own, and the parts are joined with spaces. `value` is the
   * number to show and `count` picks the plural form: 0 minutes passes value 0 with count 1, while
   * 5 minutes passes 5 for both.
   */
  protected readonly duration = computed(() =>
    alertDuration(this.alert())
      // Zero takes the singular.
      .map(({ unit, value }) => text(UNITS[unit], { value, count: value || 1 }))
      .join(' '),
  );
  protected readonly canOpenTask = computed(() => this.hasTask() && !!this.openTask());

  constructor() {
    addIcons({ clipboardOutline });
  }

  protected open(): void {
    // The first pair of parentheses reads the input, the second calls the function found there, if
    // there is one.
    if (this.hasTask()) this.openTask()?.(this.alert());
  }
}
