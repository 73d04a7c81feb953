/*
 * Builds a code from a text and a format and gives it to the simulated phone. Both parts are
 * signals that can be edited by hand or filled from a sample, and nothing is scanned until `scan`
 * runs. The section also sets the phone's maker, which restarts the app, and its camera
 * permission.
 */
import { Component, signal } from '@angular/core';
import { TextField } from '@app/components/controls/form-field/text-field';
import { sampleCaseLabels } from '@app/device/simulated/sample-labels';

/**
 * The choice of format offers only these names, so a sample with another format would be scanned
 * with it but have no option to show it.
 */
const FORMATS = ['CODE_128', 'EAN_13', 'UPC_A', 'ITF', 'QR_CODE', 'PDF_417', 'DATA_MATRIX'];

/** Codes worth a try, each as a scanner reads it. */
const SAMPLES = [
  { name: 'Milk', text: '411800001010', format: 'UPC_A' },
  { name: 'Scale label', text: '200123011987', format: 'UPC_A' },
  { name: 'Cut without a price', text: '200456000009', format: 'UPC_A' },
  ...sampleCaseLabels(),
];

/** Scans a code with the phone's own scan engine, and shows it to the phone's camera. */
@Component({
  selector: 'app-scanner-section',
  imports: [TextField],
  template: `
    <label class="field">
      <span>Device</span>
      <select #maker (change)="setManufacturer(maker.value)">
        @for (device of devices; track device.maker) {
          <option [value]="device.maker" [selected]="device.maker === phone?.device?.manufacturer">
            {{ device.name }}
          </option>
        }
      </select>
    </label>
    <app-text-field label="Code" [(value)]="text" />
    <label class="field">
      <span>Format</span>
      <select #name (change)="format.set(name.value)">
        @for (name of formats; track name) {
          <option [selected]="name === format()">{{ name }}</option>
        }
      </select>
    </label>
    <div class="choices">
      @for (sample of samples; track sample.name) {
        <button type="button" class="btn" (click)="take(sample)">{{ sample.name }}</button>
      }
    </div>
    <button type="button" class="btn primary" (click)="scan()">Scan</button>
    <label class="check">
      <input
        #camera
        type="checkbox"
        [checked]="phone?.device?.cameraAllowed"
        (change)="phone?.set({ cameraAllowed: camera.checked, cameraAnswer: 'prompt' })"
      />
      The app may use the camera
    </label>
  `,
})
export class ScannerSection {
  /**
   * Undefined without a simulated phone. The calls below use `?.`, so the controls can still be
   * drawn and used, but scan nothing.
   */
  protected readonly phone = window.kerovaDevice;
  /**
   * `maker` is what the phone stores and what is compared to mark the current device; `name` is
   * only for reading.
   */
  protected readonly devices = [
    { maker: 'Kerova', name: 'Phone with a camera' },
    { maker: 'Datalogic', name: 'Datalogic handheld' },
    { maker: 'Honeywell', name: 'Honeywell handheld' },
    { maker: 'Zebra', name: 'Zebra handheld with DataWedge' },
  ];
  protected readonly formats = FORMATS;
  protected readonly samples = SAMPLES;
  /**
   * Text and format both start from the first sample, so that they belong together: 411800001010
   * as UPC_A.
   */
  protected readonly text = signal<string | undefined>(SAMPLES[0].text);
  protected readonly format = signal(SAMPLES[0].format);

  /** Reloads the app, because the native shell provides its plug-ins at the start. */
  protected setManufacturer(manufacturer: string): void {
    // Comes before the reload, which ends this page and with it the code that would follow.
    this.phone?.set({ manufacturer });
    location.reload();
  }

  /**
   * Sets both parts in one go, since a text may not suit the format of the sample before it.
   * Taking Scale label gives 200123011987 with UPC_A, ready for `scan`.
   */
  protected take({ text, format }: (typeof SAMPLES)[number]): void {
    this.text.set(text);
    this.format.set(format);
  }

  /**
   * Uses the signals as they are now, so a sample can be changed by hand before it is scanned.
   */
  protected scan(): void {
    // The text field can leave undefined behind, which is sent as an empty text.
    const code = { text: this.text() ?? '', format: this.format() };
    // Keeps the code in the phone's state before the scan engine reports the same one, so the two
    // cannot differ.
    this.phone?.set({ scan: code });
    this.phone?.scanner.scan(code);
  }
}
