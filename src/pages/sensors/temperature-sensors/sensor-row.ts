/*
 * Draws one sensor of the list inside a native button. The sensor comes in through the attribute
 * that also selects the component, and its status and battery warning are computed from it, so
 * they follow when the list passes in a new record.
 */
import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import {
  batteryDeadOutline,
  batteryFullOutline,
  imageOutline,
  notificationsOffOutline,
} from 'ionicons/icons';
import { TemperatureTag } from '@app/components/sensors/temperature-tag';
import type { SensorRecord } from '@app/domain/sensors/sensor';
import { isBatteryLow } from '@app/domain/sensors/sensor-readings';
import { statusLook } from '@app/domain/sensors/sensor-status';
import { DateTimeWithoutYearUseTimePipe } from '@app/pipes/date-pipes';
import { AmPmStrPipe } from '@app/pipes/time-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';

@Component({
  selector: 'button[appSensorRow]',
  imports: [AmPmStrPipe, DateTimeWithoutYearUseTimePipe, IonIcon, TemperatureTag, TranslatePipe],
  host: { class: 'row' },
  templateUrl: './sensor-row.html',
  styles: `
    /* The button for the row's actions takes the chevron's place. */
    :host(:not(:last-child))::after {
      display: none;
    }
    b {
      overflow-wrap: anywhere;
    }
    .marks {
      display: flex;
      flex-wrap: wrap;
      gap: 0 8px;
      align-items: center;
    }
    ion-icon {
      display: block;
      font-size: 2rem;
    }
  `,
})
export class SensorRow {
  /**
   * The alias lets a single attribute both select the component and carry the record, as in
   * `[appSensorRow]="sensor"`.
   */
  readonly sensor = input.required<SensorRecord>({ alias: 'appSensorRow' });
  readonly useCelsius = input<boolean>();

  protected readonly status = computed(() => statusLook(this.sensor()));
  /**
   * Inside the arrow function the bare name means the imported function, not this field.
   */
  protected readonly isBatteryLow = computed(() => isBatteryLow(this.sensor()));

  constructor() {
    // Ionicons finds an icon by its name only after it has been registered.
    addIcons({ batteryDeadOutline, batteryFullOutline, imageOutline, notificationsOffOutline });
  }
}
