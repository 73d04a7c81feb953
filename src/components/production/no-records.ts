import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { barcodeOutline } from 'ionicons/icons';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** Shown in place of the empty list of a task. */
@Component({
  selector: 'app-no-records',
  imports: [IonIcon, TranslatePipe],
  host: { class: 'row' },
  template: `
    <span class="tag"><ion-icon name="barcode-outline" /></span>
    <span>
      <b>{{ label() | translate }}</b>
    </span>
  `,
})
export class NoRecords {
  /** A text key. */
  readonly label = input('ImsTask.label.NoRecords');

  constructor() {
    addIcons({ barcodeOutline });
  }
}
