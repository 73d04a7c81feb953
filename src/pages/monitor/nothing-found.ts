import { Component } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { searchOutline } from 'ionicons/icons';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** Stands for the rows of a list that came with its page and has none. */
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
