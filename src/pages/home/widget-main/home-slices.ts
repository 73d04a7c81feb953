/*
 * Fetches the data behind the home's cards in slices and publishes each under its name to the
 * shared dashboard context. The table `sources` says which cards show a slice, whether it is on
 * offer, how it is loaded and what stands in for it; the names and the running loads are derived
 * from that table. Every load goes through `fill`, which deals with failures and overtaken
 * requests for each slice separately, so one that fails does not hold up the others.
 * `manageRequests` reads the dashboard data from the context, which therefore has to be there
 * first.
 */
import { inject, Injectable } from '@angular/core';
import { appState, hasPermission } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { getWeekStart, isToday, subtractDayToDate } from '@app/common/dates/calendar';
import { formatDateTime } from '@app/common/dates/display';
import {
  DashboardSlices,
  emptyRequestsSlice,
  emptyScheduleSlice,
  ScheduleSlice,
  SliceName,
} from '@app/domain/home/dashboard-state';
import { serverLevel } from '@app/common/server-level';
import { workedDays } from '@app/domain/home/time-punch';
import { SOLLANT_WIDGET_CODES, SollantWidgetConfig, WidgetCode } from '@app/domain/home/widgets';
import { buildManageRequestCategories } from '@app/domain/management/manage-requests';
import { countSubmittedReceived } from '@app/domain/requests/request-list';
import { mergeAllWeeks } from '@app/domain/schedule/merged-shifts';
import { groupBidPostShiftsByDay, weeksFromNow } from '@app/domain/schedule/open-shift-days';
import { maySeeSensors } from '@app/domain/sensors/sensor-access';
import { buildSensorsSlice, emptySensorsSlice } from '@app/domain/sensors/sensor-status';
import { emptyTaExceptionsSlice, MIN_LEVEL_FOR_EXCEPTIONS } from '@app/domain/time/exceptions';
import { buildActualHoursSlice, NO_HOURS } from '@app/domain/time/hours-and-pay';
import { LoadErrors } from '@app/providers/home/load-errors';
import { onEvent } from '@app/providers/navigation/events.service';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { Load, Portal } from '@app/providers/portal/portal';
import { ManagementPages } from '@app/providers/management/management-pages';
import { RequestsService } from '@app/providers/requests/requests.service';
import { SchedulingService } from '@app/providers/schedule/scheduling.service';
import { SensorService } from '@app/providers/sensors/sensor.service';
import { payWeekCredential } from '@app/providers/time/pay-week';
import { TaService } from '@app/providers/time/ta.service';
import { SollantWidgetDashboardContext } from '@app/widgets/shared/dashboard-context';
import { PendingExceptions } from './pending-exceptions';

/**
 * What `fill` needs to know of a slice, so that it can treat them all alike.
 */
interface Source<Slice> {
  /** The cards that show the slice. */
  cards: readonly WidgetCode[];
  /** False where the user has no such data: the slice is then empty, without a request. */
  isOffered?: () => boolean;
  /** `tell` reports an error in spite of which there is something to show. */
  load: (tell: (error: unknown) => void) => Promise<Slice>;
  /** What the cards show if the slice cannot be loaded. */
  empty: () => Slice;
}

const { NEXT_SHIFTS, AVAILABLE_SHIFTS, REQUESTS, SENSORS, MANAGE_REQUESTS } = SOLLANT_WIDGET_CODES;
const { TA_EXCEPTIONS, ACTUAL_HOURS, TIME_OFF, TIME_PUNCH } = SOLLANT_WIDGET_CODES;
/**
 * Without this permission, `actualHours` is empty and no request is sent for it.
 */
const OWN_HOURS = 'DDS_SCH_REPORT_MYINFORMATION_BENEFIT_HOURSPAY';
const APPROVE_REQUESTS = 'DDS_REQUESTS_APP_REQ';
/**
 * The request is sent with 3, while `scheduleDays` is built with 3 + 1 = 4.
 */
const COMING_WEEKS = 3;

