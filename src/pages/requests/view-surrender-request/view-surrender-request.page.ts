/*
 * Edits a surrender request in place and saves or deletes it. The fields of the class share the
 * object from the page parameters, so a change made through one part is seen by the unsaved check
 * and by both sends. The status code, read once at creation, decides which of the two actions are
 * offered. A successful save closes the page from here, while deletion leaves its course to the
 * form sender.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { requestCredential } from '@app/common/credential';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { TextField } from '@app/components/controls/form-field/text-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { RequestMessages } from '@app/components/requests/request-messages';
import { WeekTimeField } from '@app/components/schedule/week-time-field';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { hasPayType } from '@app/domain/requests/surrender';
import { timesForSending } from '@app/domain/schedule/quarter-hours';
import { surrenderWord } from '@app/domain/schedule/surrender-word';
import type { Credential } from '@app/domain/session/credential';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Forms } from '@app/providers/portal/forms';
import { RequestsService } from '@app/providers/requests/requests.service';
import { ConfirmedSend } from '@app/providers/schedule/confirmed-send';
import { UiTool } from '@app/providers/ui/ui-tool';
import { RequestStanding } from '../request-standing';

/** The user's own surrender with its history. While it is pending it can be changed or deleted. */
@Component({
  selector: 'app-view-surrender-request',
  imports: [
    AppForm,
    ChoiceField,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    RequestStanding,
    RequestMessages,
    TextField,
    TranslatePipe,
    WeekTimeField,
  ],
  templateUrl: './view-surrender-request.page.html',
})
export class ViewSurrenderRequestPage {
  private readonly confirmed = inject(ConfirmedSend);
  private readonly forms = inject(Forms);
  private readonly page = currentPage('view-surrender-request');
  private readonly requests = inject(RequestsService);
  private readonly uiTool = inject(UiTool);

  protected readonly word = surrenderWord();
  protected readonly detail = this.page.parameters.requestData;
  /**
   * Field initialisers run in order, so this text is taken after `detail` is set and before the
   * form can write to it. Taken later, it would already hold edits, and the unsaved check would
   * miss them.
   */
  private readonly begun = JSON.stringify(this.detail);
  protected readonly request = this.detail.mEasRequest ?? {};
  /**
   * When present, this is the object inside `detail` and not a copy, so what is written to it is
   * also saved and compared.
   */
  protected readonly shift = this.detail.mSurrenderRequest ?? {};
  /**
   * With 'P' the request can be saved and deleted, with 'PD' it can be deleted but not saved, and
   * with another code or none it can be neither.
   */
  protected readonly canSave = this.request.requestStatusCode === 'P';
  protected readonly canDelete = this.canSave || this.request.requestStatusCode === 'PD';
  protected readonly maxMessageLength = 255;

  constructor() {
    // Comparing the texts means that a value changed and then set back counts as unchanged again.
    holdsUnsaved(() => JSON.stringify(this.detail) !== this.begun);
  }

  /**
   * The flag lives in `detail`, so it travels with the save and counts in the unsaved check.
   */
  protected changePayType(): void {
    this.detail.checkBenefitBalance = hasPayType(this.shift);
  }

  /**
   * An arrow property keeps `this` when the function is handed over as a value. The record is a
   * new object, so the credential is not written into `detail`, which would make the page look
   * edited.
   */
  protected readonly save = async (): Promise<void> => {
    const record = { ...timesForSending(this.detail), credential: this.credential() };
    const save = this.requests.saveViewSurrenderRequest;
    // A send that does not succeed ends here: no toast appears and the page stays open with the
    // edits in it.
    if (!(await this.confirmed.send(save, record, { checkBenefitBalance: false }))) return;
    this.uiTool.toast('schedule.viewScheduleRequest.toastRequestsavedsuccess');
    await this.page.close();
  };

  protected async delete(): Promise<void> {
    await this.forms.send(
      () => this.requests.deleteRequest({ ...this.detail, credential: this.credential() }),
      'schedule.viewScheduleRequest.toastrequestdeletedsuccess',
    );
  }

  private credential(): Credential {
    return requestCredential(this.page.parameters.slots);
  }
}
