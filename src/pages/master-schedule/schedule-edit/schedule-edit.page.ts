/*
 * Shows one employee's week and lets a supervisor open a shift, add an empty one, or switch the
 * person or department. The days, hours and name are computed from `data`, which only `show`
 * changes: it merges each loaded week into the record, and that record is the base of the next
 * request. `open` and `addShift` load what the next page needs before they open it, and coming
 * back here loads the week again. On the way to the filter the current record is handed over as
 * the answer of this page.
 */
import { Component, computed, ElementRef, inject, signal, viewChildren } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { add, optionsOutline } from 'ionicons/icons';
import { requestCredential } from '@app/common/credential';
import { formatDateTime } from '@app/common/dates/display';
import { isNoId } from '@app/common/records';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { PageHeader } from '@app/components/controls/page-bars';
import { SHIFT_KINDS, ShiftRow } from '@app/components/schedule/shift-row';
import { dateCell, WeekStrip } from '@app/components/schedule/week-strip';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import {
  chosenEmployee,
  rowLine,
  shownDays,
  weekHours,
  type WeekRow,
  type WeekSchedule,
} from '@app/domain/master-schedule/week-schedule';
import type { Choice } from '@app/domain/session/choice';
import { MonthDayWithoutYearPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { MasterScheduleService } from '@app/providers/master-schedule/master-schedule.service';
import { ScheduleEditRequests } from '@app/providers/master-schedule/schedule-edit-requests';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { Load, Portal } from '@app/providers/portal/portal';
import { SchedulePages } from '@app/providers/schedule/schedule-pages';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { storeTime } from '@app/providers/ui/current-time';
import { keepLastDrawn } from '@app/providers/ui/drawing-failures';
import { UiTool } from '@app/providers/ui/ui-tool';

/** One associate's week, for the supervisor who changes it. */
@Component({
  selector: 'app-schedule-edit',
  imports: [
    ChoiceField,
    CommonFooter,
    CommonHeader,
    IonContent,
    PageHeader,
    IonIcon,
    IonToolbar,
    MonthDayWithoutYearPipe,
    ShiftRow,
    TranslatePipe,
    WeekStrip,
  ],
  templateUrl: './schedule-edit.page.html',
})
export class ScheduleEditPage {
  private readonly masterSchedule = inject(MasterScheduleService);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  private readonly weeks = inject(ScheduleEditRequests);
  private readonly weekOption = inject(AppDataService).get('DISPLAY_WEEK_OPTION');
  private readonly display = inject(SchedulePages).display();

  private readonly page = currentPage('schedule-edit');
  /**
   * Goes along with each load of the week. The loads made for another page do not use it.
   */
  private readonly loads = new Load();
  /**
   * Read by position in `selectDay`, so the template has to draw one such element for each entry
   * of `days`, in the same order.
   */
  private readonly dayRows = viewChildren<ElementRef<HTMLElement>>('dayRows');

  /** Changes only once a choice is loaded, so the shifts are those of the person and department that are named. */
  protected readonly data = signal(this.page.parameters.mobileScheduleData);
  protected readonly now = storeTime();
  /**
   * A position in `days`, not a number of a weekday: 0 is the first day shown. -1 means that no
   * day is selected.
   */
  protected readonly selectedDay = signal(-1);
  protected readonly days = computed(() => shownDays(this.data(), this.weekOption));
  /**
   * `every` is true for an empty list too, so a week without days also counts as free.
   */
  protected readonly isFree = computed(() => this.days().every(({ rows }) => !rows.length));
  protected readonly employee = computed(() => chosenEmployee(this.data()));
  protected readonly hours = computed(() => weekHours(this.data()));
  /**
   * Reads `now` as well as the days, so the cells are worked out again when the store's time
   * changes.
   */
  protected readonly strip = computed(() =>
    this.days().map(({ date, isMarked }) => ({
      ...dateCell(date, this.now()),
      markers: isMarked ? [SHIFT_KINDS.own] : [],
    })),
  );
  protected readonly lineOf = (row: WeekRow) => rowLine(row, this.display);

  constructor() {
    addIcons({ add, optionsOutline });
    // The page that was open may have changed the shifts, so the same week is loaded again.
    onReturn(() => this.refresh());
    keepLastDrawn([this.data]);
  }

  /**
   * A day without a drawn row is still selected, just not scrolled to. With `nearest` the list
   * does not move if the row is already in view.
   */
  protected selectDay(day: number): void {
    this.selectedDay.set(day);
    this.dayRows()[day]?.nativeElement.scrollIntoView({ block: 'nearest', behavior: 'smooth' });
  }

  /**
   * Hands over the record as last loaded, so a person or department switched here carries over to
   * the filter.
   */
  protected goToFilter(): Promise<void> {
    return this.page.answer(this.data());
  }

  /**
   * Two requests in a row: the first gives the record for the new department, the second finds the
   * week for it. Both run inside one `show`, so if either fails, the old department and its shifts
   * stay on the screen together.
   */
  protected chooseDepartment(selectedDeptId: Choice['value']): Promise<void> {
    return this.show(async () =>
      this.weeks.findWithMessage(await this.weeks.inDepartment(this.data(), selectedDeptId)),
    );
  }

  /**
   * The change goes into the request only; `data` keeps the old choices until a reply is accepted.
   * Without an argument the same week is loaded again.
   */
  protected refresh(change: WeekSchedule = {}): Promise<void> {
    return this.show(() => this.weeks.findWithMessage({ ...this.data(), ...change }));
  }

  protected async open(row: WeekRow, day: Date): Promise<void> {
    // Read once, before the load. The callback below runs later, when `data` may hold another
    // week, and the name and week passed on must be those of the tapped row.
    const week = this.data();
    // Used twice: for the credential of this request and as a parameter of the details page. A
    // missing department is sent as null.
    const slots = {
      paramString1: formatDateTime(day),
      paramLong1: row.masterScheduleGroupId,
      paramLong2: week.selectedDeptId ?? null,
    };
    // If the server refuses, the week is loaded again, so that rows which no longer match its
    // records are replaced.
    await this.pages.loadAndOpen(
      'master-schedule-details',
      () => this.masterSchedule.viewMasterScheduleForEdit(requestCredential(slots)),
      (mtScheduleDetail) => ({ mtScheduleDetail, slots, employeeName: chosenEmployee(week), week }),
      { refused: () => this.refresh() },
    );
  }

  protected async addShift(): Promise<void> {
    const { selectHrId, selectHrName, selectedDateForWallScheduleStr } = this.data();
    // The new shift needs an employee to belong to, so this is checked before any request.
    if (isNoId(selectHrId))
      return this.uiTool.warn('supervisor.masterScheduleReplacer.SelectEmplyoee');
    const slots = {
      paramLong1: selectHrId,
      paramString1: selectHrName,
      paramString2: selectedDateForWallScheduleStr,
    };
    // The slots go on to the next page together with the reply. Unlike in `open`, a refusal does
    // not load the week again.
    await this.pages.loadAndOpen(
      'add-empty-shift',
      () => this.masterSchedule.addEmptySchedule(requestCredential(slots)),
      (requestData) => ({ requestData, slots }),
    );
  }

  /**
   * The searches come in as functions, so that the portal runs them and a failure ends here, with
   * the shown week untouched.
   */
  private async show(find: () => Promise<WeekSchedule>): Promise<void> {
    const { ok, reply } = await this.portal.call(find, { load: this.loads });
    if (!ok) return;
    // The record is sent back, and the message must not go with it.
    const { message, ...week } = reply;
    // A message with no shifts is only shown, and the old week stays. A message with three entries
    // does both: the week is taken over and the message shown. Without a message an empty week is
    // taken over as well, since the employee may simply have no shifts.
    if (!message || week.weeklyScheduleInfo?.length)
      this.data.update((data) => ({ ...data, ...week }));
    if (message) this.uiTool.showError(message);
  }
}
