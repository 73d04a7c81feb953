/*
 * Shows a request between two colleagues and sends an acceptance, a denial or a deletion. What the
 * user may do is worked out once from the detail: each permission joins the user's side of the
 * request with a flag for that action. All three actions run through send(), where the name of the
 * operation selects both the service method and the success text.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { requestCredential } from '@app/common/credential';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { RequestMessages } from '@app/components/requests/request-messages';
import { ShiftExchangeCards } from '@app/components/requests/shift-exchange-cards';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { DateTimeWithWeekPipe, DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { AmPmStrPipe, APStrPipe } from '@app/pipes/time-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { Forms } from '@app/providers/portal/forms';
import { RequestsService } from '@app/providers/requests/requests.service';
import { RequestStanding } from '../request-standing';

/**
 * Each key must match a RequestsService method that takes a credential, because send() calls the
 * method by this name.
 */
const SUCCESS_TEXTS = {
  acceptScheduleRequest: 'schedule.scheduleRequestsDetails.toastAcceptsuccess',
  denyScheduleRequest: 'schedule.scheduleRequestsDetails.toastDenysuccess',
  deleteScheduleRequest: 'schedule.scheduleRequestsDetails.toastDeletesuccess',
};

/** A swap or a replacement between two colleagues: one answers it, the other can withdraw it. */
@Component({
  selector: 'app-schedule-requests-details',
  imports: [
    AmPmStrPipe,
    APStrPipe,
    CommonHeader,
    DateTimeWithWeekPipe,
    DateWeekWithoutYearPipe,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    RequestStanding,
    RequestMessages,
    ShiftExchangeCards,
    TranslatePipe,
  ],
  templateUrl: './schedule-requests-details.page.html',
})
export class ScheduleRequestsDetailsPage {
  private readonly forms = inject(Forms);
  private readonly requests = inject(RequestsService);
  private readonly parameters = currentPage('schedule-requests-details').parameters;
  private readonly detail = this.parameters.requestData;

  /**
   * The empty objects here and on the next line stand in for missing data, so that later reads
   * give undefined instead of failing.
   */
  protected readonly request = this.detail.curRequest ?? {};
  protected readonly supervised = this.request.mEasReqeust ?? {};
  /**
   * Being the receiver is not enough, as the detail must allow the action too. Accepting and
   * denying have separate flags, so one can be offered without the other.
   */
  protected readonly canAccept = this.detail.isToMe && this.detail.canAccepted;
  protected readonly canDeny = this.detail.isToMe && this.detail.canDenied;
  /**
   * Deleting belongs to the sender's side, so it depends on isFromMe rather than isToMe.
   */
  protected readonly canDelete = this.detail.isFromMe && this.detail.canBeDeleted;

  protected async send(operation: keyof typeof SUCCESS_TEXTS): Promise<void> {
    // The credential alone identifies the request for these operations; the detail is not sent
    // back.
    const credential = requestCredential(this.parameters.slots);
    await this.forms.send(() => this.requests[operation](credential), SUCCESS_TEXTS[operation]);
  }
}
