/*
 * Opens the signature page as a sheet at the press of a button and shows the image that comes
 * back.
 */
import { Component, inject, signal } from '@angular/core';
import { Sheets } from '@app/providers/sheets';
import { FingerSignaturePage } from './finger-signature.page';

@Component({
  selector: 'app-finger-signature-demo',
  template: `
    <button type="button" class="btn" (click)="sign()">Sign</button>
    @if (drawing()) {
      <img alt="What was drawn" [src]="drawing()" />
    }
  `,
})
export class FingerSignatureDemo {
  private readonly sheets = inject(Sheets);
  protected readonly drawing = signal('');

  protected async sign(): Promise<void> {
    const drawn = await this.sheets.open(FingerSignaturePage);
    // Closing the sheet without a result keeps the drawing from the time before.
    if (drawn) this.drawing.set(drawn.signatureImage);
  }
}
