/*
 * Shows a posted shift with its bidders and sends the supervisor's decision on one of them. The
 * bidders and the chosen id are signals: sorting, choosing and allowing violations change them and
 * leave the loaded detail as it was. That detail serves twice, as the state to compare with for
 * unsaved input and as the base of the record that `decide` sends.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { alertCircleOutline, lockClosedOutline } from 'ionicons/icons';
import { requestCredential } from '@app/common/credential';
import { isSameValue } from '@app/common/records';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { ViolationList } from '@app/components/management/violation-list';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { Bidder } from '@app/domain/management/bid-request';
import type { ScheduleViolation } from '@app/domain/master-schedule/violation';
import { datePart, timePart } from '@app/domain/schedule/bid';
import { timeRange } from '@app/domain/schedule/shift-lines';
import { DateTimeWithWeekPipe, DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { AmPmStrPipe } from '@app/pipes/time-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ManagementService } from '@app/providers/management/management.service';
import { currentPage } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Portal } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';
import { badgeOf, type BidderOrder, sortedBidders } from './bidders';

const ORDERS = [
  { order: 'name', label: 'additionalTranslation.EmployeeOrder' },
  { order: 'seniority', label: 'common.seniority' },
] as const;

/**
 * The keys are also the names of the service's methods: `decide` takes one of them and uses it for
 * both the call and the message.
 */
const SUCCESS = {
  approveBidRequest: 'supervisor.SupBbRequestView.ApproveSucc',
  denyBidRequest: 'supervisor.SupBbRequestView.DenySucc',
};

/** A posted shift with those who bid on it. The supervisor gives it to one of them, or denies a bid. */
@Component({
  selector: 'app-sup-bid-request-view',
  imports: [
    AmPmStrPipe,
    CommonHeader,
    DateTimeWithWeekPipe,
    DateWeekWithoutYearPipe,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    IonToolbar,
    TranslatePipe,
    ViolationList,
  ],
  templateUrl: './sup-bid-request-view.page.html',
})
export class SupBidRequestViewPage {
  private readonly management = inject(ManagementService);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  private readonly page = currentPage('sup-bid-request-view');

  protected readonly detail = this.page.parameters.requestDatail;
  /**
   * Without a post the page still opens, with the day and the times worked out from undefined
   * values.
   */
  protected readonly post = this.detail.mEasBbBidPost ?? {};
  protected readonly day = datePart(this.post.scheduleStartTimeStr);
  protected readonly times = timeRange(
    timePart(this.post.scheduleStartTimeStr),
    timePart(this.post.scheduleEndTimeStr),
  );
  protected readonly orders = ORDERS;
  protected readonly badge = badgeOf;
  protected readonly isSameValue = isSameValue;

  /** In the portal's order until the supervisor chooses one. */
  protected readonly bidders = signal(this.detail.associateSelectorList ?? []);
  protected readonly order = signal<BidderOrder>('name');
  protected readonly chosenId = signal(this.detail.selectedBidSubmitId);
  /**
   * Looked up again whenever the list or the id changes, so after `allow` it is the new copy of
   * the bidder. Undefined if no bidder matches.
   */
  protected readonly chosen = computed(() => this.bidders().find((one) => this.isChosen(one)));

  constructor() {
    const { selectedBidSubmitId, associateSelectorList } = this.detail;
    // Input is unsaved if another bid is chosen or if a bidder is no longer one of the loaded
    // objects. Sorting keeps the objects and does not count; `allow` replaces one and does. If no
    // list was loaded, there are no bidders to test either.
    holdsUnsaved(
      () =>
        this.chosenId() !== selectedBidSubmitId ||
        this.bidders().some((one) => !associateSelectorList?.includes(one)),
    );
    addIcons({ alertCircleOutline, lockClosedOutline });
  }

  protected isChosen({ bidSubmitId }: Bidder): boolean {
    return isSameValue(bidSubmitId, this.chosenId());
  }

  protected choose({ bidSubmitId }: Bidder): void {
    // Kept as text: the id 30 is stored as "30". Compare it through `isChosen`, as a strict
    // comparison with the number would fail.
    this.chosenId.set(String(bidSubmitId));
  }

  protected sort(order: BidderOrder): void {
    this.order.set(order);
    // Sorts the current list rather than the loaded one, so violations that were allowed before
    // are kept.
    this.bidders.update((bidders) => sortedBidders(bidders, order));
  }

  /**
   * Gives the chosen bidder the new violations. It gets a copy, because the unsaved check needs
   * the loaded object unchanged.
   */
  protected allow(violationList: ScheduleViolation[]): void {
    this.bidders.update((bidders) =>
      bidders.map((one) => (this.isChosen(one) ? { ...one, violationList } : one)),
    );
  }

  protected async decide(operation: keyof typeof SUCCESS): Promise<void> {
    // Approving and denying send the same record. The bidders go back in the order shown, with the
    // violations as the supervisor left them.
    const record = {
      ...this.detail,
      associateSelectorList: this.bidders(),
      selectedBidSubmitId: this.chosenId(),
      credential: requestCredential(this.page.parameters.slots),
    };
    const { ok } = await this.portal.call(() => this.management[operation](record));
    // After a failed call the choice and the violations are still there for another try.
    if (!ok) return;
    this.uiTool.toast(SUCCESS[operation]);
    await this.page.answer(true);
  }
}
