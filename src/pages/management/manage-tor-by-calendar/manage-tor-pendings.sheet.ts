/*
 * Lists pending requests under the day they fall on, with name, type and total time for each. Days
 * and requests arrive as two separate inputs that are joined only by position, so the opener must
 * build both from the same reply. A day without requests keeps its heading with nothing below it.
 */
import { Component, input } from '@angular/core';
import { DayName } from '@app/components/management/day-name';
import { TimeOffEntry } from '@app/components/management/time-off-entry';
import type { PendingTimeOff } from '@app/domain/management/time-off';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';

/** What else is pending in the week, day by day. Read-only: requests are decided in the week's list. */
@Component({
  selector: 'app-manage-tor-pendings-pop',
  imports: [DayName, TimeOffEntry, TranslatePipe],
  template: `
    <section>
      <h2>{{ 'ManageTor.OtherPendingRequests' | translate }}</h2>
      @for (day of days(); track $index) {
        <section>
          <h3><app-day-name [day]="day" /></h3>
          @for (request of requests()[$index]; track $index) {
            <div class="card">
              <app-time-off-entry [entry]="{ associateName: request.associateName }">
                <small>{{ request.reqTypeName }}</small>
                <small>{{ 'ManageTor.Time' | translate }} - {{ request.requestTotalStr }}</small>
              </app-time-off-entry>
            </div>
          }
        </section>
      }
      <div class="choices">
        <button class="btn" (click)="cancel()">{{ 'common.close' | translate }}</button>
      </div>
    </section>
  `,
})
export class ManageTorPendingsSheet extends Sheet<never> {
  /**
   * The position in this list picks the requests: `days()[2]` is the heading for `requests()[2]`.
   * Sorting or filtering one list alone would put requests under the wrong day.
   */
  readonly days = input.required<readonly Date[]>();
  /** One list for each day. */
  readonly requests = input.required<readonly PendingTimeOff[][]>();
}
