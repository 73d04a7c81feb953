/*
 * Lists scanned codes from two sources: a single read on request, and a subscription that runs
 * while the box is ticked. Both end in the same method, which brings the two result shapes into
 * one, asks for the label kind and puts the code on top. Errors from either source go to the same
 * error display.
 */
import { Component, inject, OnDestroy, signal } from '@angular/core';
import type { BarcodeEvent, ScanResult } from '@app/domain/barcodes/barcode-event';
import { BarcodeReaderService } from '@app/providers/devices/barcode-reader.service';
import { BarcodeService } from '@app/providers/devices/barcode.service';
import { UiTool } from '@app/providers/ui/ui-tool';

/** Reads codes in every way that the device has, and tells what kind of label each comes from. */
@Component({
  selector: 'app-barcode-reader-demo',
  template: `
    <button class="btn primary" (click)="read(true)">Scan with the camera</button>
    <button class="btn" (click)="read(false)">Scan as a label screen does</button>
    <label class="check">
      <input type="checkbox" #listens (change)="listen(listens.checked)" />
      Listen to the scanner
    </label>
    <div aria-live="polite">
      @for (code of codes(); track code) {
        <div class="row">
          <span>
            <b>{{ code.text }}</b>
            <small>{{ code.source }}: {{ code.format }}, taken as {{ code.label }}</small>
          </span>
        </div>
      }
    </div>
  `,
})
export class BarcodeReaderDemo implements OnDestroy {
  private readonly barcodeReader = inject(BarcodeReaderService);
  private readonly barcodes = inject(BarcodeService);
  private readonly uiTool = inject(UiTool);
  private listening?: { unsubscribe(): void };

  protected readonly codes = signal<(BarcodeEvent & { source: string; label: string })[]>([]);

  protected async read(useCamera: boolean): Promise<void> {
    try {
      const scan = await this.barcodeReader.read(useCamera);
      // A read can end without a code, and then nothing is added.
      if (scan) this.show(useCamera ? 'Camera' : 'Read', scan);
    } catch (error) {
      this.uiTool.showError(error, false);
    }
  }

  protected listen(isOn: boolean): void {
    // The old subscription ends first in either case, so that switching on again never shows a
    // code twice.
    this.listening?.unsubscribe();
    if (!isOn) return;
    this.listening = this.barcodeReader.startListen().subscribe({
      next: (scan) => this.show('Heard', scan),
      error: (error: unknown) => this.uiTool.showError(error, false),
    });
  }

  private show(source: string, scan: Partial<BarcodeEvent & ScanResult>): void {
    // One shape has text and format, the other codeText and codeType. The defaults run from left
    // to right: a scan with only codeText "123" gets that as its text, and a scan with neither
    // gets an empty one.
    const { codeText = '', codeType = '', text = codeText, format = codeType } = scan;
    const label = this.barcodes.verifyBarcodeFormat({ text, format }).format;
    // The rows are tracked by object, so the same code scanned twice gives two rows.
    this.codes.update((codes) => [{ source, text, format, label }, ...codes]);
  }

  ngOnDestroy(): void {
    this.listening?.unsubscribe();
  }
}
