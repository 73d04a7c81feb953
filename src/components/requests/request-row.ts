/*
 * Derives what an entry of the request list shows from the single item input. The item is first
 * reduced to its request record, and kind, icon, colleague and named days are computed from that
 * record together with the item. A bid is the exception: its day and times are cut out of one text
 * on the item's bid post. These values are computed signals, so a new item refreshes them without
 * further calls.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { isSameValue } from '@app/common/records';
import {
  isSubmittedRequest,
  namedDays,
  type RequestListItem,
  requestOf,
  RequestTypeCode,
  requestTypeIcon,
} from '@app/domain/requests/request-list';
import {
  DateTimeWithoutYearPipe,
  DateWeekWithoutYearPipe,
  MonthDayWithoutYearPipe,
} from '@app/pipes/date-pipes';
import { TimeStrAbbreviatePipe } from '@app/pipes/text-pipes';
import { AmPmStrPipe, APStrPipe, APStrWithRangePipe } from '@app/pipes/time-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { RequestStatus } from './request-status';

/** "Sat 05/18" stands before the times of a bid. */
const BID_DAY_LENGTH = 9;
/**
 * The order matters: requestSource counts from 1, so source 2 reads index 1 and gives 'exchange'.
 * A missing source or one outside 1 to 4 gives undefined.
 */
const KINDS = ['request', 'exchange', 'share', 'edit'] as const;

/** An entry of the request list, on a button. */
@Component({
  selector: '[appRequestRow]',
  imports: [
    AmPmStrPipe,
    APStrPipe,
    APStrWithRangePipe,
    DateTimeWithoutYearPipe,
    DateWeekWithoutYearPipe,
    IonIcon,
    MonthDayWithoutYearPipe,
    NgTemplateOutlet,
    RequestStatus,
    TimeStrAbbreviatePipe,
    TranslatePipe,
  ],
  host: { class: 'row' },
  templateUrl: './request-row.html',
  // In the list, the date stands above the status at the end of the row; in large text they take the line below.
  styles: `
    :host:has(> small) {
      flex-wrap: wrap;
      justify-content: end;
    }
    :host:has(> small) > span:not([class]) {
      flex-basis: 10rem;
    }
    :host > small {
      display: flex;
      flex-flow: column-reverse;
      justify-content: space-between;
      align-items: end;
      align-self: stretch;
    }
  `,
})
export class RequestRow {
  readonly item = input.required<RequestListItem>({ alias: 'appRequestRow' });
  /** The home card names a shift's day in place of its times. */
  readonly place = input<'list' | 'card'>('list');
  readonly showsStatus = input(true);

  /**
   * The empty record lets the computed values below destructure and read fields when the item
   * yields no request.
   */
  protected readonly request = computed(() => requestOf(this.item()) ?? {});
  /**
   * The bid flag wins over the source. The type is looked at only for source 1, so a gig from
   * source 2 stays 'exchange'.
   */
  protected readonly kind = computed(() => {
    if (this.item().isBidRequest) return 'bid';
    const kind = KINDS[Number(this.item().requestSource) - 1];
    const isGig = isSameValue(this.request().requestTypeId, RequestTypeCode.Gig);
    return kind === 'request' && isGig ? 'gig' : kind;
  });
  protected readonly icon = computed(() =>
    requestTypeIcon(
      this.kind() === 'bid' ? RequestTypeCode.Availability : this.request().requestTypeId,
    ),
  );
  /**
   * "Sat 05/18 09:00 AM - 05:30 PM" gives the day "Sat 05/18" and, once the blank after it is
   * trimmed, the times "09:00 AM - 05:30 PM". Without a post both are empty.
   */
  protected readonly bid = computed(() => {
    const text = this.item().mbidPost?.scheduleStartEndTimeStr ?? '';
    return { day: text.slice(0, BID_DAY_LENGTH), times: text.slice(BID_DAY_LENGTH).trim() };
  });
  /**
   * A submitted request names the new taker. Any other names the associate, or the new taker if
   * that name is empty.
   */
  protected readonly colleague = computed(() => {
    const { associateName, newTakerHrName } = this.request();
    return (!isSubmittedRequest(this.item()) && associateName) || newTakerHrName;
  });
  protected readonly days = computed(() => namedDays(this.request()));
}
