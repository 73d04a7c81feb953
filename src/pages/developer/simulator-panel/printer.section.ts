/*
 * Lets a developer pick one of the simulated printers and change how it behaves. The controls
 * write straight into the chosen printer object, which is the one that the simulated device holds,
 * so there is no step to save or apply.
 */
import { Component } from '@angular/core';

/**
 * Used as the delay while the box is ticked. The box is drawn from the delay itself: 0 is
 * unticked, any other number ticked.
 */
const LATE_MS = 3000;

/** Simulates the label printers: their status, late or missing replies, and what they print. */
@Component({
  selector: 'app-printer-section',
  template: `
    <section>
      <label class="field">
        <span>Printer</span>
        <select #chosen (change)="printer = printers[chosen.selectedIndex]">
          @for (one of printers; track one.macAddress) {
            <option>{{ one.name || one.macAddress }}</option>
          }
        </select>
      </label>
      @if (printer; as printer) {
        <label class="field">
          <span>It says</span>
          <select #status (change)="printer.status = status.value">
            @for (text of statuses; track text) {
              <option [selected]="text === printer.status">{{ text }}</option>
            }
          </select>
        </label>
        <label class="check">
          <input
            #late
            type="checkbox"
            [checked]="printer.delayMs"
            (change)="printer.delayMs = late.checked ? lateMs : 0"
          />
          Answers late
        </label>
        <label class="check">
          <input
            #on
            type="checkbox"
            [checked]="printer.isOn"
            (change)="printer.isOn = on.checked"
          />
          Switched on
        </label>
        <p>Labels printed: {{ printer.labels.length }}</p>
        <small>{{ printer.labels.at(-1) }}</small>
      }
    </section>
  `,
})
export class PrinterSection {
  /**
   * The options are drawn in the order of this list, so `selectedIndex` finds the right printer
   * even where two have the same name.
   */
  protected readonly printers = window.kerovaDevice?.printers.list ?? [];
  /**
   * Has to stand after `printers`, since fields are set in order. With an empty list it is
   * undefined, and the template leaves out the printer's controls.
   */
  protected printer = this.printers.at(0);
  protected readonly lateMs = LATE_MS;
  protected readonly statuses = ['Ready To Print', 'Paper Out', 'Head Open', 'Offline'];
}
