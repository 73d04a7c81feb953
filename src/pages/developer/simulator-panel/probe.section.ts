/*
 * Lets a developer pick one of the simulated probes, set its temperature, delay its replies and
 * break or restore its connection. Plain values are written straight into the probe object, while
 * a button press and a lost connection go through `bluetooth`, which gets the probe as its
 * argument.
 */
import { Component } from '@angular/core';

/**
 * Ticking the box stores this delay in the probe, and unticking stores 0, which is also how the
 * box knows its state.
 */
const LATE_MS = 3000;

/** Simulates the thermometers: their readings, lost connections and late replies. */
@Component({
  selector: 'app-probe-section',
  template: `
    <section>
      <label class="field">
        <span>Probe</span>
        <select #chosen (change)="probe = probes[chosen.selectedIndex]">
          @for (one of probes; track one.id) {
            <option>{{ one.family }}</option>
          }
        </select>
      </label>
      @if (probe; as probe) {
        <label class="field">
          <span>°C</span>
          <input
            #celsius
            type="number"
            step="0.1"
            [value]="probe.celsius"
            (input)="probe.celsius = celsius.valueAsNumber || 0"
          />
        </label>
        <label class="check">
          <input
            #late
            type="checkbox"
            [checked]="probe.delayMs"
            (change)="probe.delayMs = late.checked ? lateMs : 0"
          />
          Answers late
        </label>
        @if (probe.family === 'SmartSense') {
          <p>Light: {{ lights[probe.light] }}</p>
        } @else {
          <button type="button" class="btn" (click)="bluetooth?.pressButton(probe)">
            Press its button
          </button>
        }
        @if (probe.isOn) {
          <button type="button" class="btn primary" (click)="bluetooth?.dropOut(probe)">
            Drop out
          </button>
        } @else {
          <button type="button" class="btn primary" (click)="probe.isOn = true">Come back</button>
        }
      }
    </section>
  `,
})
export class ProbeSection {
  protected readonly bluetooth = window.kerovaDevice?.bluetooth;
  /**
   * Without a simulated device the list is empty, `probe` is undefined and only the empty choice
   * is shown.
   */
  protected readonly probes = this.bluetooth?.probes ?? [];
  /**
   * The template replaces it by the index of the chosen option. An emptied temperature box reads
   * as NaN, which is stored as 0.
   */
  protected probe = this.probes.at(0);
  protected readonly lateMs = LATE_MS;
  /**
   * Turns the number in `probe.light` into words, and is shown only for the SmartSense family; the
   * other probes get a button to press instead.
   */
  protected readonly lights: Record<string, string> = {
    0: 'off',
    1: 'not compliant',
    2: 'compliant',
  };
}
