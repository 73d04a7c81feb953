/*
 * Edits a list of exceptions in which the place in the list is the identity: the opened list, the
 * edited list and the template's calls refer to an exception by its index. The fields replace
 * single entries in the signal. Submitting settles missing ticks, merges the list, and sends it
 * inside the record that was delivered. A missing answer or merge result returns false before
 * anything is sent.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { requestCredential } from '@app/common/credential';
import { keepTyped } from '@app/common/number-text';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import {
  type Approval,
  type ApproveShiftException,
  asOpened,
  isPartlyPaid,
  lacksTick,
  SHIFT_APPROVAL_RULES,
  typedPaidHours,
  withPayOfReason,
} from '@app/domain/time/exception-approval';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { currentPage } from '@app/providers/navigation/pages';
import { Forms } from '@app/providers/portal/forms';
import { editedRecord } from '@app/providers/portal/meanwhile';
import { TaService } from '@app/providers/time/ta.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { ApprovalFields } from '../approval-fields';
import { askToApprove } from '../approval-question';

/** Approves the exceptions of one shift, and says how much of each is paid. */
@Component({
  selector: 'app-exception-approve',
  imports: [
    AppForm,
    ApprovalFields,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    TranslatePipe,
  ],
  templateUrl: './exception-approve.page.html',
})
export class ExceptionApprovePage {
  private readonly forms = inject(Forms);
  private readonly ta = inject(TaService);
  private readonly uiTool = inject(UiTool);
  protected readonly page = currentPage('exception-approve');

  protected readonly data = this.page.parameters.shiftExceptionData;
  /**
   * The entries as they arrived, before asOpened. A missing list counts as empty.
   */
  protected readonly delivered = this.data.approveShiftExceptionList ?? [];
  /**
   * The starting point for comparisons. Nothing may be inserted, removed or sorted in the edited
   * list, or an entry would be compared with another one's original.
   */
  private readonly opened = this.delivered.map(asOpened);
  protected readonly exceptions = signal(this.opened);
  private readonly edited = editedRecord(SHIFT_APPROVAL_RULES, this.opened, () => this.present());
  /**
   * An identity check: each edit makes a new array, so typing a value and restoring it still
   * counts as a change.
   */
  protected readonly goBack = askBeforeBack(() => this.exceptions() !== this.opened);
  protected readonly isPartlyPaid = isPartlyPaid;

  /**
   * For place 1 of three entries, the second is replaced by a copy with the change, and the other
   * two stay the same objects.
   */
  protected change(place: number, change: Partial<ApproveShiftException>): void {
    this.exceptions.update((all) => all.with(place, { ...all[place], ...change }));
  }

  /**
   * The new reason is set before the pay is worked out, because withPayOfReason gets the whole
   * exception and must see the reason just chosen.
   */
  protected chooseReason(place: number, approveReason: Approval['approveReason']): void {
    this.change(place, withPayOfReason({ ...this.exceptions()[place], approveReason }));
  }

  /**
   * The hours of the same exception are handed to the parser along with the typed text.
   */
  protected typePaidHours(place: number, field: HTMLInputElement): void {
    const { hours } = this.exceptions()[place];
    this.change(place, { paidHours: keepTyped(field, (text) => typedPaidHours(text, hours)) });
  }

  protected async submit(): Promise<boolean> {
    const isUnticked = (exception: Approval, place: number) =>
      lacksTick(exception, this.opened[place]);
    if (this.exceptions().some(isUnticked)) {
      const answer = await askToApprove(this.uiTool);
      if (!answer) return false;
      // Ticks just the entries that lack it. This has to come before the merge, which reads the
      // signal again.
      if (answer === 'approve')
        this.exceptions.update((all) =>
          all.map((one, place) => (isUnticked(one, place) ? { ...one, approve: true } : one)),
        );
    }
    const merged = await this.edited.merge(this.exceptions());
    if (!merged) return false;
    const approveShiftExceptionList = [...merged];
    const { associateId, dayId, shiftId } = this.page.parameters;
    // The order of the spread matters: the delivered record comes first, so the merged list and
    // the ids replace its own values.
    const decided = { ...this.data, approveShiftExceptionList, associateId, dayId, shiftId };
    return this.forms.send(
      () => this.ta.saveShiftExceptionsApprove({ ...decided, credential: requestCredential() }),
      'supervisor.ta.toastSubmitSuccess',
      { close: () => this.page.close() },
    );
  }

  /**
   * Passes the reply through asOpened, as was done for the opened list, so both have the same
   * form. The request wants the key dayid, unlike the save above.
   */
  private async present(): Promise<ApproveShiftException[]> {
    const { associateId, dayId: dayid, shiftId } = this.page.parameters;
    const shift = { associateId, dayid, shiftId, credential: requestCredential() };
    const { approveShiftExceptionList } = await this.ta.enterShiftExceptionsApprove(shift);
    return (approveShiftExceptionList ?? []).map(asOpened);
  }
}
