/*
 * Tries the availability editors on one made-up request held in a signal. Each editor gets the
 * current request or parts of it, and an edited request that comes back replaces the signal's
 * value. The rows on the page and the inputs of the next editor are computed from it, so the edits
 * build on each other. The summary only shows the rows and changes nothing.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { getCurrentDateString } from '@app/common/dates/control-texts';
import { AvailabilityDayCopySheet } from '@app/components/schedule/availability/availability-day-copy.sheet';
import { AvailabilityRequestConfirmSheet } from '@app/components/schedule/availability/availability-request-confirm.sheet';
import { AvailabilityTimeRangeSheet } from '@app/components/schedule/availability/availability-time-range.sheet';
import type { ScheduleRequestData } from '@app/domain/requests/request-form';
import { RequestTypeCode } from '@app/domain/requests/request-list';
import { rangesOf, spanOf } from '@app/domain/schedule/day-time-range';
import { spanText } from '@app/domain/schedule/span-text';
import { Pages } from '@app/providers/navigation/pages';
import type { RangeList } from '@app/providers/schedule/request-ranges';
import { Sheets } from '@app/providers/ui/sheets';

/**
 * The position in this list is the day index used throughout: Monday is 0 and Sunday is 6.
 */
const WEEKDAYS = ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday', 'Sunday'];
/**
 * It is spread into both ranges below, so each has its own copy and the input range can start at 7
 * without moving Monday's.
 */
const NINE_TO_FIVE = {
  startHour: 9,
  startMinutes: 0,
  startAP: 0,
  endHour: 5,
  endMinutes: 0,
  endAP: 1,
};

/** The editors of a request's ranges. They ask the portal, so somebody must be logged in. */
@Component({
  selector: 'app-availability-demo',
  template: `
    <div class="choices">
      <button class="btn" (click)="openDays()">Ranges by day</button>
      <button class="btn" (click)="add()">Add to Tuesday</button>
      <button class="btn" (click)="copy()">Copy Monday</button>
      <button class="btn" (click)="confirm()">Summary</button>
    </div>
    @for (row of rows(); track $index) {
      <p>{{ row.day }} {{ row.availability }}</p>
    }
  `,
})
export class AvailabilityDemo {
  private readonly pages = inject(Pages);
  private readonly sheets = inject(Sheets);

  private readonly request = signal<ScheduleRequestData>({
    requestTypeId: RequestTypeCode.Availability,
    dayTimeRanges: [{ ...NINE_TO_FIVE, id: 1, dayIndex: 0, dayStr: WEEKDAYS[0] }],
    inputDayTimeRange: { ...NINE_TO_FIVE, startHour: 7 },
    selectableDayList: WEEKDAYS.map((label, value) => ({ label, value })),
  });
  /**
   * The list is rebuilt with each new request, so a sheet opened after an edit starts from the
   * edited ranges.
   */
  private readonly list = computed((): RangeList => ({
    request: this.request(),
    segment: 'available',
  }));
  private readonly ranges = computed(() => rangesOf(this.request(), 'available'));
  protected readonly rows = computed(() =>
    this.ranges().map((range) => ({
      day: range.dayStr ?? '',
      availability: spanText(spanOf(range)),
      preferred: '-',
    })),
  );

  protected async openDays(): Promise<void> {
    const dates = { startDate: getCurrentDateString(), endDate: null };
    this.adopt(
      await this.pages.open('day-modifier', {
        ...dates,
        requestData: this.request(),
        newTitle: 'Availability',
      }),
    );
  }

  protected async add(): Promise<void> {
    // This is the prefilled range of the sheet. The day it goes to is given separately, as index 1
    // for Tuesday.
    const selectedItem = this.request().inputDayTimeRange ?? {};
    this.adopt(
      await this.sheets.open(AvailabilityTimeRangeSheet, {
        list: this.list(),
        selectedItem,
        addDayIndex: 1,
      }),
    );
  }

  protected async copy(): Promise<void> {
    // Each weekday gets the ranges that carry its index. At first Monday has one and the other six
    // days have empty lists.
    const allDayTimeRanges = WEEKDAYS.map((label, value) => ({
      label,
      value,
      notPreferList: this.ranges().filter(({ dayIndex }) => dayIndex === value),
      preferList: [],
    }));
    // The first range is the one to copy, with an empty object in its place if the request has
    // none left.
    const inputs = {
      list: this.list(),
      selectedItem: this.ranges()[0] ?? {},
      addDayIndex: 0,
      allDayTimeRanges,
    };
    this.adopt(await this.sheets.open(AvailabilityDayCopySheet, inputs));
  }

  protected confirm(): Promise<unknown> {
    return this.sheets.open(AvailabilityRequestConfirmSheet, {
      summary: { startDate: new Date(), rows: this.rows() },
    });
  }

  /**
   * Without a result, as when an editor is left without saving, the request stays as it was.
   */
  private adopt(request: ScheduleRequestData | undefined): void {
    if (request) this.request.set(request);
  }
}
