/*
 * Edits a new shift in a form and saves it, with a second round if the shift breaks rules. The
 * shift signal starts with the data the page was opened with, and set merges each change into it.
 * Saving sends that shift with adjusted times and the credential; an accepted shift closes the
 * page, while violations are merged back into the form. Leaving is checked against the opening
 * data.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { requestCredential } from '@app/common/credential';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { CustomField } from '@app/components/controls/form-field/custom-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { ViolationList } from '@app/components/management/violation-list';
import { WeekTimeField } from '@app/components/schedule/week-time-field';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { EmptyShiftData } from '@app/domain/master-schedule/empty-shift';
import { canBeAllowed } from '@app/domain/master-schedule/violation';
import { timesForSending } from '@app/domain/schedule/quarter-hours';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { MasterScheduleService } from '@app/providers/master-schedule/master-schedule.service';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { currentPage } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';

/** One more shift for an associate, on any day of the week. */
@Component({
  selector: 'app-add-empty-shift',
  imports: [
    AppForm,
    CommonHeader,
    CustomField,
    DateWeekWithoutYearPipe,
    IonContent,
    PageFooter,
    PageHeader,
    TranslatePipe,
    ViolationList,
    WeekTimeField,
  ],
  templateUrl: './add-empty-shift.page.html',
})
export class AddEmptyShiftPage {
  private readonly masterSchedule = inject(MasterScheduleService);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);

  protected readonly page = currentPage('add-empty-shift');
  protected readonly shift = signal(this.page.parameters.requestData);
  /**
   * Compares references: until set() is first called, the signal holds the very object from the
   * parameters. Afterwards the shift counts as changed, even if the user puts the old values back.
   */
  protected readonly goBack = askBeforeBack(
    () => this.shift() !== this.page.parameters.requestData,
  );
  protected readonly canBeAllowed = canBeAllowed;

  protected set(change: EmptyShiftData): void {
    this.shift.update((shift) => ({ ...shift, ...change }));
  }

  /**
   * A shift that breaks rules comes back with its violations: the supervisor allows them and adds it again. Any other
   * refusal leaves the form as it is.
   */
  protected async add(): Promise<void> {
    // Taken once before the call. The same object is sent and later supplies the two offsets, so
    // both steps work from one state of the form.
    const shift = this.shift();
    const credential = requestCredential(this.page.parameters.slots);
    const { ok, reply } = await this.portal.call(() =>
      this.masterSchedule.saveEmptySchedule({ ...timesForSending(shift), credential }),
    );
    if (!ok) return;
    // No message and no violation together mean that the shift is saved. Either one alone keeps
    // the page open.
    if (!reply.message && !reply.hasViolation) return this.page.close();
    const { startOffsetTool, endOffsetTool } = shift;
    // The reply becomes the new state of the form, so its violations go out with the next attempt.
    // The two offsets follow the spread to keep the form's own values over those in the reply.
    if (reply.hasViolation) this.set({ ...reply, startOffsetTool, endOffsetTool });
    // A message is shown even if there are violations too. Without one, a filled violation list
    // speaks for itself, and the general warning appears only when the reply reports a violation
    // but lists none.
    if (reply.message) this.uiTool.showError(reply.message);
    else if (!reply.mViolationList?.length)
      this.uiTool.warn('supervisor.masterScheduleEdit.notSaved');
  }
}
