/*
 * Shows one open shift and sends or withdraws the user's bid for it. The texts for the template
 * are worked out once from the page's parameters while the page is built. A bid passes two gates
 * before it is sent, the confirmation sheet and, where the shift demands it, an acknowledgement; a
 * withdrawal goes straight to the server call. Both calls run through `Forms`, with the message
 * for success.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { requestCredential } from '@app/common/credential';
import { questionBreaks } from '@app/common/error-text';
import { getBoolean } from '@app/common/records';
import { text } from '@app/common/text';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { ShiftConfirmSheet } from '@app/components/schedule/shift-confirm.sheet';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import {
  bidForSending,
  closingSteps,
  datePart,
  postingDate,
  timePart,
} from '@app/domain/schedule/bid';
import { getShiftDuration } from '@app/domain/schedule/quarter-hours';
import { MIN_LEVEL_FOR_NET_DURATION, orgLabel, timeRange } from '@app/domain/schedule/shift-lines';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { APStrPipe } from '@app/pipes/time-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { Forms } from '@app/providers/portal/forms';
import { SchedulePages } from '@app/providers/schedule/schedule-pages';
import { SchedulingService } from '@app/providers/schedule/scheduling.service';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';

/** An open shift: the user bids for it, or sees and withdraws their bid. */
@Component({
  selector: 'app-schedule-bid-request',
  imports: [
    APStrPipe,
    CommonHeader,
    DateWeekWithoutYearPipe,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    TranslatePipe,
  ],
  templateUrl: './schedule-bid-request.page.html',
})
export class ScheduleBidRequestPage {
  private readonly forms = inject(Forms);
  private readonly scheduling = inject(SchedulingService);
  private readonly sheets = inject(Sheets);
  private readonly uiTool = inject(UiTool);
  /**
   * Fields are set from top to bottom, so this must stand above `place` and `duration`, which read
   * it.
   */
  private readonly display = inject(SchedulePages).display();
  /**
   * Kept for as long as the page lives, so a second try at sending does not ask for the
   * acknowledgement again.
   */
  private employeeAckAccepted = false;

  protected readonly page = currentPage('schedule-bid-request');
  protected readonly detail = this.page.parameters.mbScheduleDetail;
  protected readonly post = this.detail.mcurBidPost ?? {};
  /**
   * The loose comparison catches null as well as undefined, while an id of 0 still counts as a
   * bid.
   */
  protected readonly bid =
    this.detail.mrequest?.requestId == null ? undefined : this.detail.mrequest;
  protected readonly closingSteps = closingSteps(this.bid ?? {});
  protected readonly showReason = inject(AppDataService).getBoolean('SHOW_REQUEST_REASON', true);

  protected readonly day = datePart(this.post.scheduleStartTimeStr);
  protected readonly time = timeRange(
    timePart(this.post.scheduleStartTimeStr),
    timePart(this.post.scheduleEndTimeStr),
  );
  protected readonly postedOn = postingDate(this.post.postedTimeStr);
  protected readonly place = this.role(this.display.orgType);
  /**
   * From the minimum level on, the duration is a ready text of the post, and the post's own flag
   * picks which of two. Below that level it is computed from the start and end offsets of the
   * shift.
   */
  protected readonly duration =
    this.display.level >= MIN_LEVEL_FOR_NET_DURATION
      ? this.post[this.post.isShowNewBidRequest ? 'shiftDurationStr' : 'schDurationStr']
      : getShiftDuration(this.detail.startOffsetTool?.offset, this.detail.endOffsetTool?.offset);

  protected async submit(): Promise<void> {
    // The sheet names the role for organisation type 1, while `place` on the page follows the type
    // from the display settings.
    const isConfirmed = await this.sheets.open(ShiftConfirmSheet, {
      heading: text('schedule.scheduleBidRequest.BidSchedule'),
      question: text('ESS.BidConfirm'),
      day: this.day,
      time: this.time,
      role: this.role(1),
    });
    if (!isConfirmed || !(await this.isAcknowledged())) return;
    // The credential is made inside the callback, so it dates from the sending and not from the
    // opening of the sheet.
    await this.forms.send(
      () => this.scheduling.saveBid(bidForSending(this.detail, requestCredential())),
      'schedule.scheduleBidRequest.toastBidRequestsavedsuccess',
    );
  }

  protected async withdraw(): Promise<void> {
    // The bid to delete is named by `paramLong1` in the credential, which is added to a copy of
    // the detail.
    const credential = requestCredential({ paramLong1: this.bid?.requestId });
    await this.forms.send(
      () => this.scheduling.deletePendingBidRequest({ ...this.detail, credential }),
      'schedule.viewScheduleRequest.toastRequestdeletesuccess',
    );
  }

  private async isAcknowledged(): Promise<boolean> {
    if (!getBoolean(this.detail.isRequireEmployeeAck)) return true;
    const options = { title: 'common.Acknowledging', yes: 'common.accept' };
    // `||=` skips the question once it was accepted. A refusal stores false, so the next attempt
    // asks again.
    return (this.employeeAckAccepted ||= await this.uiTool.confirm(
      questionBreaks(this.detail.employeeAckText ?? ''),
      options,
    ));
  }

  private role(orgType: number): string {
    // The post holds its name as `scheduleOrgName`, so it is copied to `orgName` for `orgLabel`.
    // Empty parts are dropped before joining: a place without a job name gives "Store 5", not
    // "Store 5 - ".
    const place = orgLabel({ ...this.post, orgName: this.post.scheduleOrgName }, orgType);
    return [place, this.post.ejcName].filter(Boolean).join(' - ');
  }
}
