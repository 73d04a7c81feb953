/*
 * Shows a week of the associate's schedule, with open shifts and shared shifts of colleagues as
 * the filter conditions ask. Schedule and conditions are the shared state, and the days, strip,
 * hours and counts are computed from them. Moving by weeks, filtering and choosing colleagues all
 * lead to `fetchData`, which stores both once the portal has answered. Ending a share stores the
 * schedule from its own reply. The first schedule comes with the page parameters, so creation
 * fetches nothing.
 */
import { Component, computed, ElementRef, inject, signal, viewChildren } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { chevronBack, chevronForward, optionsOutline } from 'ionicons/icons';
import { requestCredential } from '@app/common/credential';
import { addDayToDate } from '@app/common/dates/calendar';
import { formatIonDate, parseIonDate } from '@app/common/dates/control-texts';
import { formatDateTime } from '@app/common/dates/display';
import { PageHeader } from '@app/components/controls/page-bars';
import { dayCell } from '@app/components/schedule/day-cell';
import { ScheduleDayRows } from '@app/components/schedule/schedule-day';
import { WeekStrip } from '@app/components/schedule/week-strip';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import {
  chosenColleagues,
  ownHours,
  scheduleDays,
  type ScheduleFilterConditions,
} from '@app/domain/schedule/my-week';
import type { EssScheduleData } from '@app/domain/schedule/schedule';
import type { Credential } from '@app/domain/session/credential';
import { MonthDayWithoutYearPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { Load, Portal } from '@app/providers/portal/portal';
import { SchedulePages } from '@app/providers/schedule/schedule-pages';
import { SchedulingService } from '@app/providers/schedule/scheduling.service';
import { storeTime } from '@app/providers/ui/current-time';
import { keepLastDrawn } from '@app/providers/ui/drawing-failures';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { SelectSharedSheet, type SharingEnd } from './select-shared.sheet';

/** The associate's own week, with the open shifts and the shifts of colleagues who share theirs. */
@Component({
  selector: 'app-my-schedule',
  imports: [
    CommonFooter,
    CommonHeader,
    IonContent,
    PageHeader,
    IonIcon,
    IonToolbar,
    MonthDayWithoutYearPipe,
    ScheduleDayRows,
    TranslatePipe,
    WeekStrip,
  ],
  templateUrl: './my-schedule.page.html',
})
export class MySchedulePage {
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly schedulePages = inject(SchedulePages);
  private readonly scheduling = inject(SchedulingService);
  private readonly sheets = inject(Sheets);
  private readonly uiTool = inject(UiTool);

  private readonly parameters = currentPage('schedule').parameters;
  /**
   * Shared by the week fetch and the end of sharing, as both of them replace the schedule.
   */
  private readonly loads = new Load();
  /**
   * Read as elements because scrolling needs the DOM node and not the component.
   */
  private readonly dayRows = viewChildren(ScheduleDayRows, { read: ElementRef });
  /**
   * Fetches the week on show again on return. `openFilter` uses this handle to leave that reload
   * out.
   */
  private readonly returns = onReturn(() => this.fetchData());

  /** Changes together with `conditions`, so that shifts never stand under another week's dates. */
  private readonly schedule = signal(this.parameters.scheduleData);
  protected readonly conditions = signal(this.parameters.filterConditions);

  protected readonly now = storeTime();
  /**
   * -1 stands for no chosen day, since 0 is the first one.
   */
  protected readonly selectedDay = signal(-1);
  /**
   * The dates come from the conditions and the shifts from the schedule, which is why the two must
   * belong to the same week.
   */
  protected readonly days = computed(() =>
    scheduleDays(this.schedule(), parseIonDate(this.conditions().selectedDate), this.conditions()),
  );
  protected readonly strip = computed(() => this.days().map((day) => dayCell(day, this.now())));
  protected readonly hours = computed(() => ownHours(this.schedule()));
  /**
   * Counts over the whole week: days with 2, 0 and 1 open shifts give 3.
   */
  protected readonly openShifts = computed(
    () => this.days().flatMap((day) => day.openShifts).length,
  );
  /**
   * False both when the schedule names no choice of colleagues and when the choice is empty.
   */
  protected readonly showsColleagues = computed(
    () => this.conditions().showSharedList && !!chosenColleagues(this.schedule())?.length,
  );

  /** True if only shared schedules are shown, but no colleague is chosen. */
  protected readonly showsNothing = computed(() => {
    // Also true when all three lists are switched off. With the first two off and the shared list
    // on, two chosen colleagues make it false.
    const { showScheduleList, showBulletinList } = this.conditions();
    return !showScheduleList && !showBulletinList && !this.showsColleagues();
  });

  constructor() {
    addIcons({ chevronBack, chevronForward, optionsOutline });
    keepLastDrawn([this.schedule, this.conditions]);
  }

  /**
   * Counts from the week on show, not from one still loading: -1 goes back 7 days and 2 goes
   * forward 14. The conditions keep the old date until the reply is there.
   */
  protected moveWeeks(weeks: number): Promise<void> {
    const date = addDayToDate(parseIonDate(this.conditions().selectedDate), 7 * weeks);
    return this.fetchData({ selectedDate: formatIonDate(date) });
  }

  protected selectDay(day: number): void {
    this.selectedDay.set(day);
    // The day is an index into the rows, so they must stand in the order of `days`. An index
    // without a row scrolls nothing, and 'nearest' leaves a row that is already in view where it
    // is.
    this.dayRows()[day]?.nativeElement.scrollIntoView({ block: 'nearest', behavior: 'smooth' });
  }

  /**
   * Coming back from the filter page would otherwise start the usual reload with the old
   * conditions, beside the fetch with the chosen ones.
   */
  protected async openFilter(): Promise<void> {
    const chosen = await this.returns.withoutReload(
      this.pages.open('schedule-filter', { filterConditions: this.conditions() }),
    );
    if (chosen) await this.fetchData(chosen);
  }

  /**
   * Choosing colleagues also switches the shared list on, as their shifts would otherwise stay
   * hidden. The two remaining kinds of result end a share or ask for access; a dismissed sheet
   * does nothing.
   */
  protected async openSharing(): Promise<void> {
    const result = await this.sheets.open(SelectSharedSheet, { schedule: this.schedule() });
    if (result?.action === 'show') await this.fetchData({ showSharedList: true }, result.ids);
    else if (result?.action === 'ask') await this.askForAccess();
    else if (result) await this.endSharing(result.action, result.id);
  }

  /**
   * Without an argument, the colleagues are those of the schedule on show, so moving to another
   * week keeps the choice. The new conditions stay local until the call succeeds: if moving a week
   * fails, the old shifts remain under their old dates.
   */
  protected async fetchData(
    changes: Partial<ScheduleFilterConditions> = {},
    colleagues = chosenColleagues(this.schedule()),
  ): Promise<void> {
    const conditions = { ...this.conditions(), ...changes };
    const slots = slotsOf(conditions, colleagues);
    const { ok, reply } = await this.portal.call(() => this.schedulePages.findWeeks(slots), {
      load: this.loads,
    });
    if (!ok) return;
    // No wait may come between these two writes, or the days could be drawn from a new schedule
    // with old dates.
    this.schedule.set(reply);
    this.conditions.set(conditions);
  }

  /**
   * The portal first creates the request, and its reply becomes the parameter of the page that
   * opens. Leaving that page without sending ends here, with no toast and no further fetch.
   */
  private async askForAccess(): Promise<void> {
    const isSent = await this.pages.loadAndOpen(
      'request-calendar-access',
      () => this.scheduling.createScheduleShareRequestFromMobile(this.withCredential()),
      (scheduleData) => ({ scheduleData }),
    );
    if (!isSent) return;
    this.uiTool.toast('schedule.shareSuccess');
    await this.fetchData();
  }

  /**
   * `operation` is the name of the service method to call. Calling it through
   * `this.scheduling[...]` keeps the service as its `this`, which a method taken out beforehand
   * would lose. The conditions need no update, because the request named the week already on show.
   */
  private async endSharing(
    operation: SharingEnd,
    deleteSharedHrId: number | string,
  ): Promise<void> {
    const request = { ...this.withCredential(), deleteSharedHrId };
    const { ok, reply } = await this.portal.call(() => this.scheduling[operation](request), {
      load: this.loads,
    });
    if (ok) this.schedule.set(reply);
  }

  /** The portal answers a change with the schedule, so the request names the week and the lists that are shown. */
  private withCredential(): EssScheduleData {
    // Built at the time of the call from the current signals, so the reply matches what is on the
    // page.
    const slots = slotsOf(this.conditions(), chosenColleagues(this.schedule()));
    return { ...this.schedule(), credential: requestCredential(slots) };
  }
}

/**
 * Turns conditions and colleagues into the credential slots for a week. Undefined colleagues leave
 * `paramLongs` out altogether, while an empty array is truthy and would be sent as an empty list.
 * Ids may be texts or numbers: ['12', 7] goes out as [12, 7].
 */
function slotsOf(
  { showScheduleList, showBulletinList, selectedDate }: ScheduleFilterConditions,
  colleagues: readonly (number | string)[] | undefined,
): Partial<Credential> {
  return {
    paramBool1: showScheduleList,
    paramBool2: showBulletinList,
    paramBool3: true,
    paramInt1: 0,
    paramInt2: 0,
    // An empty list would clear the choice that the portal has stored.
    ...(colleagues && { paramLongs: colleagues.map(Number) }),
    paramString2: formatDateTime(parseIonDate(selectedDate)),
  };
}
