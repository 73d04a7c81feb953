/*
 * Gives the capture of a temperature its form as a sheet with a gauge. The behaviour is inherited
 * from CaptureSheet, and only the template, the styles and the icon are set here.
 */
import { Component } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { thermometerOutline } from 'ionicons/icons';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { CaptureFacts } from './capture-facts';
import { CaptureSheet } from './capture-sheet';
import { TemperatureGauge } from './temperature-gauge';

/** The sheet in which tasks and tickets take a temperature. */
@Component({
  selector: 'app-temperature',
  imports: [CaptureFacts, IonIcon, TemperatureGauge, TranslatePipe],
  templateUrl: './temperature.sheet.html',
  styles: `
    .tag {
      padding: 6px 16px;
      font-size: min(4rem, 48px);
    }
  `,
})
export class TemperatureSheet extends CaptureSheet {
  constructor() {
    super();
    // Registered here so that ion-icon finds the icon by its name.
    addIcons({ thermometerOutline });
  }
}
