/*
 * Gathers the associate's schedule, open shifts, request counts, hours and pay on one page, each
 * part shown according to permissions. The schedule and the pay are fetched separately at creation
 * and on each return to the page, and each has its own load state. The request counts arrive with
 * the page parameters and are fetched again on return. Replies go into signals, from which the
 * days, hours, open shifts and counts are computed, so a failed call leaves the former figures
 * standing.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { add, chevronForward } from 'ionicons/icons';
import { hasPermission } from '@app/common/app-state';
import { getWeekStart } from '@app/common/dates/calendar';
import { text } from '@app/common/text';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { ListState } from '@app/components/controls/list-state/list-state';
import { PageHeader } from '@app/components/controls/page-bars';
import { ScheduleDayRows } from '@app/components/schedule/schedule-day';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import { PayWeekSummary } from '@app/components/time/pay-week-summary';
import { REQUEST_TITLES, requestCounts, type RequestCounts } from '@app/domain/schedule/ess-home';
import { ownHours, scheduleDays } from '@app/domain/schedule/my-week';
import { groupBidPostShiftsByDay } from '@app/domain/schedule/open-shift-days';
import type { EssScheduleData } from '@app/domain/schedule/schedule';
import { isBreakRow, overviewDisplay } from '@app/domain/schedule/shift-lines';
import type { HoursAndPayData } from '@app/domain/time/hours-and-pay';
import { MonthDayPipe, MonthDayWithoutYearPipe, WeekOnlyPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { Load, Portal } from '@app/providers/portal/portal';
import { RequestPages } from '@app/providers/requests/request-pages';
import { SchedulePages } from '@app/providers/schedule/schedule-pages';
import { payWeekCredential } from '@app/providers/time/pay-week';
import { TaService } from '@app/providers/time/ta.service';
import { storeTime } from '@app/providers/ui/current-time';
import { keepEachLastDrawn } from '@app/providers/ui/drawing-failures';

/**
 * The schedule request sends one less than this number, so 4 goes out as 3.
 */
const WEEKS = 4;

/** Where an associate's self-service begins: this week's shifts, open shifts, requests, hours and pay. */
@Component({
  selector: 'app-ess-home',
  imports: [
    CommonFooter,
    CommonHeader,
    IonContent,
    PageHeader,
    IonIcon,
    IonToolbar,
    ListState,
    MonthDayPipe,
    MonthDayWithoutYearPipe,
    PayWeekSummary,
    ScheduleDayRows,
    TranslatePipe,
    WeekOnlyPipe,
  ],
  templateUrl: './ess-home.page.html',
})
export class EssHomePage {
  private readonly portal = inject(Portal);
  private readonly taService = inject(TaService);
  protected readonly pages = inject(Pages);
  protected readonly requestPages = inject(RequestPages);
  protected readonly schedulePages = inject(SchedulePages);

  protected readonly showSchedule = hasPermission('MODULE_LS');
  /**
   * Open shifts and requests both hang on the schedule module: without 'MODULE_LS' they stay
   * hidden even if their own permission is granted. Hours and pay depend on their own permission
   * alone.
   */
  protected readonly showAvailableShift =
    this.showSchedule && hasPermission('DDS_REQUESTS_BID_AVAIL_SHIFT');
  protected readonly showMyRequest =
    this.showSchedule && hasPermission('DDS_REQUESTS_VIEW_REQ_LIST');
  protected readonly showHoursPay = hasPermission('DDS_SCH_REPORT_MYINFORMATION_BENEFIT_HOURSPAY');

  /**
   * Filled from the parameters, so the counts can be drawn at once, before a request is made.
   */
  private readonly essData = signal(currentPage('employee-self-service').parameters.mobileESSData);
  private readonly essLoad = new Load();
  /** The schedule, and the first day of the week that was requested. */
  private readonly weeks = signal<{ schedule: EssScheduleData; start: Date } | undefined>(
    undefined,
  );

  protected readonly display = overviewDisplay(this.schedulePages.display());
  protected readonly now = storeTime();
  protected readonly scheduleLoad = new ListLoad();
  protected readonly payLoad = new ListLoad();
  protected readonly payData = signal<HoursAndPayData>({});
  /**
   * Gives an empty list until the first schedule has arrived. The flags leave the associate's own
   * shifts as the one list asked for, since open shifts are grouped separately in `openDays`.
   * Break rows are filtered out of copies of the days: a day with two shifts and one break row
   * keeps the two shifts.
   */
  protected readonly days = computed(() => {
    const weeks = this.weeks();
    const own = { showScheduleList: true, showBulletinList: false, showSharedList: false };
    return (weeks ? scheduleDays(weeks.schedule, weeks.start, own) : []).map((day) => ({
      ...day,
      shifts: day.shifts.filter((shift) => !isBreakRow(shift)),
    }));
  });
  protected readonly hours = computed(() => ownHours(this.weeks()?.schedule ?? {}));
  protected readonly openDays = computed(() => groupBidPostShiftsByDay(this.weeks()?.schedule));
  protected readonly counts = computed(() => requestCounts(this.essData(), this.display.level));

  constructor() {
    addIcons({ add, chevronForward });
    this.load();
    // The counts are renewed here and not at creation, because the parameters have just brought
    // them. After a visit to another page they may be out of date.
    onReturn(() => {
      this.load();
      if (this.showMyRequest) void this.loadCounts();
    });
    // Each entry ties the signals of one part to the load that fills them, so the parts stay
    // separate. The request counts have no list state and so name no load.
    keepEachLastDrawn(
      { shown: () => [this.weeks], load: this.scheduleLoad },
      { shown: () => [this.payData], load: this.payLoad },
      { shown: () => [this.essData] },
    );
  }

  /**
   * A count without a tab gets the general review title.
   */
  protected requestsTitle({ tab }: RequestCounts): string {
    return text(tab ? REQUEST_TITLES[tab] : 'schedule.schedule.ReviewRequests');
  }

  /**
   * A part that is not permitted sends no request. Neither call is awaited, so both run side by
   * side and a slow or failed one does not hold back the other.
   */
  private load(): void {
    if (this.showSchedule) void this.loadSchedule();
    if (this.showHoursPay) void this.loadHoursAndPay();
  }

  /**
   * The week's start is taken before the wait and stored together with the reply. If it were read
   * after the reply, a new week beginning in between would put the shifts under the wrong dates.
   * Open shifts are asked for in `paramBool2` when the associate may see them.
   */
  protected async loadSchedule(): Promise<void> {
    const start = getWeekStart();
    const slots = {
      paramBool1: true,
      paramBool2: this.showAvailableShift,
      paramBool3: false,
      paramInt2: WEEKS - 1,
    };
    const { ok, reply } = await this.scheduleLoad.call(() => this.schedulePages.findWeeks(slots));
    if (ok) this.weeks.set({ schedule: reply, start });
  }

  protected async loadHoursAndPay(): Promise<void> {
    const { ok, reply } = await this.payLoad.call(() =>
      this.taService.findTAHoursAndPay(payWeekCredential(getWeekStart())),
    );
    if (ok) this.payData.set(reply);
  }

  /**
   * Runs without an overlay, so the page stays usable with the former counts until the new ones
   * arrive.
   */
  private async loadCounts(): Promise<void> {
    const options = { overlay: false, load: this.essLoad };
    const { ok, reply } = await this.portal.call(() => this.schedulePages.findEssHome(), options);
    if (ok) this.essData.set(reply);
  }
}
