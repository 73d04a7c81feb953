import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { addIcons } from 'ionicons';
import { clipboardOutline } from 'ionicons/icons';
import { text } from '@app/common/text';
import type { SensorAlert } from '@app/domain/sensors/sensor';
import {
  alertMinutes,
  deviationUnit,
  hasTask,
  isOpenAlert,
} from '@app/domain/sensors/sensor-alerts';
import { DateTimeWithoutYearUseTimePipe } from '@app/pipes/date-pipes';
import { TemFormatPipe } from '@app/pipes/text-pipes';

/** One alert of a sensor: when it began and ended, how far the readings went, and why. */
@Component({
  selector: 'app-sensor-alert-card',
  imports: [DateTimeWithoutYearUseTimePipe, IonIcon, TemFormatPipe, TranslatePipe],
  host: { class: 'card', '[class.alarm]': 'isOpen()' },
  templateUrl: './sensor-alert-card.html',
})
export class SensorAlertCard {
  readonly alert = input.required<SensorAlert>();
  readonly useCelsius = input<boolean>();

  protected readonly isOpen = computed(() => isOpenAlert(this.alert()));
  protected readonly hasTask = computed(() => hasTask(this.alert()));
  protected readonly unit = computed(() => deviationUnit(this.alert(), this.useCelsius()));
  protected readonly duration = computed(() => {
    const total = alertMinutes(this.alert());
    if (total === undefined) return '';
    return text('sensor.duration', { hours: Math.floor(total / 60), minutes: total % 60 });
  });

  constructor() {
    addIcons({ clipboardOutline });
  }
}
