/*
 * Closes with a serial number only after the portal has confirmed it. The field and the sheet
 * share one SerialLookup, so a verdict gained on leaving the field also serves the submit button.
 */
import { Component, input } from '@angular/core';
import { AppForm } from '@app/components/controls/form-field/app-form';
import type { SensorEditData } from '@app/domain/sensors/sensor';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Sheet } from '@app/providers/ui/sheets';
import { SerialField } from './serial-field';
import { SerialLookup } from './serial-lookup';

/** Asks for the serial number of the device that takes a sensor's place. The form saves it. */
@Component({
  selector: 'app-replace-pop',
  imports: [AppForm, SerialField, TranslatePipe],
  template: `
    <form appForm [send]="() => confirmFound()">
      <h2>{{ 'sensor.createSensor.ReplaceSensor' | translate }}</h2>
      <app-serial-field
        required
        [lookup]="lookup"
        [foundText]="'sensor.createSensor.Sensoravailable' | translate"
      />
      <div class="choices">
        <button type="button" class="btn" (click)="cancel()">{{ 'common.no' | translate }}</button>
        <button class="btn primary">{{ 'common.yes' | translate }}</button>
      </div>
    </form>
  `,
})
export class ReplaceSheet extends Sheet<string> {
  readonly sensorData = input.required<SensorEditData>();

  /**
   * The input itself is passed as the function. It is first read during a check, when the required
   * value has been bound; reading it here would throw.
   */
  protected readonly lookup = new SerialLookup(this.sensorData);

  constructor() {
    super();
    holdsUnsaved(() => !!this.lookup.serial());
  }

  protected async confirmFound(): Promise<void> {
    // Returns at once if this number is already confirmed, joins a lookup under way for it, or
    // starts one.
    await this.lookup.check();
    // With any other verdict the sheet stays open, so the number can be corrected.
    if (this.lookup.isRight()) this.confirm(this.lookup.serial());
  }
}
