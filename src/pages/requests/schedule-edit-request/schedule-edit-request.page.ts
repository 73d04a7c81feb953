/*
 * Shows the original and the new shifts of a schedule edit and sends the user's decision. The
 * groups are prepared once from the page parameters, and send() covers both decisions: the name of
 * the operation picks the service method as well as the success text.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { requestCredential } from '@app/common/credential';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { AmPmStrPipe } from '@app/pipes/time-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { Forms } from '@app/providers/portal/forms';
import { RequestsService } from '@app/providers/requests/requests.service';
import { RequestStanding } from '../request-standing';

/**
 * The keys are also the names of methods in RequestsService, so renaming one here means renaming
 * the method too.
 */
const SUCCESS_TEXTS = {
  acceptScheduleEditRequest: 'schedule.scheduleRequestsDetails.toastAcceptsuccess',
  denyScheduleEditRequest: 'schedule.scheduleRequestsDetails.toastDenysuccess',
};

/** Shifts as they are and as they would become, for the user to approve or deny. */
@Component({
  selector: 'app-schedule-edit-request',
  imports: [
    AmPmStrPipe,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    RequestStanding,
    TranslatePipe,
  ],
  templateUrl: './schedule-edit-request.page.html',
})
export class ScheduleEditRequestPage {
  private readonly forms = inject(Forms);
  private readonly requests = inject(RequestsService);
  private readonly parameters = currentPage('schedule-edit-request').parameters;

  protected readonly request = this.parameters.requestData.mScheduleEditRequest;
  /**
   * A group whose list is missing or empty is dropped, so no title stands above nothing. If the
   * request itself is missing, both groups go and the result is an empty array.
   */
  protected readonly groups = [
    { title: 'additionalTranslation.OriginalShifts', shifts: this.request?.originalScheduleList },
    { title: 'additionalTranslation.NewShifts', shifts: this.request?.newScheduleList },
  ].filter(({ shifts }) => shifts?.length);

  protected async send(operation: keyof typeof SUCCESS_TEXTS): Promise<void> {
    const { requestData, slots } = this.parameters;
    // The full request data goes back with the decision; the credential is added to a copy, which
    // leaves the parameters unchanged.
    const record = { ...requestData, credential: requestCredential(slots) };
    await this.forms.send(() => this.requests[operation](record), SUCCESS_TEXTS[operation]);
  }
}
