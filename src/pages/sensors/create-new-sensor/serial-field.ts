/*
 * Lets a serial number be typed or scanned and shows the portal's verdict below it. Both ways
 * write to the SerialLookup passed in, and the verdict line reads from the same object. The parent
 * therefore sees the number and its verdict without any event from here.
 */
import { booleanAttribute, Component, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { barcodeOutline } from 'ionicons/icons';
import { TextField } from '@app/components/controls/form-field/text-field';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { BarcodeReaderService } from '@app/providers/devices/barcode-reader.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import type { SerialLookup } from './serial-lookup';
import { SerialVerdict } from './serial-verdict';

/** A device's serial number, typed or scanned, and looked up on the portal. */
@Component({
  selector: 'app-serial-field',
  imports: [IonIcon, SerialVerdict, TextField, TranslatePipe],
  template: `
    <app-text-field
      [label]="'sensor.createSensor.serialNumber' | translate"
      [placeholder]="'sensor.createSensor.typeSnOrScanBar' | translate"
      [required]="required()"
      [value]="lookup().typed()"
      (valueChange)="lookup().typed.set($event)"
      (focusout)="checkOnLeaving($event)"
    >
      <button
        type="button"
        class="icon"
        [attr.aria-label]="'common.scan' | translate"
        (click)="scanBarcode()"
      >
        <ion-icon name="barcode-outline" />
      </button>
    </app-text-field>
    <app-serial-verdict
      [isRight]="lookup().isRight()"
      [isChecking]="lookup().isChecking()"
      [foundText]="foundText()"
    />
  `,
  styles: ':host { display: grid; grid-template-columns: minmax(0, 1fr); gap: 6px; }',
})
export class SerialField {
  private readonly barcodes = inject(BarcodeReaderService);
  private readonly uiTool = inject(UiTool);

  readonly lookup = input.required<SerialLookup>();
  readonly foundText = input.required<string>();
  /**
   * The transform lets a parent write the bare attribute, as the replace sheet does: its empty
   * string becomes true.
   */
  readonly required = input(false, { transform: booleanAttribute });

  private isScanning = false;

  constructor() {
    addIcons({ barcodeOutline });
  }

  protected checkOnLeaving({ target }: FocusEvent): void {
    // The focusout event bubbles, so it also comes from the scan button inside the field. Only
    // leaving the text input starts a lookup.
    if (target instanceof HTMLInputElement) void this.lookup().check();
  }

  protected async scanBarcode(): Promise<void> {
    // A second tap while the reader is open does nothing.
    if (this.isScanning) return;
    this.isScanning = true;
    const scan = await this.barcodes
      .read(true)
      .catch((error: unknown) => this.uiTool.showError(error));
    // Reached after a failure as well, because the catch turns the error into a value. Without
    // that the button would stay blocked.
    this.isScanning = false;
    // A failed scan or one without a code leaves the typed number as it was.
    if (!scan?.codeText) return;
    // Has to come before the check, which takes its number from typed.
    this.lookup().typed.set(scan.codeText);
    await this.lookup().check();
  }
}