/** Loads the data that several cards share, in slices. A newer load of a slice replaces the older one. */
@Injectable()
export class HomeSlices {
  private readonly appData = inject(AppDataService);
  private readonly context = inject(SollantWidgetDashboardContext);
  private readonly errors = inject(LoadErrors);
  private readonly exceptions = inject(PendingExceptions);
  private readonly managementPages = inject(ManagementPages);
  private readonly portal = inject(Portal);
  private readonly requests = inject(RequestsService);
  private readonly scheduling = inject(SchedulingService);
  private readonly sensorService = inject(SensorService);
  private readonly taService = inject(TaService);

  /**
   * The type demands an entry for each slice name, whose functions return that very slice. A new
   * name without an entry does not compile.
   */
  private readonly sources: { [Name in SliceName]: Source<DashboardSlices[Name]> } = {
    schedule: {
      cards: [NEXT_SHIFTS, AVAILABLE_SHIFTS],
      load: () => this.loadSchedule(),
      empty: () => emptyScheduleSlice(this.orgType()),
    },
    requests: {
      cards: [REQUESTS, TIME_OFF],
      load: async () => {
        const requestListData =
          await this.requests.enterMobileRequestListFromDashboard(requestCredential());
        const counts = countSubmittedReceived(requestListData.mSpecificPageDataList);
        return { ready: true, requestListData, ...counts };
      },
      empty: emptyRequestsSlice,
    },
    sensors: {
      cards: [SENSORS],
      isOffered: () => maySeeSensors(appState.userInfo),
      load: async () => {
        return buildSensorsSlice(
          await this.sensorService.getSensorList({ credential: requestCredential() }),
          serverLevel(),
        );
      },
      empty: emptySensorsSlice,
    },
    manageRequests: {
      cards: [MANAGE_REQUESTS],
      load: async () => {
        // Read when the request runs and not before: the days it needs arrive with the data sets,
        // after which the home loads this slice.
        const { dashboardData } = this.context.snapshot() ?? {};
        const enterRequestListData = await this.managementPages.findWaiting(dashboardData);
        const byCalendar = hasPermission(APPROVE_REQUESTS);
        const categories = buildManageRequestCategories(enterRequestListData, byCalendar);
        return { ...categories, enterRequestListData };
      },
      empty: () => buildManageRequestCategories({}, false),
    },
    taExceptions: {
      cards: [TA_EXCEPTIONS],
      isOffered: () =>
        this.appData.getBoolean('SHOW_TA_EXCEPTIONS') && serverLevel() >= MIN_LEVEL_FOR_EXCEPTIONS,
      load: (tell) => this.exceptions.find(tell),
      empty: () => emptyTaExceptionsSlice(true),
    },
    actualHours: {
      cards: [ACTUAL_HOURS, TIME_PUNCH],
      isOffered: () => this.appData.moduleEnabled('ta') && hasPermission(OWN_HOURS),
      load: () => this.loadHours(),
      // Marked as ready, or the cards would go on waiting for hours that nobody requests.
      empty: () => ({ ...NO_HOURS, ready: true }),
    },
  };
  /**
   * Has to stay below `sources`, and `loads` below this, since each is built from the one before.
   */
  private readonly names = Object.keys(this.sources) as SliceName[];
  /**
   * One for each slice, so that a new request replaces only the older one for the same slice.
   */
  private readonly loads = new Map(this.names.map((name) => [name, new Load()]));

  constructor() {
    onEvent('retryHomeSlice', (name) => {
      // Comes first so that the cards wait again at once. It also means that a second failure puts
      // the empty slice and its new reason in place, as `fill` spares only a slice that is ready.
      this.context.invalidate(name);
      void this.load(name);
    });
  }

  /**
   * A slice is named once even if several of its cards are there: TIME_PUNCH and ACTUAL_HOURS
   * together give just `actualHours`. Codes that no slice lists are ignored.
   */
  shownBy(codes: readonly SollantWidgetConfig['widgetCode'][]): SliceName[] {
    return this.names.filter((name) =>
      this.sources[name].cards.some((card) => codes.includes(card)),
    );
  }

