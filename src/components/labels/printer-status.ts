/*
 * Shows the address and name of the connected printer, or a notice that there is none. It holds no
 * state of its own: the printer input alone decides which of the two appears, and the status role
 * has screen readers announce the change.
 */
import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { print, printOutline } from 'ionicons/icons';
import type { PrinterDevice } from '@app/domain/labels/printer-status';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** For the second row of a header: the printer that labels go to. */
@Component({
  selector: 'app-printer-status',
  imports: [IonIcon, TranslatePipe],
  host: { class: 'fact', role: 'status' },
  template: `
    @if (printer(); as printer) {
      <ion-icon name="print" />
      <span>
        <b>{{ 'ImsTask.PriceChange.Ble.Status.Connected' | translate }}</b>
        <small>
          {{ printer.macAddress }}
          <wbr />
          ({{ printer.name }})
        </small>
      </span>
    } @else {
      <ion-icon name="print-outline" />
      <span>
        <b>{{ 'ImsTask.PriceChange.Ble.Status.NotConnected' | translate }}</b>
        <small>{{ 'ImsTask.Printer.None' | translate }}</small>
      </span>
    }
  `,
  styles: `
    :host {
      align-items: center;
    }
  `,
})
export class PrinterStatus {
  /**
   * Required, yet it may be undefined: the parent has to bind it and says by undefined that no
   * printer is connected.
   */
  readonly printer = input.required<PrinterDevice | undefined>();

  constructor() {
    // Registers the icons under the names that the template uses; printOutline is found as
    // print-outline.
    addIcons({ print, printOutline });
  }
}
