import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { requestCredential } from '@app/common/credential';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import {
  type Approval,
  type ApproveShiftException,
  asOpened,
  isDecidedByOthers,
  isPartlyPaid,
  lacksTick,
  presentOf,
  typedPaidHours,
  withOwnChanges,
  withPayOfReason,
} from '@app/domain/time/exception-approval';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { currentPage } from '@app/providers/navigation/pages';
import { Forms } from '@app/providers/portal/forms';
import { Portal } from '@app/providers/portal/portal';
import { TaService } from '@app/providers/time/ta.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { ApprovalFields } from '../approval-fields';
import { askToApprove, confirmReplacing } from '../approval-question';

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
  private readonly portal = inject(Portal);
  private readonly ta = inject(TaService);
  private readonly uiTool = inject(UiTool);
  protected readonly page = currentPage('exception-approve');

  protected readonly data = this.page.parameters.shiftExceptionData;
  protected readonly delivered = this.data.approveShiftExceptionList ?? [];
  private readonly opened = this.delivered.map(asOpened);
  protected readonly exceptions = signal(this.opened);
  /** The user's own last try. If only its reply was lost, it is the present decision. */
  private sent = this.delivered;
  protected readonly goBack = askBeforeBack(() => this.exceptions() !== this.opened);
  protected readonly isPartlyPaid = isPartlyPaid;

  protected change(place: number, change: Partial<ApproveShiftException>): void {
    this.exceptions.update((all) => all.with(place, { ...all[place], ...change }));
  }

  protected chooseReason(place: number, approveReason: Approval['approveReason']): void {
    this.change(place, withPayOfReason({ ...this.exceptions()[place], approveReason }));
  }

  protected typePaidHours(place: number, field: HTMLInputElement): void {
    const paidHours = typedPaidHours(field.value, this.exceptions()[place].hours);
    if (field.value !== paidHours) field.value = paidHours;
    this.change(place, { paidHours });
  }

  protected async submit(): Promise<boolean> {
    const isUnticked = (exception: Approval, place: number) =>
      lacksTick(exception, this.opened[place]);
    if (this.exceptions().some(isUnticked)) {
      const answer = await askToApprove(this.uiTool);
      if (!answer) return false;
      if (answer === 'approve')
        this.exceptions.update((all) =>
          all.map((one, place) => (isUnticked(one, place) ? { ...one, approve: true } : one)),
        );
    }
    const approveShiftExceptionList = await this.merged();
    if (!approveShiftExceptionList) return false;
    this.sent = approveShiftExceptionList;
    const { associateId, dayId, shiftId } = this.page.parameters;
    const decided = { ...this.data, approveShiftExceptionList, associateId, dayId, shiftId };
    return this.forms.send(
      () => this.ta.saveShiftExceptionsApprove({ ...decided, credential: requestCredential() }),
      'supervisor.ta.toastSubmitSuccess',
      { close: () => this.page.close() },
    );
  }

  /**
   * The exceptions to send, or nothing if the user keeps what somebody else has decided meanwhile. All exceptions of the
   * shift go out together, so those that the user has not changed must be the present ones.
   */
  private async merged(): Promise<ApproveShiftException[] | undefined> {
    const { associateId, dayId: dayid, shiftId } = this.page.parameters;
    const { ok, reply } = await this.portal.call(() =>
      this.ta.enterShiftExceptionsApprove({
        associateId,
        dayid,
        shiftId,
        credential: requestCredential(),
      }),
    );
    if (!ok) return undefined;
    const present = reply.approveShiftExceptionList ?? [];
    const exceptions = withOwnChanges(present, this.opened, this.exceptions());
    const replaced = exceptions
      .map((_exception, place) => presentOf(place, exceptions, present))
      .find(
        (now, place) =>
          now &&
          isDecidedByOthers(now, [this.delivered[place], this.sent[place], exceptions[place]]),
      );
    if (replaced && !(await confirmReplacing(this.uiTool, replaced))) return undefined;
    return exceptions;
  }
}
