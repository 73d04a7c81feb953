import { Component } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { searchOutline } from 'ionicons/icons';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** Shown in place of the rows of an empty list. */
@Component({
  selector: 'app-nothing-found',
  imports: [IonIcon, TranslatePipe],
  host: { class: 'row', role: 'status' },
  template: `
    <span class="tag"><ion-icon name="search-outline" /></span>
    <span>
      <b>{{ 'common.noResults' | translate }}</b>
    </span>
  `,
})
export class NothingFound {
  constructor() {
    addIcons({ searchOutline });
  }
}
