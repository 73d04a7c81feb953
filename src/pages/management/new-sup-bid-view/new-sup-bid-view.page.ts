/*
 * Lists the pending bid requests of a supervisor, grouped by the day of their shift. The list
 * starts from the page's parameters with status and type overridden, and is reloaded at once and
 * on each return. `bids` and `days` are computed from its data, so a reload regroups them without
 * further calls.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ListState } from '@app/components/controls/list-state/list-state';
import { PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { PostWithBids } from '@app/domain/management/bid-request';
import { RequestStatusId, RequestTypeCode } from '@app/domain/requests/request-list';
import { DateTimeWithWeekPipe, DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { AmPmStrPipe, APStrWithRangePipe } from '@app/pipes/time-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ManagementPages } from '@app/providers/management/management-pages';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { currentPage } from '@app/providers/navigation/pages';
import { SupervisedList } from '../supervised-list';
import { WindowField } from '../window-field';
import { bidsByDate, DATE_LENGTH } from './bid-days';

/** The posted shifts on which associates have bid, by day. */
@Component({
  selector: 'app-new-sup-bid-view',
  imports: [
    AmPmStrPipe,
    APStrWithRangePipe,
    CommonHeader,
    DateTimeWithWeekPipe,
    DateWeekWithoutYearPipe,
    IonContent,
    PageHeader,
    IonToolbar,
    ListState,
    TranslatePipe,
    WindowField,
  ],
  templateUrl: './new-sup-bid-view.page.html',
})
export class NewSupBidViewPage {
  private readonly managementPages = inject(ManagementPages);

  /** It begins with what the board has loaded; from then on it asks for pending bids alone. */
  protected readonly list = new SupervisedList({
    ...currentPage('new-sup-bid-view').parameters.requestListData,
    statusIds: [RequestStatusId.Pending],
    requestTypeIds: [RequestTypeCode.ShiftBid],
  });
  /**
   * The filter is needed here too, because the list first shows the board's data, before its own
   * reload has answered. A missing list counts as empty.
   */
  protected readonly bids = computed(() =>
    (this.list.data().mSpecificPageDataList ?? []).filter(({ isBidRequest }) => isBidRequest),
  );
  protected readonly days = computed(() => bidsByDate(this.bids()));

  constructor() {
    // The board may have opened this page before its own reload was done.
    void this.list.reload();
    // Bids can have been decided on the page that was opened from here.
    onReturn(() => this.list.reload());
  }

  /**
   * Passes a `refused` callback that reloads the list, so that the page can catch up with the
   * portal.
   */
  protected open(post: PostWithBids): Promise<unknown> {
    return this.managementPages.openBids(post, { refused: () => this.list.reload() });
  }

  protected times({ scheduleStartEndTimeStr }: PostWithBids): string {
    // Cuts off the date and its blank: "05/18/24 09:00 AM - 05:30 PM" becomes "09:00 AM - 05:30
    // PM". A missing text gives an empty one.
    return (scheduleStartEndTimeStr ?? '').slice(DATE_LENGTH).trim();
  }
}
