/*
 * Opens the signature sheet on a click and shows the returned image below the button.
 */
import { Component, inject, signal } from '@angular/core';
import { Sheets } from '@app/providers/ui/sheets';
import { FingerSignatureSheet } from '@app/components/controls/signature-pad/finger-signature.sheet';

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
    const drawn = await this.sheets.open(FingerSignatureSheet);
    if (drawn) this.drawing.set(drawn.signatureImage);
  }
}
