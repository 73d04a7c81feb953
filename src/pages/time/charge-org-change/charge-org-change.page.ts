/*
 * Edits the charge and the pay type of one shift and saves them. Both start from the data the page
 * was opened with, which also serves to detect changes before going back. Saving first merges the
 * edits through `edited`, which can load the shift again, and then sends the merged data.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { requestCredential } from '@app/common/credential';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { ChargeFields } from '@app/components/time/charge-fields';
import {
  chargeOfShift,
  type OrgJobCodeData,
  SHIFT_CHARGE_RULES,
  shiftWithCharge,
} from '@app/domain/time/charge';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { currentPage } from '@app/providers/navigation/pages';
import { Forms } from '@app/providers/portal/forms';
import { editedRecord } from '@app/providers/portal/meanwhile';
import { TaService } from '@app/providers/time/ta.service';

/** Changes the organization to which a shift is charged. The portal checks the choices. */
@Component({
  selector: 'app-charge-org-change',
  imports: [
    AppForm,
    ChargeFields,
    ChoiceField,
    CommonHeader,
    DateWeekWithoutYearPipe,
    IonContent,
    PageFooter,
    PageHeader,
    TranslatePipe,
  ],
  templateUrl: './charge-org-change.page.html',
})
export class ChargeOrgChangePage {
  private readonly forms = inject(Forms);
  private readonly ta = inject(TaService);

  protected readonly page = currentPage('charge-org-change');
  protected readonly shift = this.page.parameters;
  /**
   * Kept as the very object that `charge` starts with, because `goBack` compares the two by
   * reference. Another object counts as a change even if its content is equal.
   */
  private readonly opened = chargeOfShift(this.shift.orgJobCodeData);
  protected readonly charge = signal(this.opened);
  protected readonly payTypeId = signal(this.shift.orgJobCodeData.selectedPayTypeId);
  /**
   * The opening state and the reloaded one both go through `asSaved`, so that they have the same
   * form as the data built in `save`. The reload repeats the request with the slots that opened
   * the page.
   */
  private readonly edited = editedRecord(
    SHIFT_CHARGE_RULES,
    asSaved(this.shift.orgJobCodeData),
    async () =>
      asSaved(await this.ta.enterChargeandWorkOrgChange(requestCredential(this.shift.slots))),
  );
  protected readonly goBack = askBeforeBack(
    () =>
      this.charge() !== this.opened ||
      this.payTypeId() !== this.shift.orgJobCodeData.selectedPayTypeId,
  );

  /**
   * Gives false if the merge yields no data; nothing is sent then. Otherwise the result is that of
   * sending the form.
   */
  protected async save(): Promise<boolean> {
    const data = await this.edited.merge({
      ...shiftWithCharge(this.shift.orgJobCodeData, this.charge()),
      selectedPayTypeId: this.payTypeId(),
    });
    if (!data) return false;
    // The shift's id goes into the credential, which is placed after the spread data and so
    // replaces a credential contained there.
    const credential = requestCredential({ paramLong1: this.shift.shiftId });
    return this.forms.send(
      () => this.ta.saveChargeandWorkOrgChange({ ...data, credential }),
      'supervisor.ta.toastSaveSuccess',
    );
  }
}

/** An untouched form sends the work organization filled in where the portal leaves it out. */
function asSaved(data: OrgJobCodeData): OrgJobCodeData {
  // Takes the charge out and puts it back in, exactly as `save` does for an untouched form.
  // Without this, a work organization filled in on the way would look like an edit by the user.
  return shiftWithCharge(data, chargeOfShift(data));
}
