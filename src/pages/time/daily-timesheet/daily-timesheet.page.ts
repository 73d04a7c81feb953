import { Component, computed, ElementRef, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { add, trashOutline } from 'ionicons/icons';
import { appState } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import {
  auditReasonRule,
  auditTrailOf,
  type DailyTimesheet,
  type DailyTimesheetShift,
  hasDeletions,
  hasEdits,
  hasUndecidedTicks,
  isEditable,
  lacksAuditReason,
  splitTotal,
  type TimesheetAdjustment,
  withTickedDeleted,
} from '@app/domain/time/daily-timesheet';
import { showsJobCodes } from '@app/domain/time/hours-and-pay';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { holdsUnsaved, Unsaved } from '@app/providers/navigation/unsaved';
import { type CallOptions, Portal } from '@app/providers/portal/portal';
import { TaService } from '@app/providers/time/ta.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { DayEditors } from './day-editors';
import { PunchTable } from './punch-table';
import { ShiftSummary } from './shift-summary';

const DOUBLE_TAP_MS = 500;

/** One employee's day: its punches, which a supervisor can correct, with its exceptions, adjustments and totals. */
@Component({
  selector: 'app-daily-timesheet',
  imports: [
    ChoiceField,
    CommonHeader,
    DateWeekWithoutYearPipe,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    IonToolbar,
    PunchTable,
    ShiftSummary,
    TranslatePipe,
  ],
  providers: [DayEditors],
  templateUrl: './daily-timesheet.page.html',
})
export class DailyTimesheetPage {
  private readonly portal = inject(Portal);
  private readonly ta = inject(TaService);
  private readonly uiTool = inject(UiTool);
  private readonly unsaved = inject(Unsaved);
  private readonly element = inject<ElementRef<Element>>(ElementRef).nativeElement;
  private readonly load = new ListLoad(() => [this.stored]);
  private readonly opening = currentPage('daily-timesheet').parameters;
  private lastTapAt = -Infinity;
  protected readonly editors = inject(DayEditors);
  protected readonly pages = inject(Pages);

  private readonly stored = signal(this.opening.dailyData);
  /** The edited copy; undefined unless the page is in edit mode. */
  protected readonly draft = signal<DailyTimesheet | undefined>(undefined);
  protected readonly day = computed(() => this.draft() ?? this.stored());
  protected readonly total = computed(() => splitTotal(this.day()));
  protected readonly hasAuditTrail = computed(() => auditTrailOf(this.day()).length > 0);
  protected readonly canEdit = computed(
    () => !this.day().readOnly && !!this.day().shiftList?.some(isEditable),
  );
  protected readonly reasonRule = computed(() => auditReasonRule(this.day()));
  protected readonly showsJobCodes = showsJobCodes(this.opening.weeklyData);
  protected readonly showsMoney = appState.SHOW_DOLLARS;
  protected readonly isEditable = isEditable;

  constructor() {
    holdsUnsaved(() => this.hasUnsent(), 'timesheet.dropEdits');
    addIcons({ add, trashOutline });
    onReturn(() => this.reload());
  }

  protected edit(): void {
    if (!this.isSecondTap()) this.draft.set(this.stored());
  }

  protected changeShift(place: number, change: Partial<DailyTimesheetShift>): void {
    const shifts = this.day().shiftList ?? [];
    this.draft.set({
      ...this.day(),
      shiftList: shifts.with(place, { ...shifts[place], ...change }),
    });
  }

  protected deleteTicked(): void {
    this.draft.set(withTickedDeleted(this.day()));
  }

  protected async submit(): Promise<void> {
    const day = this.day();
    if (!hasEdits(day) && this.isSecondTap()) return;
    if (hasUndecidedTicks(day)) return this.uiTool.warn('timesheet.tickedNotDeleted');
    if (lacksAuditReason(day))
      return this.uiTool.warn('supervisor.ta.dailyTimesheet.AuditReasonempty');
    const request = { ...day, credential: requestCredential() };
    const { ok } = await this.portal.call(() =>
      this.ta.submitDailyShiftsPunchChange(
        request,
        hasDeletions(day) ? { effect: 'takeBack' } : {},
      ),
    );
    if (!ok) return void this.refresh();
    // Ends edit mode before reloading. If the reload fails, the same edits must not be sent again.
    this.draft.set(undefined);
    this.uiTool.toast('supervisor.ta.toastSubmitSuccess');
    await this.reload();
  }

  protected async deleteAdjustment({ adjustmentId }: TimesheetAdjustment): Promise<void> {
    if (this.isSecondTap()) return;
    const { ok } = await this.portal.call(() =>
      this.ta.deletAdjustmentEdit(requestCredential({ paramLong1: adjustmentId })),
    );
    if (!ok) return void this.refresh();
    this.uiTool.toast('timesheet.adjustmentDeleted');
    await this.reload();
  }

  /** Ends the edit mode; false when the user keeps the changes. */
  protected async drop(): Promise<boolean> {
    if (!(await this.unsaved.confirmDiscard(this.element))) return false;
    this.draft.set(undefined);
    return true;
  }

  /** Adds a punch or an adjustment. The day is reloaded afterwards, which would delete unsubmitted changes. */
  protected async add(): Promise<void> {
    if (await this.drop()) await this.editors.add();
  }

  private hasUnsent(): boolean {
    return !!this.draft() && hasEdits(this.day());
  }

  /**
   * Whether a tap follows the previous one too quickly. Submit appears in the place of Edit, and the next adjustment in
   * the place of a deleted one, so a double tap would hit them.
   */
  private isSecondTap(): boolean {
    if (performance.now() - this.lastTapAt < DOUBLE_TAP_MS) return true;
    this.lastTapAt = performance.now();
    return false;
  }

  private reload(): Promise<void> {
    return this.refresh({ overlay: true, silent: false });
  }

  /**
   * Loads the day under the edited copy. A change that has failed may have reached the portal all the same, or was
   * refused because somebody else was first. Edit mode goes on: the user can be choosing a time in a sheet.
   */
  private async refresh(options: CallOptions = { silent: true }): Promise<void> {
    const request = () =>
      this.ta.findDailyTimeSheetDetail({ ...this.stored(), credential: requestCredential() });
    const { ok, reply } = await this.load.call(request, options);
    if (!ok) return;
    if (this.draft() === this.stored()) this.draft.set(reply);
    this.stored.set(reply);
  }
}
