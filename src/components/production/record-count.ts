import { Component, input } from '@angular/core';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The second row of a recording page's header: how many items there are, and the scans that wait. */
@Component({
  selector: 'p[appRecordCount]',
  imports: [TranslatePipe],
  host: { class: 'fact' },
  template: `
    <b class="figure">{{ count() }}</b>
    <span>
      {{ 'ImsTask.label.ItemsRecorded' | translate: { count: count() } }}
      @if (pendingScans() > 1) {
        <small>{{ 'ImsTask.label.ScansWaiting' | translate: { count: pendingScans() - 1 } }}</small>
      } @else if (note()) {
        <small>{{ note() }}</small>
      }
    </span>
  `,
})
export class RecordCount {
  readonly count = input.required<number>({ alias: 'appRecordCount' });
  /** Includes the scan that is being looked up. */
  readonly pendingScans = input(0);
  readonly note = input<string>();
}
