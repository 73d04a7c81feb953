/*
 * Edits one shift and saves it through one of two service methods, depending on the server's
 * level. The `detail` signal holds the record being edited, and each change puts a new object
 * there, which is how `goBack` recognises unsaved work. Plain changes stay on the page, while
 * choices that affect other fields go to the portal, whose reply becomes the new record. Saving
 * can succeed, or bring back violations or a message, and then the page stays open for another
 * attempt.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { requestCredential } from '@app/common/credential';
import { serverLevel } from '@app/common/server-level';
import { text } from '@app/common/text';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { TextField } from '@app/components/controls/form-field/text-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { ViolationList } from '@app/components/management/violation-list';
import { WeekTimeField } from '@app/components/schedule/week-time-field';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import {
  type MasterShiftDetail,
  partsOf,
  type ShiftEntry,
} from '@app/domain/master-schedule/master-shift';
import {
  ENTRY_CHOICES,
  type EntryChoice,
  isWork,
  placeOfEntry,
  withEntry,
  withTimes,
  withTyped,
} from '@app/domain/master-schedule/shift-entry';
import { canBeAllowed } from '@app/domain/master-schedule/violation';
import { timePart } from '@app/domain/schedule/bid';
import { timesForSending } from '@app/domain/schedule/quarter-hours';
import { rangeText } from '@app/domain/schedule/shift-lines';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { MasterScheduleService } from '@app/providers/master-schedule/master-schedule.service';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { currentPage } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';

/** From this capability level on, a shift is edited with its pay types and labor tasks. */
const MIN_LEVEL_FOR_TASKS = 25;

/** A supervisor moves a shift in time or, on newer portals, changes each of its tasks and breaks. */
@Component({
  selector: 'app-master-schedule-edit',
  imports: [
    ChoiceField,
    CommonHeader,
    DateWeekWithoutYearPipe,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    TextField,
    TranslatePipe,
    ViolationList,
    WeekTimeField,
  ],
  templateUrl: './master-schedule-edit.page.html',
  styles: '.option small { display: block; }',
})
export class MasterScheduleEditPage {
  private readonly masterSchedule = inject(MasterScheduleService);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);

  protected readonly page = currentPage('master-schedule-edit');
  protected readonly employeeName = this.page.parameters.employeeName;
  /**
   * At level 24 just the times are edited. At level 25 the tasks are edited too.
   */
  protected readonly isByTask = serverLevel() >= MIN_LEVEL_FOR_TASKS;
  /**
   * Kept as the very object that `detail` starts with. Calling `withTimes` a second time for the
   * comparison in `goBack` could give another object and make an untouched page look changed.
   */
  private readonly opened = this.isByTask
    ? this.page.parameters.mtScheduleDetail
    : withTimes(this.page.parameters.mtScheduleDetail);
  protected readonly detail = signal(this.opened);
  /**
   * Compares objects and not their contents, so typing a value and then the old one again still
   * counts as a change.
   */
  protected readonly goBack = askBeforeBack(() => this.detail() !== this.opened);
  /**
   * Read once when the page opens, like `place` below, so neither follows later changes to
   * `detail`.
   */
  protected readonly times = [this.detail().originalStartTimeStr, this.detail().originalEndTimeStr]
    .map(timePart)
    .join(' - ');
  protected readonly place = placeOf(this.detail());
  /** The position of the entry that is being changed. */
  protected readonly position = signal(-1);

  /**
   * A template sees the members of its class but not the imports of the module, so this constant
   * and the functions below are made fields.
   */
  protected readonly entryChoices = ENTRY_CHOICES;
  protected readonly canBeAllowed = canBeAllowed;
  protected readonly isWork = isWork;
  protected readonly placeOfEntry = placeOfEntry;
  protected readonly rangeText = rangeText;

  /**
   * Builds a new object on each call, even if the values are equal. The signal and `goBack` rely
   * on that.
   */
  protected change(change: Partial<MasterShiftDetail>): void {
    this.detail.update((detail) => ({ ...detail, ...change }));
  }

  /**
   * Works on the entry at `position`, which has to be set before. It starts at -1, where there is
   * no entry.
   */
  protected changeEntry(change: Partial<ShiftEntry>): void {
    this.change(withEntry(this.detail(), this.position(), change));
  }

  /** A pay type or a task can change other fields, which the portal works out: the choice shows once it has replied. */
  protected async choose(
    { chosen, refresh }: EntryChoice,
    value: ShiftEntry[EntryChoice['chosen']],
  ): Promise<void> {
    // A choice without `refresh` affects no other field and is applied here without a call.
    if (!refresh) return this.changeEntry({ [chosen]: value });
    // The changed record is kept aside and not yet put into `detail`, so a failed call leaves the
    // earlier choice in place.
    const changed = withEntry(this.detail(), this.position(), { [chosen]: value });
    // `refresh` is the name of the service method that works out the dependent fields for this
    // kind of choice.
    const { ok, reply } = await this.portal.call(() =>
      this.masterSchedule[refresh](this.outgoing(changed)),
    );
    if (ok) this.detail.set(reply);
  }

  /**
   * Asks for confirmation, saves, and then tells three outcomes apart: a failed call, a save
   * without objections, and a reply that objects.
   */
  protected async submit(): Promise<void> {
    const question = 'additionalTranslation.TimeRangeConfirm';
    if (!(await this.uiTool.confirm(question, { yes: 'agreement.ok', no: 'agreement.cancel' })))
      return;
    const { saveMasterScheduleEdit, saveEditMasterSchedule } = this.masterSchedule;
    const { ok, reply } = await this.portal.call(() =>
      this.isByTask
        ? saveMasterScheduleEdit(this.outgoing())
        : saveEditMasterSchedule(timesForSending(this.outgoing())),
    );
    if (!ok) return;
    // A call can succeed although the portal refuses the edit, so the reply must have neither a
    // message nor a violation to count as saved.
    if (!reply.message && !reply.hasViolation) {
      this.uiTool.toast('supervisor.ta.toastSubmitSuccess');
      // The details page gets this answer as `isEdited` and closes.
      return this.page.answer(true);
    }
    // The reply is combined with what the user has typed, so the violations can appear without
    // losing the input. A reply with just a message leaves `detail` as it is.
    if (reply.hasViolation) this.detail.update((typed) => withTyped(reply, typed));
    // The hint asks for a selection if there are violations to select from. It is shown if the
    // portal sent no message of its own.
    const hint = reply.mViolationList?.length
      ? 'supervisor.masterScheduleEdit.selectViolation'
      : 'supervisor.masterScheduleEdit.notSaved';
    this.uiTool.showError(reply.message || text(hint));
  }

  private outgoing(detail = this.detail()): MasterShiftDetail {
    return { ...detail, credential: requestCredential(this.page.parameters.slots) };
  }
}

/** Where the shift is worked, by its first task. */
function placeOf({ ddsScheduleMasterSchedule }: MasterShiftDetail): string {
  const [part] = partsOf(ddsScheduleMasterSchedule);
  const tasks = part?.mDdsScheduleIndivScheduleEjcList ?? [];
  // Missing names are dropped before joining, so no stray dash appears. The unit "Store" with the
  // tasks "Till" and "Stock" gives "Store - Till" followed by a comma and the translated word for
  // several. A shift without parts gives an empty string.
  const place = [part?.orgName, tasks.at(0)?.ejcName].filter(Boolean).join(' - ');
  return tasks.length > 1 ? `${place}, ${text('additionalTranslation.Multiple')}` : place;
}
