/*
 * Shows who is about to get which shift and asks for a yes. All content arrives through inputs and
 * the sheet keeps no state of its own; the buttons end it through the inherited cancel and
 * confirm, the latter with true.
 */
import { Component, input } from '@angular/core';
import type { ScheduleViolation } from '@app/domain/master-schedule/violation';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';

/** Asks for confirmation before an open shift is assigned, and shows the violations that are allowed for it. */
@Component({
  selector: 'app-virtual-assign-confirm',
  imports: [DateWeekWithoutYearPipe, TranslatePipe],
  template: `
    <section>
      <h2>{{ 'Supervisor.AssociateManagement.Assignshift' | translate }}</h2>
      <p>{{ 'Supervisor.AssociateManagement.AssignShiftConfirm' | translate }} {{ name() }}?</p>
      <p class="card">
        <b class="figure">{{ time() }}</b>
        <b>{{ day() | dateweekwithoutyear }}</b>
        <small>{{ place() }}</small>
      </p>
      @if (allowed().length) {
        <h3>{{ 'Supervisor.AssociateManagement.allowedViolations' | translate }}</h3>
        <ol>
          @for (violation of allowed(); track $index) {
            <li>{{ violation.constraintName }}</li>
          }
        </ol>
      }
      <div class="choices">
        <button class="btn" (click)="cancel()">{{ 'common.cancel' | translate }}</button>
        <button class="btn primary" (click)="confirm(true)">{{ 'common.yes' | translate }}</button>
      </div>
    </section>
  `,
  styles: 'ol { padding-inline-start: 24px; }',
})
export class VirtualAssignConfirmSheet extends Sheet<true> {
  /**
   * The inputs are required, so whoever opens the sheet must supply each of them, even if a text
   * is empty.
   */
  readonly name = input.required<string>();
  readonly time = input.required<string>();
  /**
   * Expects the unformatted date, since the template's pipe formats it. Time and place are shown
   * exactly as given.
   */
  readonly day = input.required<string>();
  readonly place = input.required<string>();
  /**
   * Must be filtered beforehand: the template lists each entry without checking its allowed flag.
   * An empty list hides the heading as well.
   */
  readonly allowed = input.required<readonly ScheduleViolation[]>();
}
