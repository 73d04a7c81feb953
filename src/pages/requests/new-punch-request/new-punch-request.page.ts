/*
 * Shows one punch request and sends it on, either saved with its changes or as a deletion. The
 * record from the page parameters is the working state of the page: its text at the start is kept,
 * and any later difference from that text counts as unsaved. Saving and deleting build what they
 * send from this same record and hand the call to Forms, together with the key of a success text.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { requestCredential } from '@app/common/credential';
import { getItemsByIds } from '@app/common/records';
import { CheckField } from '@app/components/controls/form-field/check-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { RequestMessages } from '@app/components/requests/request-messages';
import { WeekTimeField } from '@app/components/schedule/week-time-field';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { punchesForSending, type PunchRequestDetail } from '@app/domain/requests/request-details';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Forms } from '@app/providers/portal/forms';
import { RequestsService } from '@app/providers/requests/requests.service';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { RequestStanding } from '../request-standing';

/** The punches that a request asks to correct: to review and withdraw, or to tick and change. */
@Component({
  selector: 'app-new-punch-request',
  imports: [
    CheckField,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    RequestStanding,
    RequestMessages,
    TranslatePipe,
    WeekTimeField,
  ],
  templateUrl: './new-punch-request.page.html',
})
export class NewPunchRequestPage {
  private readonly forms = inject(Forms);
  private readonly requests = inject(RequestsService);
  private readonly parameters = currentPage('new-punch-request').parameters;

  protected readonly detail = this.parameters.requestData;
  protected readonly isEditing = !this.parameters.reviewRequestId;
  /**
   * Tests for null and undefined alone, so a slot that holds 0 still counts as submitted.
   */
  protected readonly isSubmitted = this.parameters.slots.paramLong1 != null;
  protected readonly showReason = inject(AppDataService).getBoolean('SHOW_REQUEST_REASON', true);
  /**
   * Becomes undefined when no reason item matches the id, so the template has to cope with a
   * missing reason.
   */
  protected readonly reason = getItemsByIds(this.detail.reasonItems, this.detail.reasonId).at(0);

  constructor() {
    // The starting state is kept as text because the record is changed in place; a kept reference
    // would be the same object and never differ. Changing a value and then putting it back counts
    // as unchanged again.
    const begun = JSON.stringify(this.detail);
    holdsUnsaved(() => JSON.stringify(this.detail) !== begun);
  }

  protected async save(): Promise<void> {
    await this.forms.send(
      () => this.requests.saveCreateNewPunchRequest(this.forSending()),
      'schedule.newPunchRequest.toastrequestsavedsuccess',
    );
  }

  protected async delete(): Promise<void> {
    await this.forms.send(
      () => this.requests.deleteRequest(this.forSending()),
      'schedule.newPunchRequest.toastrequestdeletesuccess',
    );
  }

  /**
   * Built afresh for each call, so it carries the latest changes. The credential comes last and
   * therefore wins over one that the record may already hold.
   */
  private forSending(): PunchRequestDetail {
    return {
      ...punchesForSending(this.detail),
      credential: requestCredential(this.parameters.slots),
    };
  }
}
