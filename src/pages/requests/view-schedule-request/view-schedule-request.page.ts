/*
 * Shows a schedule request that the navigation parameters hand over, and lets it be deleted. The
 * class loads nothing itself: it reads the request data once when it is created and sets out its
 * two parts for the template. Deleting sends the same data back with a newly built credential.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { requestCredential } from '@app/common/credential';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { RequestMessages } from '@app/components/requests/request-messages';
import { ShiftExchangeCards } from '@app/components/requests/shift-exchange-cards';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { Forms } from '@app/providers/portal/forms';
import { RequestsService } from '@app/providers/requests/requests.service';
import { RequestStanding } from '../request-standing';

/** The user's own swap or replacement that is with the supervisor; it can be withdrawn while it is pending. */
@Component({
  selector: 'app-view-schedule-request',
  imports: [
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    RequestStanding,
    RequestMessages,
    ShiftExchangeCards,
    TranslatePipe,
  ],
  templateUrl: './view-schedule-request.page.html',
})
export class ViewScheduleRequestPage {
  private readonly forms = inject(Forms);
  private readonly requests = inject(RequestsService);
  private readonly parameters = currentPage('view-schedule-request').parameters;

  protected readonly detail = this.parameters.requestData;
  /**
   * Either part may be absent from the data. The empty object lets its properties be read as
   * undefined, where reading them from a missing part would throw.
   */
  protected readonly request = this.detail.mEasRequest ?? {};
  protected readonly exchange = this.detail.mEasReplaceShiftRequest ?? {};

  /**
   * The credential is built from the slots the page was opened with. It stands after the spread,
   * so it replaces a credential that `detail` may already carry.
   */
  protected async delete(): Promise<void> {
    const credential = requestCredential(this.parameters.slots);
    await this.forms.send(
      () => this.requests.deleteRequest({ ...this.detail, credential }),
      'schedule.viewScheduleRequest.toastRequestdeletesuccess',
    );
  }
}
