/*
 * Edits the position and the Wi-Fi name of the simulated phone. The controls show what
 * `phone.device` holds and hand each change to `phone.set` with just the property concerned.
 */
import { Component } from '@angular/core';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { TextField } from '@app/components/controls/form-field/text-field';
import { PLACES } from '@app/device/simulated/simulated-place';

/** Where the simulated phone is, for the clock's fence and Wi-Fi check. */
@Component({
  selector: 'app-place-section',
  imports: [ChoiceBar, TextField],
  template: `
    @if (phone) {
      <app-choice-bar
        label="Position"
        [choices]="places"
        [value]="phone.device.place"
        (valueChange)="phone.set({ place: $event })"
      />
      <app-text-field
        label="Wi-Fi name"
        [value]="phone.device.wifiName"
        (valueChange)="phone.set({ wifiName: $event })"
      />
    } @else {
      <p>Add ?device=android to the address.</p>
    }
  `,
})
export class PlaceSection {
  /**
   * Undefined without a simulated phone; the template then shows a hint in place of the controls.
   */
  protected readonly phone = window.kerovaDevice;
  /**
   * The keys of `PLACES` serve as both value and label, so a new place there appears here by
   * itself.
   */
  protected readonly places = (Object.keys(PLACES) as (keyof typeof PLACES)[]).map((value) => ({
    value,
    label: value,
  }));
}
