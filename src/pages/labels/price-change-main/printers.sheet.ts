/*
 * Shows the printers of the page that opened it and lets the user search for others. One signal
 * decides between two views: the connected and other known printers before a search, the search
 * results after it. Choosing a result connects it through the LabelPrinters instance passed in,
 * and success closes the sheet with true.
 */
import { Component, input, signal } from '@angular/core';
import type { PrinterDevice } from '@app/domain/labels/printer-status';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { LabelPrinters } from '@app/providers/labels/label-printers';
import { Sheet } from '@app/providers/ui/sheets';

/** The known printers; after a search, those that were found, to connect one. */
@Component({
  selector: 'app-printers',
  imports: [TranslatePipe],
  template: `
    <section>
      <h2>{{ 'ImsTask.PriceChange.Devices.Title' | translate }}</h2>
      @if (found(); as found) {
        @if (found.length) {
          <p>{{ 'ImsTask.PriceChange.ScanDevices.H1.Msg' | translate }}</p>
        }
        @for (printer of found; track printer.macAddress) {
          <button type="button" class="row" (click)="connect(printer)">
            <span>
              <b>{{ caption(printer) }}</b>
            </span>
          </button>
        } @empty {
          <p role="status">{{ 'ImsTask.Printer.NoneFound' | translate }}</p>
        }
      } @else {
        <p>{{ 'ImsTask.PriceChange.Devices.H1.Msg' | translate }}</p>
        @if (printers().connected(); as printer) {
          <div class="row">
            <span>
              <b>{{ caption(printer) }}</b>
              <small>
                <span class="chip" style="--state: var(--green)">
                  {{ 'ImsTask.PriceChange.Ble.Status.Connected' | translate }}
                </span>
              </small>
            </span>
          </div>
        }
        @if (printers().others().length) {
          <h3>{{ 'ImsTask.PriceChange.Devices.H2.Msg' | translate }}</h3>
        }
        @for (printer of printers().others(); track printer.macAddress) {
          <div class="row">
            <span>
              <b>{{ caption(printer) }}</b>
              <small>
                <span class="chip" style="--state: var(--grey)">
                  {{ 'ImsTask.PriceChange.Ble.Status.NotConnected' | translate }}
                </span>
              </small>
            </span>
          </div>
        }
      }
      <div class="choices">
        <button type="button" class="btn" (click)="cancel()">
          {{ 'common.close' | translate }}
        </button>
        <button type="button" class="btn primary" (click)="search()">
          {{ 'ImsTask.PriceChange.Devices.Button' | translate }}
        </button>
      </div>
    </section>
  `,
})
export class PrintersSheet extends Sheet<true> {
  /**
   * The opener's own instance, so a printer connected here is also connected for the page that
   * prints.
   */
  readonly printers = input.required<LabelPrinters>();

  /**
   * Undefined means no search has delivered a result yet. An empty array is truthy in the
   * template, so it shows the message that none was found, not the known printers.
   */
  protected readonly found = signal<PrinterDevice[] | undefined>(undefined);

  protected caption({ macAddress, name }: PrinterDevice): string {
    // A printer with address A1 and name Desk reads "A1 (Desk)", which tells apart devices of the
    // same name.
    return `${macAddress} (${name})`;
  }

  protected async search(): Promise<void> {
    const found = await this.printers().search();
    // A search that returns no list leaves the current view alone, including the results of an
    // earlier search.
    if (found) this.found.set(found);
  }

  protected async connect(printer: PrinterDevice): Promise<void> {
    // After a failed attempt the sheet stays open, so another printer can be chosen or the same
    // one tried again.
    if (await this.printers().connect(printer)) this.confirm(true);
  }
}
