/*
 * Collects a store, a department, a person and a week, and loads that week for the edit page. The
 * choices live in one record, `data`: small changes are merged into it, while a change of
 * organisation goes to the server and the reply replaces it, as does the answer of the edit page
 * when the user comes back. Both requests send `outgoing()`, which fills in the week, so a week
 * that the user never touched is still sent as the one on the screen.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { getWeekStart } from '@app/common/dates/calendar';
import { formatIonDate, parseIonDate } from '@app/common/dates/control-texts';
import { formatDate } from '@app/common/dates/display';
import { parseDate } from '@app/common/dates/reading';
import { isNoId } from '@app/common/records';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { OrgFields } from '@app/components/management/org-fields';
import { PersonPicker } from '@app/components/master-schedule/person-picker';
import { WeekField } from '@app/components/schedule/week-field';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { idsOf, type OrgField, type OrgFilter } from '@app/domain/management/org-filter';
import { type WeekSchedule, withOnlyChoices } from '@app/domain/master-schedule/week-schedule';
import { weekName } from '@app/domain/schedule/named-week';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ScheduleEditRequests } from '@app/providers/master-schedule/schedule-edit-requests';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { Load, Portal } from '@app/providers/portal/portal';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { keepLastDrawn } from '@app/providers/ui/drawing-failures';
import { UiTool } from '@app/providers/ui/ui-tool';

/** Whose week a supervisor wants to change. */
@Component({
  selector: 'app-schedule-edit-filter',
  imports: [
    AppForm,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    OrgFields,
    PersonPicker,
    TranslatePipe,
    WeekField,
  ],
  templateUrl: './schedule-edit-filter.page.html',
})
export class ScheduleEditFilterPage {
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  private readonly weeks = inject(ScheduleEditRequests);
  private readonly weekOption = inject(AppDataService).get('DISPLAY_WEEK_OPTION');
  /**
   * The same object goes with a change of organisation and with the search for the week, so the
   * portal sees them as loads that belong together.
   */
  private readonly loads = new Load();

  /**
   * `withOnlyChoices` is applied here and to the answer of the edit page, so the form works on the
   * same kind of record however the user got here.
   */
  protected readonly data = signal(
    withOnlyChoices(currentPage('schedule-edit-filter').parameters.mobileScheduleData),
  );
  /**
   * An empty text counts as missing, hence `||` and not `??`. The fallback is not written into
   * `data`; `outgoing` adds it when a request is sent.
   */
  private readonly weekText = computed(
    () => this.data().selectedDateForWallScheduleStr || this.nameOf(getWeekStart()),
  );
  /**
   * The control has its own date format, so the text of the record is parsed and written anew.
   * What `nameOf` writes must therefore stay readable for `parseDate`.
   */
  protected readonly week = computed(() => formatIonDate(parseDate(this.weekText())));
  /**
   * Sub-departments are offered only if `viewLevelIsDept` is exactly false; when it is undefined
   * the field stays away.
   */
  protected readonly fields = computed((): OrgField[] => [
    'selectedStoreId',
    'selectedDeptId',
    ...(this.data().viewLevelIsDept === false ? ['selectedSubDeptIdList' as const] : []),
  ]);

  constructor() {
    keepLastDrawn([this.data]);
  }

  /**
   * The control gives the first day of a week, but the record holds the day that names the week
   * under the display option, which need not be the same day.
   */
  protected chooseWeek(firstDay: string): void {
    this.set({ selectedDateForWallScheduleStr: this.nameOf(parseIonDate(firstDay)) });
  }

  /**
   * Fields that the change does not have stay as they are; a field that is present but undefined
   * overwrites the old value. No request is sent.
   */
  protected set(change: WeekSchedule): void {
    this.data.update((data) => ({ ...data, ...change }));
  }

  /**
   * The new choice is not put into `data` beforehand. The server gets the current record and the
   * choice separately, and if the call fails the form keeps the old organisation.
   */
  protected async chooseOrg(change: OrgFilter): Promise<void> {
    const { selectedStoreId, selectedDeptId, selectedSubDeptIdList: parts } = change;
    // The server gets bare ids. `parts &&` lets undefined through but still converts an empty
    // list, so no statement about sub-departments differs from none chosen.
    const choice = {
      selectedStoreId,
      selectedDeptId,
      selectedSubDeptIdList: parts && idsOf(parts),
    };
    const { ok, reply } = await this.portal.call(
      () => this.weeks.changed(this.outgoing(), choice),
      { load: this.loads },
    );
    if (ok) this.data.set(reply);
  }

  /**
   * The store is checked before the department, so with both missing the user is told about the
   * store first. No request goes out until both are set.
   */
  protected async view(): Promise<void> {
    const { selectedStoreId, selectedDeptId } = this.data();
    if (isNoId(selectedStoreId)) return this.uiTool.warn('supervisor.scheduleEditFilter.SelectOrg');
    if (isNoId(selectedDeptId)) return this.uiTool.warn('supervisor.scheduleEditFilter.SelectDep');
    const { ok, reply } = await this.pages.loadFor(
      'schedule-edit',
      () => this.weeks.find(this.outgoing()),
      { load: this.loads },
    );
    if (!ok) return;
    // Waits until the edit page closes. Its answer may name another person or department than was
    // searched for, and the form takes that over; without an answer the choices stay.
    const edited = await this.pages.open('schedule-edit', { mobileScheduleData: reply });
    if (edited) this.data.set(withOnlyChoices(edited));
  }

  private outgoing(): WeekSchedule {
    return { ...this.data(), selectedDateForWallScheduleStr: this.weekText() };
  }

  private nameOf(firstDay: Date): string {
    return formatDate(weekName(firstDay, this.weekOption));
  }
}
