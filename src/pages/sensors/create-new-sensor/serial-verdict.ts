import { Component, input } from '@angular/core';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The line under a serial number: whether the portal knows such a device. */
@Component({
  selector: 'app-serial-verdict',
  imports: [TranslatePipe],
  host: { role: 'status' },
  template: `
    @if (isChecking()) {
      <small>{{ 'sensor.checkingSerial' | translate }}</small>
    } @else if (isRight()) {
      <small>
        <span class="chip" style="--state: var(--green)">{{ foundText() }}</span>
      </small>
    } @else if (isRight() === false) {
      <small>
        <span class="chip" style="--state: var(--red)">
          {{ 'sensor.createSensor.sensorNotFound' | translate }}
        </span>
      </small>
    }
  `,
  // Keeps its line while empty: a button below must not move between the press and the release of a tap.
  styles: ':host { display: block; min-height: 2.3rem; }',
})
export class SerialVerdict {
  readonly isRight = input<boolean | null>();
  readonly isChecking = input(false);
  readonly foundText = input.required<string>();
}
