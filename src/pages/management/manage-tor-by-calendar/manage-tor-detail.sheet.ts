/*
 * Shows one request as rows of details and can open a further sheet that marks the days it covers.
 * The opener hands over the request, both views are derived from it, and nothing is loaded here.
 * Closing gives the opener no result.
 */
import { Component, computed, inject, input } from '@angular/core';
import { MarkedDaysSheet } from '@app/components/management/marked-days.sheet';
import { RequestRows } from '@app/components/management/request-rows';
import { markedDays } from '@app/domain/management/marked-days';
import type { TimeOffRequest } from '@app/domain/management/time-off';
import { timeOffRows } from '@app/domain/management/time-off-rows';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet, Sheets } from '@app/providers/ui/sheets';

/** Everything about one request for time off. */
@Component({
  selector: 'app-manage-tor-detail-pop',
  imports: [RequestRows, TranslatePipe],
  template: `
    <section>
      <h2>{{ 'supervisor.requestView.RequestDetails' | translate }}</h2>
      <app-request-rows [rows]="rows()" />
      <div class="choices">
        <button class="btn" (click)="cancel()">{{ 'common.close' | translate }}</button>
        <button class="btn" (click)="showDays()">{{ 'ManageTor.CalendarView' | translate }}</button>
      </div>
    </section>
  `,
})
export class ManageTorDetailSheet extends Sheet<never> {
  private readonly sheets = inject(Sheets);

  readonly request = input.required<TimeOffRequest>();

  /**
   * Computed on first use and not in a plain initializer, because reading a required input before
   * it is bound throws an error.
   */
  protected readonly rows = computed(() => timeOffRows(this.request()));

  /**
   * The marks are worked out on each press from the request's own day list, so no call to the
   * portal is needed.
   */
  protected showDays(): Promise<unknown> {
    return this.sheets.open(MarkedDaysSheet, { marks: markedDays(this.request().requestDayList) });
  }
}
