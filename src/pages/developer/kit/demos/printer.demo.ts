/*
 * Lets the user search for printers, pick one from the list and print a sample label on it. Each
 * of the three steps runs through `work`, which keeps the busy flag and reports errors. The
 * printer service owns the connection; `connected` is a copy for the template, which offers
 * printing only while it is set.
 */
import { Component, inject, signal } from '@angular/core';
import { PrinterDevice } from '@app/domain/labels/printer-status';
import { generateTextLabelZPL } from '@app/domain/labels/zpl';
import { PrinterService } from '@app/providers/devices/printer.service';
import { UiTool } from '@app/providers/ui/ui-tool';

/** Finds the label printers nearby, connects one and prints on it. */
@Component({
  selector: 'app-printer-demo',
  template: `
    @for (printer of printers(); track printer.macAddress) {
      <button class="row" (click)="connect(printer)">
        <span>
          <b>{{ printer.name || 'Printer' }}</b>
          <small>{{ printer.macAddress }}</small>
        </span>
      </button>
    }
    <button class="btn" [disabled]="isBusy()" (click)="search()">
      {{ isBusy() ? 'Please wait...' : 'Search for printers' }}
    </button>
    @if (connected(); as printer) {
      <button class="btn primary" [disabled]="isBusy()" (click)="print()">
        Print a label on {{ printer.name }}
      </button>
    }
  `,
})
export class PrinterDemo {
  private readonly printerService = inject(PrinterService);
  private readonly uiTool = inject(UiTool);
  protected readonly printers = signal<PrinterDevice[]>([]);
  /**
   * Starts from what the service already knows, so a printer connected earlier can be used without
   * a new search.
   */
  protected readonly connected = signal(this.printerService.getConnectedDeviceInfo());
  protected readonly isBusy = signal(false);

  protected search(): Promise<void> {
    // The list is replaced only after the search succeeds. If it fails, the printers found before
    // stay on screen.
    return this.work(async () =>
      this.printers.set(await this.printerService.discoverPrintersSample(3000)),
    );
  }

  protected async connect(printer: PrinterDevice): Promise<void> {
    await this.work(() => this.printerService.connectToDevice(printer));
    // Also reached after a failed attempt, because `work` does not pass errors on. Asking the
    // service again shows the connection it really has, not the printer that was clicked.
    this.connected.set(this.printerService.getConnectedDeviceInfo());
  }

  protected print(): Promise<void> {
    const label = generateTextLabelZPL('Brie', 'Use by Friday', '0012345');
    return this.work(async () => {
      // If this rejects, the toast below is skipped and `work` shows the error instead.
      await this.printerService.printWithConnectedDevice(label);
      this.uiTool.toast('The label is printed.');
    });
  }

  /**
   * Catches what the task throws, so its promise resolves either way and callers cannot tell
   * success from failure by it. That also means the last line is reached after an error and the
   * buttons become usable again.
   */
  private async work(task: () => Promise<unknown>): Promise<void> {
    this.isBusy.set(true);
    try {
      await task();
    } catch (error) {
      this.uiTool.showError(error, false);
    }
    this.isBusy.set(false);
  }
}
