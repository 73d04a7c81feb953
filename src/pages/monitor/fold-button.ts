import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDown, chevronUp } from 'ionicons/icons';

/** Shows and hides the rows below the one beside it. */
@Component({
  selector: 'button[appFold]',
  imports: [IonIcon],
  host: { type: 'button', class: 'icon', '[attr.aria-expanded]': 'appFold()' },
  template: `
    <ion-icon [name]="appFold() ? 'chevron-up' : 'chevron-down'" />
  `,
})
export class FoldButton {
  /** Whether those rows are shown. */
  readonly appFold = input.required<boolean>();

  constructor() {
    addIcons({ chevronDown, chevronUp });
  }
}
