import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { optionsOutline } from 'ionicons/icons';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/**
 * Opens the filter of a list. A dot and the button's accessible name tell that the list is filtered:
 * `[appFilter]="isNarrowed()"`.
 */
@Component({
  selector: 'button[appFilter]',
  imports: [IonIcon, TranslatePipe],
  host: { type: 'button', class: 'icon' },
  template: `
    <span class="unseen">
      {{ (appFilter() ? 'common.filterActive' : 'common.Filter') | translate }}
    </span>
    <ion-icon name="options-outline" />
    @if (appFilter()) {
      <span class="count"></span>
    }
  `,
})
export class FilterButton {
  readonly appFilter = input.required<boolean>();

  constructor() {
    addIcons({ optionsOutline });
  }
}
