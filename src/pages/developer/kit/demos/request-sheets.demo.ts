/*
 * Opens the sheets for shift exchanges and time off with made-up requests. The data is built at
 * the click, so its dates are those of the current day, and nothing is done with what the sheets
 * return.
 */
import { Component, inject } from '@angular/core';
import { formatDate, formatDateTime } from '@app/common/dates/display';
import { ShiftExchangeSheet } from '@app/components/requests/shift-exchange.sheet';
import { TimeOffSheet } from '@app/components/requests/time-off.sheet';
import { Sheets } from '@app/providers/ui/sheets';

@Component({
  selector: 'app-request-sheets-demo',
  template: `
    <div class="choices">
      <button class="btn" (click)="exchange('Swap')">Swap</button>
      <button class="btn" (click)="exchange('Replace')">Replace</button>
      <button class="btn" (click)="timeOff()">Time off</button>
    </div>
  `,
})
export class RequestSheetsDemo {
  private readonly sheets = inject(Sheets);

  /**
   * Swap and Replace use the same sheet and the same two people; only `kind` differs. Both shifts
   * fall on the same day.
   */
  protected exchange(kind: 'Swap' | 'Replace'): void {
    const day = formatDate(new Date());
    void this.sheets.open(ShiftExchangeSheet, {
      kind,
      from: { name: 'Ruiz, Ana', day, times: '07:00 AM - 03:30 PM' },
      to: { name: 'Ortiz, Maya', day, times: '12:00 PM - 08:30 PM' },
    });
  }

  protected timeOff(): void {
    // Taken once, so the submit and action times are equal.
    const now = formatDateTime(new Date());
    // `reasonId` has to match the `value` of an entry in `reasonItems`; here 1 belongs to School.
    const requestData = {
      vacationMenuName: 'Time Off',
      startDate: formatDate(new Date()),
      dayTimeRanges: [{ dayStr: 'Monday', timeRange: '9:00 AM-1:00 PM' }],
      reasonItems: [{ value: 1, label: 'School' }],
      reasonId: 1,
      requestStatusCode: 'P',
      requestStatusDesc: 'Pending',
      submitDate: now,
      actionDate: now,
      logContent: 'I have an exam.',
    };
    void this.sheets.open(TimeOffSheet, { requestData });
  }
}
