/*
 * Edits one open shift of a week, from the first input to saving, posting, assigning or deleting
 * it. The shift and its chosen days live in two signals that start from the navigation parameters,
 * while the stored values stay untouched as the baseline for the question on leaving. Saving,
 * posting, deleting and the task check send what outgoing() joins from both signals; assigning
 * uses the stored shift instead. A change that went through is answered with true, which tells the
 * calling page that something has changed.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { isMissing } from '@app/common/blank';
import { requestCredential } from '@app/common/credential';
import { getWeekEnd } from '@app/common/dates/calendar';
import { parseDate } from '@app/common/dates/reading';
import { isNoId, toggled } from '@app/common/records';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { CustomField } from '@app/components/controls/form-field/custom-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { WeekTimeField } from '@app/components/schedule/week-time-field';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import {
  chosenDays,
  virtualForSending,
  type VirtualShift,
  withDepartment,
} from '@app/domain/master-schedule/virtual-schedule';
import type { Choice } from '@app/domain/session/choice';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { MasterScheduleService } from '@app/providers/master-schedule/master-schedule.service';
import { OpenShiftRequests } from '@app/providers/master-schedule/open-shift-requests';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { Unsaved } from '@app/providers/navigation/unsaved';
import { Forms } from '@app/providers/portal/forms';
import { Portal } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';

const DELETE_QUESTION = 'supervisor.VirtualScheduleDetail.deletedConfirm';

/** Makes an open shift, or changes one that is not posted yet. */
@Component({
  selector: 'app-virtual-schedule-detail',
  imports: [
    AppForm,
    ChoiceField,
    CommonHeader,
    CustomField,
    DateWeekWithoutYearPipe,
    IonContent,
    PageFooter,
    PageHeader,
    TranslatePipe,
    WeekTimeField,
  ],
  templateUrl: './virtual-schedule-detail.page.html',
})
export class VirtualScheduleDetailPage {
  private readonly forms = inject(Forms);
  private readonly masterSchedule = inject(MasterScheduleService);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  private readonly unsaved = inject(Unsaved);
  private readonly weeks = inject(OpenShiftRequests);

  protected readonly page = currentPage('virtual-schedule-detail');
  private readonly stored = this.page.parameters.requestData;
  /**
   * Decides what slots() puts into the credential: the stored id for an existing shift, null for a
   * new one.
   */
  protected readonly isNew = isNoId(this.stored.virtualScheduleId);
  protected readonly weekEnd = getWeekEnd(parseDate(this.stored.selectWeekStartDateStr));

  protected readonly shift = signal(this.stored);
  /**
   * Kept in a field because goBack compares by identity: the signal has to start with this very
   * value to count as unchanged.
   */
  private readonly storedDays = chosenDays(this.stored);
  protected readonly days = signal(this.storedDays);
  /**
   * Both comparisons are by reference. Since change() builds a new object each time, choosing
   * another value and then the former one again still counts as a change. Setting the stored
   * object itself back, as chooseTask() does after a failed check of the first edit, makes the
   * shift unchanged again.
   */
  protected readonly goBack = askBeforeBack(
    () => this.shift() !== this.stored || this.days() !== this.storedDays,
  );
  protected readonly weekdays = computed(() => this.shift().daysItems ?? []);

  /**
   * Merges the given fields into a copy, so the stored shift stays intact and the signal notices
   * the new object.
   */
  protected change(change: Partial<VirtualShift>): void {
    this.shift.update((shift) => ({ ...shift, ...change }));
  }

  protected toggleDay(day: Choice['value']): void {
    this.days.update((days) => toggled(days, day));
  }

  protected chooseDepartment(department: Choice['value']): void {
    this.shift.update((shift) => withDepartment(shift, department));
  }

  /** Not every task may be posted, so the portal checks each choice; if that fails, the choice is taken back. */
  protected async chooseTask(virtualEjcId: Choice['value']): Promise<void> {
    // Has to be read before the change. The check sends outgoing(), which must already contain the
    // new task, so the choice is shown first and this object is the way back.
    const before = this.shift();
    this.change({ virtualEjcId });
    const { ok, reply } = await this.portal.call(() =>
      this.masterSchedule.checkCanPostLaborTaskChanged(this.outgoing()),
    );
    // Takes a single field from the reply; the other fields on the form stay as the user entered
    // them.
    if (ok) this.change({ canManuallyPost: reply.canManuallyPost });
    else this.shift.set(before);
  }

  /**
   * The callback runs outgoing() when the request is made, so it sends the shift and days of that
   * moment. The result tells the caller whether sending succeeded.
   */
  protected readonly save = (): Promise<boolean> =>
    this.forms.send(
      () => this.masterSchedule.saveVirtualScheduleForSubNew(this.outgoing()),
      'supervisor.VirtualScheduleDetail.savedSucc',
      { close: () => this.page.answer(true) },
    );

  /**
   * Loads the posting page with the shift as it stands on the form, including unsaved input.
   * Without a task it ends with a warning, before any request.
   */
  protected async post(): Promise<void> {
    if (isMissing(this.shift().virtualEjcId))
      return this.uiTool.warn('supervisor.VirtualScheduleDetail.LaborTaskisrequired');
    const isPosted = await this.pages.loadAndOpen(
      'virtual-save-and-post',
      () => this.masterSchedule.enterSaveAndPostForSubNew(this.outgoing()),
      (post) => ({ post, slots: this.slots() }),
    );
    // Without a true answer the form stays open with its input.
    if (isPosted) await this.page.answer(true);
  }

  /** The portal assigns the shift as it is stored, so the user is asked before unsaved changes are dropped. */
  protected async assign(): Promise<void> {
    // Must come before the assignment, which reads the stored shift: edits in the signals would
    // not be part of it.
    if (!(await this.unsaved.confirmDiscard())) return;
    const { virtualScheduleId, virEjcItems, virtualEjcId } = this.stored;
    const { endDate } = this.page.parameters;
    const shown = { virEjcItems, virtualEjcId };
    if (await this.weeks.assign(virtualScheduleId, endDate, shown)) await this.page.answer(true);
  }

  /**
   * Asks first, then sends; a refused question leaves the form as it is. After success the page
   * answers true, just as after saving.
   */
  protected async delete(): Promise<void> {
    if (!(await this.uiTool.confirm(DELETE_QUESTION, { danger: true }))) return;
    await this.forms.send(
      () => this.masterSchedule.deleteVirtualForSub(this.outgoing()),
      'supervisor.VirtualScheduleDetail.deletedSucc',
      { close: () => this.page.answer(true) },
    );
  }

  /**
   * Joins the two halves of the form, shift and chosen days, into one request. The credential is
   * spread in last, so it replaces one that came with the stored shift.
   */
  private outgoing(): VirtualShift {
    return {
      ...virtualForSending(this.shift(), this.days()),
      credential: requestCredential(this.slots()),
    };
  }

  /**
   * Shared by the credential and the posting page, so both name the same shift: an existing shift
   * with id 42 gives paramLong1 42, a new one gives null.
   */
  private slots() {
    return { paramLong1: this.isNew ? null : this.stored.virtualScheduleId };
  }
}