  /** Drops running loads; the cards wait for the next one. */
  startOver(): void {
    // Without this, a reply meant for the former role could still be published as ready.
    for (const load of this.loads.values()) load.cancel();
    this.context.invalidate(...this.names);
  }

  async load(...names: SliceName[]): Promise<void> {
    await Promise.all(names.map((name) => this.fill(name)));
  }

  private async fill<Name extends SliceName>(name: Name): Promise<void> {
    // The annotation ties `load` and `empty` to the slice of this name; without it they could
    // return any of the slices.
    const { isOffered, load, empty }: Source<DashboardSlices[Name]> = this.sources[name];
    // Takes both the errors that `load` tells on the way and the one that ends the request.
    const errors: unknown[] = [];
    // A slice without `isOffered` is on offer. One that is not takes the same path with its empty
    // value, and so also replaces an older request that is still running.
    const request = async () =>
      (isOffered?.() ?? true) ? load((error) => errors.push(error)) : empty();
    const { ok, reply, error } = await this.portal.call(request, {
      overlay: false,
      silent: true,
      load: this.loads.get(name),
    });
    // Neither a reply nor an error means that the request was overtaken or cancelled. Then nothing
    // is shown or published, not even the errors told on the way.
    if (error) errors.push(error);
    else if (!ok) return;
    errors.forEach((each) => this.errors.showOnce(each));
    if (ok) this.context.publish({ [name]: reply });
    // After a failure, the data of an earlier load stay.
    else if (!this.context.snapshot()?.[name]?.ready) {
      // A refusal in words, such as 'Closed today', arrives as a string and becomes the reason.
      // Any other error, such as { status: 0 }, gives the cards no text to show.
      const reason = typeof error === 'string' ? error : '';
      this.context.publish({ [name]: { ...empty(), hasFailed: true, reason } });
    }
  }

  /**
   * One reply serves both cards: its weeks are merged into shifts, and its open shifts are grouped
   * by day. The list of days does not depend on the reply.
   */
  private async loadSchedule(): Promise<ScheduleSlice> {
    const credential = requestCredential({
      paramBool1: true,
      paramBool2: true,
      paramBool3: false,
      paramInt1: 0,
      paramInt2: COMING_WEEKS,
      paramString2: formatDateTime(getWeekStart()),
    });
    const schedule = await this.scheduling.findScheduleDataMultipleWeeks(credential);
    return {
      ready: true,
      mergedScheduleData: mergeAllWeeks(schedule),
      scheduleDays: weeksFromNow(COMING_WEEKS + 1).flat(),
      scheduleOrgType: this.orgType(),
      availableShiftDays: groupBidPostShiftsByDay(schedule),
      needServerCodeVersion: serverLevel(),
    };
  }

  /** On the first day of a week, also loads the week before, in which a night shift may have begun. */
  private async loadHours(): Promise<DashboardSlices['actualHours']> {
    const start = getWeekStart();
    // If the week starts on the 20th, then on the 20th this gives the 20th and the 13th, and on
    // the 21st only the 20th.
    const starts = isToday(start, new Date()) ? [start, subtractDayToDate(start, 7)] : [start];
    // The replies keep the order of `starts`, so the first is that of the current week. If either
    // request fails, the whole slice fails.
    const [hours, ...before] = await Promise.all(
      starts.map((day) => this.taService.findTAHoursAndPay(payWeekCredential(day))),
    );
    // A reply without weeks leaves undefined in its place, so the order is kept.
    const weeks = [hours, ...before].map(({ weeklyList }) => weeklyList?.[0]);
    // The totals come from the current week alone; the week before adds only to `days`.
    return { ...buildActualHoursSlice(hours, appState.SHOW_DOLLARS), days: workedDays(weeks) };
  }

  /**
   * Read for the loaded and for the empty schedule alike, so that a failure does not change how
   * the cards are laid out.
   */
  private orgType(): number {
    return this.appData.getNumber('SCHEDULE_ORG_DISPLAY_TYPE', 1);
  }
}
