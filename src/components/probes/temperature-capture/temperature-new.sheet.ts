/*
 * Gives the capture of a temperature its full-page form, with figures that grow with the width of
 * the screen up to a limit. How a reading is taken and handed on comes from CaptureSheet; this
 * class adds only its template, styles and icon.
 */
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { thermometerOutline } from 'ionicons/icons';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { CaptureFacts } from './capture-facts';
import { CaptureSheet } from './capture-sheet';

/** Takes a temperature on a whole screen, to be read at arm's length. */
@Component({
  selector: 'app-temperature-new',
  imports: [
    CaptureFacts,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    IonToolbar,
    TranslatePipe,
  ],
  host: { class: 'ion-page' },
  templateUrl: './temperature-new.sheet.html',
  styles: `
    .big > .figure {
      font-size: min(11rem, 24vw);
    }
    .figure > small {
      font: inherit;
      font-size: 0.4em;
    }
  `,
})
export class TemperatureNewSheet extends CaptureSheet {
  constructor() {
    super();
    // An icon has to be registered before ion-icon can show it by name without loading a file.
    addIcons({ thermometerOutline });
  }
}
