import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDown, chevronUp } from 'ionicons/icons';
import type { ToggleController } from '@app/common/toggle-controller';

/** The header of a group that opens and closes: `<button [appToggle]="group"><h2>Doors</h2></button>`. */
@Component({
  selector: 'button[appToggle]',
  imports: [IonIcon],
  host: {
    type: 'button',
    class: 'head',
    '[attr.aria-expanded]': 'appToggle().expanded',
    '(click)': 'appToggle().toggle()',
  },
  template: `
    <ng-content />
    <ion-icon [name]="appToggle().expanded ? 'chevron-up' : 'chevron-down'" />
  `,
})
export class ToggleHead {
  readonly appToggle = input.required<ToggleController>();

  constructor() {
    addIcons({ chevronDown, chevronUp });
  }
}
