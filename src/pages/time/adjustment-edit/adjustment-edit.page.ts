/*
 * Edits one existing adjustment and either saves or deletes it. The fields work on a signal that
 * starts with the record the page was opened with, and that first record stays at hand for
 * comparison. Saving first merges the edits with the record as `edited` knows it; both saving and
 * deleting then go through `send`, which closes the page on success. The submit button stands
 * outside the form and reaches it by the form's id.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { requestCredential } from '@app/common/credential';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import { ADJUSTMENT_RULES } from '@app/domain/time/adjustment';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { editedRecord } from '@app/providers/portal/meanwhile';
import { Portal } from '@app/providers/portal/portal';
import { TaService } from '@app/providers/time/ta.service';
import { AdjustmentFields } from '../adjustment-fields';

/** Changes or deletes an adjustment. Its day stays. */
@Component({
  selector: 'app-adjustment-edit',
  imports: [
    AdjustmentFields,
    AppForm,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    TranslatePipe,
  ],
  template: `
    <ion-header>
      <app-common-header [title]="'timesheet.editAdjustment' | translate" />
    </ion-header>
    <ion-content>
      <h2>{{ 'supervisor.ta.Emplyoee' | translate }}: {{ page.parameters.associateStr }}</h2>
      <form appForm #form="appForm" [send]="() => save()">
        <app-adjustment-fields [(adjustment)]="adjustment" [weekId]="page.parameters.weekid" />
      </form>
    </ion-content>
    <ion-footer>
      <button class="btn danger" (click)="delete()">{{ 'common.delete' | translate }}</button>
      <button class="btn submit" [attr.form]="form.id">{{ 'common.submit' | translate }}</button>
    </ion-footer>
  `,
})
export class AdjustmentEditPage {
  private readonly portal = inject(Portal);
  private readonly ta = inject(TaService);
  protected readonly page = currentPage('adjustment-edit');

  /**
   * The starting point for both the merge and the check for unsaved entries. It must never be
   * changed in place, or edits could no longer be told from it.
   */
  private readonly opened = this.page.parameters.adjustmentData;
  protected readonly adjustment = signal(this.opened);
  /**
   * Gets a function that loads the adjustment again, with the same slots the page was given.
   */
  private readonly edited = editedRecord(ADJUSTMENT_RULES, this.opened, () =>
    this.ta.enterAdjustmentEdit(requestCredential(this.page.parameters.slots)),
  );

  constructor() {
    // Compares objects, not values. `AdjustmentFields` creates a new object for each change, so an
    // amount changed from 8 to 9 and back to 8 still counts as unsaved.
    holdsUnsaved(() => this.adjustment() !== this.opened);
  }

  protected async save(): Promise<void> {
    const adjustment = await this.edited.merge(this.adjustment());
    // Without a merged record nothing is sent, and the page stays open with the entries.
    if (!adjustment) return;
    await this.send(() =>
      this.ta.saveAdjustmentEdit({ ...adjustment, credential: requestCredential() }),
    );
  }

  protected delete(): Promise<void> {
    // The id from the parameters is enough here, so edits that weren't saved play no part in
    // deleting.
    const slots = { paramLong1: this.page.parameters.adjustmentId };
    return this.send(() => this.ta.deletAdjustmentEdit(requestCredential(slots)));
  }

  private async send(request: () => Promise<PortalReply>): Promise<void> {
    const { ok } = await this.portal.call(request);
    // After a failure the page stays open, so the entries aren't lost and the user can try again.
    if (ok) await this.page.close();
  }
}
