import { DestroyRef, inject, signal } from '@angular/core';
import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';
import { verifyBarcodeFormat } from '@app/domain/barcodes/barcode-format';
import { BarcodeReaderService } from '@app/providers/devices/barcode-reader.service';
import { whileShown } from '@app/providers/navigation/page-lifecycle';
import { UiTool } from '@app/providers/ui/ui-tool';

export const MANUAL_INPUT = 'ManualInput';

/** Pass it as `classify` for lookups that take the scanner's own name of the format. */
export const asScanned = (code: BarcodeEvent): BarcodeEvent => code;

/**
 * The codes of one page, from the scanner, the Scan button and the code field. It listens while the page is shown and
 * hands over one classified code at a time, in the order of arrival. Create it in a field initializer:
 *
 *     protected readonly scans = new ScanSession((code) => this.lookUp(code));
 */
export class ScanSession {
  private readonly reader = inject(BarcodeReaderService);
  private readonly uiTool = inject(UiTool);
  private queue: Promise<unknown> = Promise.resolve();
  private isEnded = false;
  private isAway = false;
  /** The codes and steps that wait or are under way. */
  readonly pending = signal(0);
  /** Whether others were waiting already when the last code or step was done. */
  hasBacklog = false;

  constructor(
    private readonly handle: (code: BarcodeEvent) => unknown,
    private readonly classify = verifyBarcodeFormat,
  ) {
    whileShown(() =>
      this.reader.startListen().subscribe({
        next: (code) => this.take(code),
        error: (error: unknown) => this.uiTool.showError(error, false),
      }),
    );
    inject(DestroyRef).onDestroy(() => (this.isEnded = true));
  }

  /** Whether the device has a scan trigger. Without one, the page needs a Scan button. */
  hasTrigger(): boolean {
    return this.reader.hasScanEngine();
  }

  /** The Scan button. Only the camera answers with `text`: a scan engine delivers to the listener. */
  async scan(): Promise<void> {
    try {
      const { text, format = '' } = (await this.reader.read()) ?? {};
      if (text) this.take({ text, format });
    } catch (error) {
      this.uiTool.showError(error, false);
    }
  }

  type(text: string): void {
    this.take({ text: text.trim(), format: MANUAL_INPUT });
  }

  /**
   * Runs a step once the earlier codes are done; later codes wait for it. Never await it inside the handler,
   * which would wait for itself.
   */
  enqueue<T>(step: () => T | Promise<T>): Promise<T | undefined> {
    this.pending.update((count) => count + 1);
    const done = this.queue
      .then(() => (this.isEnded ? undefined : step()))
      .finally(() => {
        this.hasBacklog = this.pending() > 1;
        this.pending.update((count) => count - 1);
      });
    this.queue = done.catch(() => undefined);
    return done;
  }

  /** A step that visits another page. A second tap does not wait its turn: it would open that page again on return. */
  openPageOnce(step: () => unknown): void {
    if (this.isAway) return;
    this.isAway = true;
    void this.enqueue(step).finally(() => (this.isAway = false));
  }

  private take(code: BarcodeEvent): void {
    if (code.text?.trim()) void this.enqueue(() => this.handle(this.classify(code)));
  }
}
