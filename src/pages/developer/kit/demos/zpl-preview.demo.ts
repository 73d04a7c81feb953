/*
 * Passes label commands from a text box to the preview through one signal.
 */
import { Component, signal } from '@angular/core';
import { generateProductLabelZPL } from '@app/domain/labels/zpl';
import { ZplPreview } from '@app/components/labels/zpl-preview/zpl-preview';

/** A label that is drawn again when its commands have changed. */
@Component({
  selector: 'app-zpl-preview-demo',
  imports: [ZplPreview],
  template: `
    <label class="field">
      <span>ZPL</span>
      <textarea #text rows="6" [value]="zpl()" (change)="zpl.set(text.value)"></textarea>
    </label>
    <app-zpl-preview [zplContent]="zpl()" [width]="2.25" [height]="1.25" [maxWidth]="400" />
  `,
})
export class ZplPreviewDemo {
  /**
   * Starts with a generated sample label. The box writes here on `change`, which fires when it
   * loses focus after an edit, not at each key.
   */
  protected readonly zpl = signal(
    generateProductLabelZPL({ name: 'Brie', price: 4.5, sku: 'B-100', barcode: '0012345' }),
  );
}
