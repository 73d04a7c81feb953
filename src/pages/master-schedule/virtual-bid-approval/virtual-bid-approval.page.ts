/*
 * Lets a supervisor choose one of the bids on a posted shift, allow that bidder's violations, and
 * then approve, deny or delete. One signal holds the whole request; the people, the chosen bidder
 * and the violations are computed from it, and edits replace its object through change. Calls to
 * the server take their data or credential from outgoing. Approving, denying and deleting share
 * one closing step, which answers the page with true.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { requestCredential } from '@app/common/credential';
import { isSameValue } from '@app/common/records';
import { serverLevel } from '@app/common/server-level';
import { text } from '@app/common/text';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { violationsOf, withViolationsOf } from '@app/domain/master-schedule/candidates';
import type { ScheduleViolation } from '@app/domain/master-schedule/violation';
import { bidderPerson, type VirtualBids } from '@app/domain/master-schedule/virtual-offers';
import { timePart } from '@app/domain/schedule/bid';
import { getShiftDuration } from '@app/domain/schedule/quarter-hours';
import { MIN_LEVEL_FOR_NET_DURATION, timeRange } from '@app/domain/schedule/shift-lines';
import { surrenderWord } from '@app/domain/schedule/surrender-word';
import type { Choice } from '@app/domain/session/choice';
import { DateTimeWithWeekPipe, DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { AmPmStrPipe } from '@app/pipes/time-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ManagementService } from '@app/providers/management/management.service';
import { MasterScheduleService } from '@app/providers/master-schedule/master-schedule.service';
import { currentPage } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Forms } from '@app/providers/portal/forms';
import { Portal } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';
import { CandidatePicker } from '../candidate-picker';

const DELETE_QUESTION = 'supervisor.VirtualScheduleDetail.deletedConfirm';

/** The bids on a posted shift: one of them gets it, or it is withdrawn. */
@Component({
  selector: 'app-virtual-bid-approval',
  imports: [
    AmPmStrPipe,
    CandidatePicker,
    CommonHeader,
    DateTimeWithWeekPipe,
    DateWeekWithoutYearPipe,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    TranslatePipe,
  ],
  templateUrl: './virtual-bid-approval.page.html',
})
export class VirtualBidApprovalPage {
  private readonly forms = inject(Forms);
  private readonly management = inject(ManagementService);
  private readonly masterSchedule = inject(MasterScheduleService);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);

  private readonly page = currentPage('virtual-bid-approval');
  protected readonly bids = signal(this.page.parameters.requestDatail);
  /**
   * Read once while the page is built, so later changes to the bids don't reach the shift or the
   * values derived from it. The empty object lets the reads below yield undefined when there is no
   * schedule.
   */
  protected readonly shift = this.bids().virtualSchedule ?? {};
  protected readonly post = this.bids().mEasBbBidPost ?? {};
  protected readonly time = timeRange(timePart(this.shift.startDate), timePart(this.shift.endDate));
  /**
   * From the minimum level on, the duration text sent with the shift is shown. Below it, the
   * duration is worked out from the start and end offsets.
   */
  protected readonly duration =
    serverLevel() >= MIN_LEVEL_FOR_NET_DURATION
      ? this.shift.schDurationStr
      : getShiftDuration(this.shift.startOffset, this.shift.endOffset);
  /**
   * Missing or empty names are dropped before joining, so no stray dash appears: 'Store 5' and
   * 'Bakery' give 'Store 5 - Bakery', and 'Bakery' alone stays 'Bakery'.
   */
  protected readonly place = [this.post.scheduleOrgName, this.post.ejcName]
    .filter(Boolean)
    .join(' - ');
  protected readonly surrenderWord = surrenderWord();

  protected readonly people = computed(() =>
    (this.bids().associateSelectorList ?? []).map(bidderPerson),
  );
  /**
   * The selection is stored as a bid id, while violations go by associate id, so this lookup links
   * the two. It is undefined when no bid matches, hence the optional chaining wherever it is read.
   */
  protected readonly bidder = computed(() =>
    this.bids().associateSelectorList?.find(({ bidSubmitId }) =>
      isSameValue(bidSubmitId, this.bids().selectedBidSubmitId),
    ),
  );
  /**
   * Follows the selection: another bid id gives another associate id and so another set of
   * violations from the same list.
   */
  protected readonly violations = computed(() =>
    violationsOf(this.bids().violationList, this.bidder()?.associateId),
  );

  constructor() {
    // These opening values are captured before any edit and compared by reference later. The sort
    // order is left out, so sorting alone doesn't count as unsaved input.
    const { selectedBidSubmitId, violationList } = this.bids();
    holdsUnsaved(
      () =>
        this.bids().selectedBidSubmitId !== selectedBidSubmitId ||
        this.bids().violationList !== violationList,
    );
  }

  protected change(change: Partial<VirtualBids>): void {
    // A new object is needed for the signal to notify its readers. It also leaves the object from
    // the page parameters as it was.
    this.bids.update((bids) => ({ ...bids, ...change }));
  }

  protected allow(violations: ScheduleViolation[]): void {
    // The violations passed in belong to the current bidder, so they are merged into the full list
    // under that bidder's id instead of replacing it.
    const { violationList } = this.bids();
    const id = this.bidder()?.associateId;
    this.change({ violationList: withViolationsOf(violationList, id, violations) });
  }

  protected async sort(sortByType: Choice['value']): Promise<void> {
    const { sortByType: before } = this.bids();
    // The new order must be set before the call, because outgoing reads it from the signal. The
    // old one is kept to restore it if the call fails.
    this.change({ sortByType });
    const { ok, reply } = await this.portal.call(() =>
      this.masterSchedule.sortTypeChangedForBid(this.outgoing()),
    );
    // Only the people are taken from the reply, so the selected bid and the violations edited so
    // far stay as they are.
    if (ok) this.change({ associateSelectorList: reply.associateSelectorList });
    else this.change({ sortByType: before });
  }

  protected async approve(): Promise<void> {
    const question = [
      text('supervisor.SupBbRequestView.ApproveBidBy', { name: this.bidder()?.hrName ?? '' }),
      text('supervisor.SupBbRequestView.ApproveBidIf'),
    ];
    // Declining ends here, before anything is sent.
    if (!(await this.uiTool.confirm(question.join('<br>')))) return;
    await this.forms.send(
      () => this.management.approveBidRequest(this.outgoing()),
      'supervisor.SupBbRequestView.ApproveSucc',
      this.closing,
    );
  }

  protected async deny(): Promise<void> {
    await this.forms.send(
      () => this.management.denyBidRequest(this.outgoing()),
      'supervisor.SupBbRequestView.DenySucc',
      this.closing,
    );
  }

  protected async delete(): Promise<void> {
    if (!(await this.uiTool.confirm(DELETE_QUESTION, { danger: true }))) return;
    // Only the credential is needed here, since the request names the shift by its schedule id
    // instead of sending the bids.
    const { credential } = this.outgoing();
    await this.forms.send(
      () =>
        this.masterSchedule.deleteVirtualForSub({
          credential,
          virtualScheduleId: this.shift.indivScheduleId,
        }),
      'supervisor.VirtualScheduleDetail.deletedSucc',
      this.closing,
    );
  }

  /**
   * The arrow function keeps this bound to the page, although it is called later through the
   * object passed to forms.send.
   */
  private readonly closing = { close: () => this.page.answer(true) };

  private outgoing(): VirtualBids {
    // The credential is built anew for each request. It comes after the spread so that it replaces
    // one already held in the bids.
    return { ...this.bids(), credential: requestCredential(this.page.parameters.slots) };
  }
}
