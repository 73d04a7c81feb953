/*
 * Turns taps on three footer buttons into outputs and leaves all the work to the parent.
 */
import { Component, input, output } from '@angular/core';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The buttons in the footer of a recording page. */
@Component({
  selector: 'app-scan-buttons',
  imports: [TranslatePipe],
  host: { class: 'choices' },
  template: `
    <button type="button" class="btn" (click)="exit.emit()">
      {{ 'ImsTask.Button.Exit' | translate }}
    </button>
    <button type="button" class="btn primary" (click)="hasItem() ? addAndScan.emit() : scan.emit()">
      {{ (hasItem() ? 'ImsTask.Button.AddScan' : 'ImsTask.Button.Scan') | translate }}
    </button>
    <button type="button" class="btn" (click)="addAndEnd.emit()">
      {{ 'ImsTask.Button.AddEnd' | translate }}
    </button>
  `,
  styles: `
    :host {
      flex: 1;
    }
    :host > .btn {
      flex: auto;
      padding-inline: 8px;
    }
  `,
})
export class ScanButtons {
  /**
   * Decides both the text and the output of the middle button: `addAndScan` if true, `scan` if
   * false. The other two buttons ignore it, so `addAndEnd` can also arrive while there is no item.
   */
  readonly hasItem = input.required<boolean>();
  readonly exit = output();
  readonly scan = output();
  readonly addAndScan = output();
  readonly addAndEnd = output();
}
