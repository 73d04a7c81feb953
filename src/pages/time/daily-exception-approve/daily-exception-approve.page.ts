/*
 * Keeps the record the page was opened with and an edited copy in a signal, which the form fields
 * replace through change(). Submitting has a fixed order: settle a missing tick, merge the copy
 * with the edited record, then hand the decision to Forms together with the callback that closes
 * the page. If the question or the merge gives no result, submit() returns false and nothing is
 * sent.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { requestCredential } from '@app/common/credential';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import {
  DAILY_APPROVAL_RULES,
  type DailyExceptionData,
  lacksTick,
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

/** Approves one exception of a day on its own. */
@Component({
  selector: 'app-daily-exception-approve',
  imports: [
    AppForm,
    ApprovalFields,
    ChoiceField,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    TranslatePipe,
  ],
  template: `
    <ion-header>
      <app-common-header
        [title]="'supervisor.ta.exceptionApprove.ApproveDailyExceptions' | translate"
      />
    </ion-header>
    <ion-content>
      <form appForm #form="appForm" class="card" [send]="() => submit()">
        <app-choice-field
          [label]="'supervisor.ta.exceptionApprove.Exceptions' | translate"
          [placeholder]="'timesheet.pleaseSelect' | translate"
          [options]="exceptions"
          [value]="data().exceptionSelected"
          (confirmed)="change({ exceptionSelected: $event })"
        />
        <app-approval-fields
          [approval]="data()"
          [employee]="data().employee"
          (reasonChosen)="change({ approveReason: $event })"
          (approveChanged)="change({ approve: $event })"
        />
      </form>
    </ion-content>
    <ion-footer>
      <button class="btn" (click)="goBack()">{{ 'common.cancel' | translate }}</button>
      <button class="btn submit" [attr.form]="form.id">
        {{ 'supervisor.ta.Submit' | translate }}
      </button>
    </ion-footer>
  `,
})
export class DailyExceptionApprovePage {
  private readonly forms = inject(Forms);
  private readonly ta = inject(TaService);
  private readonly uiTool = inject(UiTool);
  protected readonly page = currentPage('daily-exception-approve');

  /**
   * Must stay above data and edited, which read it while the fields are initialised in order. It
   * is the reference for later comparisons, so it is never written to.
   */
  private readonly opened = this.page.parameters.dailyExceptionData;
  protected readonly data = signal(this.opened);
  private readonly edited = editedRecord(DAILY_APPROVAL_RULES, this.opened, () => this.present());
  /**
   * Compares by identity, not by content. change() builds a new object each time, so choosing the
   * old value again still counts as a change.
   */
  protected readonly goBack = askBeforeBack(() => this.data() !== this.opened);
  protected readonly exceptions = this.page.parameters.exceptionList.map(
    ({ exceptionId, exceptionStr }) => ({ value: exceptionId, label: exceptionStr }),
  );

  /**
   * Fields that are not named in the change keep their value, so each form control passes just its
   * own field.
   */
  protected change(change: Partial<DailyExceptionData>): void {
    this.data.update((data) => ({ ...data, ...change }));
  }

  protected async submit(): Promise<boolean> {
    // An empty answer stops the submission and keeps the form as it is. With 'approve' the tick is
    // set for the user; another answer goes on without it.
    if (lacksTick(this.data(), this.opened)) {
      const answer = await askToApprove(this.uiTool);
      if (!answer) return false;
      if (answer === 'approve') this.change({ approve: true });
    }
    // Reads the signal again, so a tick set just above is part of what is merged.
    const merged = await this.edited.merge(this.data());
    if (!merged) return false;
    const { associateId, dayId, shiftId } = this.page.parameters;
    const { approve, approveReason } = merged;
    // The approval and its reason come from the merged record, the exception from the page's own
    // copy. The request spells two names differently: dayId becomes dayid, and approve becomes
    // approved.
    const decided = {
      associateId,
      dayid: dayId,
      shiftId,
      exceptionId: this.data().exceptionSelected,
      approved: approve,
      approveReason,
    };
    // The credential is made inside the callback, when the request is sent, and not together with
    // the decision.
    return this.forms.send(
      () => this.ta.saveExceptionApprove({ ...decided, credential: requestCredential() }),
      'supervisor.ta.toastSubmitSuccess',
      { close: () => this.page.close() },
    );
  }

  /**
   * Reads the selected exception at the time of the call. If the user has switched from exception
   * 5 to 8, this asks for 8.
   */
  private present(): Promise<DailyExceptionData> {
    const { associateId, dayId: dayid } = this.page.parameters;
    const exceptionId = this.data().exceptionSelected;
    const credential = requestCredential();
    return this.ta.enterExceptionApprove({ associateId, dayid, exceptionId, credential });
  }
}
