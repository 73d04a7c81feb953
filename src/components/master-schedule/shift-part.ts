/*
 * Draws the rows of a shift part in a card below whatever the parent projects, with a chip on
 * those that are breaks.
 */
import { Component, input } from '@angular/core';
import type { PartRow } from '@app/domain/master-schedule/part-rows';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The tasks and breaks of a part of a shift, after the projected content. */
@Component({
  selector: 'app-shift-part',
  imports: [TranslatePipe],
  host: { class: 'card' },
  template: `
    <ng-content />
    <div class="rows">
      @for (row of rows(); track $index) {
        <div class="row">
          <span>
            <b class="figure">{{ row.time }}</b>
            @if (row.isBreak) {
              <small class="chip" style="--state: var(--orange)">
                {{ 'schedule.break' | translate }}
              </small>
            }
            @for (line of row.lines; track $index) {
              <small>{{ line }}</small>
            }
          </span>
          <small>{{ row.duration }}</small>
        </div>
      }
    </div>
  `,
})
export class ShiftPart {
  /**
   * Times and durations are shown just as they come, in the given order. Rows are tracked by
   * position, so two with equal content do no harm.
   */
  readonly rows = input.required<readonly PartRow[]>();
}
