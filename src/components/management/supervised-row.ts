/*
 * Prepares one list entry for its template, whether it carries a request or a posted shift with
 * bids. Everything is computed from `item`, and either part may be absent: a missing one is
 * replaced by an empty object, so the values that depend on it come out empty instead of throwing.
 */
import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { serverLevel } from '@app/common/server-level';
import { RequestStatus } from '@app/components/requests/request-status';
import { LEVEL_WHEN_ABSENT } from '@app/domain/management/list-window';
import {
  namedDays,
  type RequestListItem,
  RequestTypeCode as Type,
  requestTypeIcon,
} from '@app/domain/requests/request-list';
import { isSameValue } from '@app/common/records';
import { DateWeekWithoutYearPipe, MonthDayWithoutYearPipe } from '@app/pipes/date-pipes';
import { TimeStrAbbreviatePipe } from '@app/pipes/text-pipes';
import { APStrWithRangePipe } from '@app/pipes/time-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** "05/18/24 " stands before the times of a posted shift. */
const DAY_LENGTH = 9;
/** From this level a post has its day in a field of its own. */
const MIN_LEVEL_FOR_FULL_DATE = 19;

/** An entry of a supervisor's list: a request, or an open shift with bids. */
@Component({
  selector: '[appSupervisedRow]',
  imports: [
    APStrWithRangePipe,
    DateWeekWithoutYearPipe,
    IonIcon,
    MonthDayWithoutYearPipe,
    RequestStatus,
    TimeStrAbbreviatePipe,
    TranslatePipe,
  ],
  host: { class: 'row' },
  templateUrl: './supervised-row.html',
})
export class SupervisedRow {
  readonly item = input.required<RequestListItem>({ alias: 'appSupervisedRow' });

  protected readonly request = computed(() => this.item().mrequest ?? {});
  /**
   * An entry for bids gets the availability icon, whatever type its request has.
   */
  protected readonly icon = computed(() =>
    requestTypeIcon(this.item().isBidRequest ? Type.Availability : this.request().requestTypeId),
  );
  protected readonly isGig = computed(() => isSameValue(this.request().requestTypeId, Type.Gig));
  protected readonly days = computed(() => namedDays(this.request()));
  /**
   * Cuts the day off the front of the time text. At level 18, "05/18/24 9:00AM-5:00PM" gives the
   * day "05/18/24 " and the times "9:00AM-5:00PM". From level 19 the times are cut in the same
   * way, but `day` is undefined and `fullDate` comes from its own field. Without a time text all
   * three are undefined, and a missing number of bids counts as 0.
   */
  protected readonly bid = computed(() => {
    const { scheduleStartEndTimeStr: text, ...post } = this.item().mbidPost ?? {};
    const hasFullDate = serverLevel(LEVEL_WHEN_ABSENT) >= MIN_LEVEL_FOR_FULL_DATE;
    return {
      number: post.bidNum ?? 0,
      fullDate: text && hasFullDate ? post.scheduleStartFullDateStr : undefined,
      day: text && !hasFullDate ? text.slice(0, DAY_LENGTH) : undefined,
      times: text?.slice(DAY_LENGTH),
    };
  });
}
