/*
 * Ties the name of each schedule page to the data it takes, the answer it gives and the module
 * that holds it. The contracts exist for the type checker alone, while `scheduleRoutes` is the
 * table used at run time. The names in both must agree, so a new page needs an entry in each. The
 * domain types come in as type imports, which load no code.
 */
import type { ScheduleRequestData } from '@app/domain/requests/request-form';
import type { BidDetail } from '@app/domain/schedule/bid';
import type { AvailabilitySegment } from '@app/domain/schedule/day-time-range';
import type { EssHomeData } from '@app/domain/schedule/ess-home';
import type { ScheduleFilterConditions } from '@app/domain/schedule/my-week';
import type { EssScheduleData, ShareRequestData } from '@app/domain/schedule/schedule';
import type { TeamScheduleData } from '@app/domain/schedule/team';
import type { HoursAndPayData, HoursAndPayShift, PaidDay } from '@app/domain/time/hours-and-pay';
import { pageRoutes } from '@app/providers/navigation/page-routes';
import type { Contract } from '@app/providers/navigation/page-contracts';

/** A request with its dates as control texts. */
interface RequestInDates {
  requestData: ScheduleRequestData;
  startDate: string;
  /**
   * Null stands for a request without an end; `RequestDates` accepts the same null.
   */
  endDate: string | null;
}

/** Without `dayTimeItemIndex`, the editor adds a range. */
type RangeEditor = Contract<
  RequestInDates & { segment: AvailabilitySegment; dayTimeItemIndex?: number },
  ScheduleRequestData
>;

/**
 * Adds to the existing interface by declaration merging, so the contracts stay beside their
 * routes. The first type of a contract is what the page receives, the second what it answers:
 * 'request-calendar-access' takes `scheduleData` and answers `true`.
 */
declare module '@app/providers/navigation/page-contracts' {
  interface PageContracts {
    'employee-self-service': Contract<{ mobileESSData: EssHomeData }>;
    schedule: Contract<{
      scheduleData: EssScheduleData;
      filterConditions: ScheduleFilterConditions;
    }>;
    'schedule-filter': Contract<
      { filterConditions: ScheduleFilterConditions },
      ScheduleFilterConditions
    >;
    'request-calendar-access': Contract<{ scheduleData: ShareRequestData }, true>;
    'schedule-bid-request': Contract<{ mbScheduleDetail: BidDetail }>;
    'team-schedule': Contract<{ requestListData: TeamScheduleData; shiftSeg?: 'byEmployee' }>;
    'hours-and-pay': Contract;
    'hours-and-pay-detail': Contract<{
      shift: HoursAndPayShift;
      day: PaidDay;
      payData: HoursAndPayData;
    }>;
    'day-modifier': Contract<RequestInDates & { newTitle: string }, ScheduleRequestData>;
    'time-range': RangeEditor;
    'time-ranges': RangeEditor;
  }
}

/**
 * Each entry is a function, so a page's module is fetched when the function is called and not with
 * this table. 'time-range' and 'time-ranges' load the same module and share the contract
 * `RangeEditor`, so a change to that page touches both names.
 */
export const scheduleRoutes = pageRoutes({
  'employee-self-service': () => import('./ess-home/ess-home.page'),
  schedule: () => import('./my-schedule/my-schedule.page'),
  'schedule-filter': () => import('./schedule-filter/schedule-filter.page'),
  'request-calendar-access': () => import('./request-calendar-access/request-calendar-access.page'),
  'schedule-bid-request': () => import('./schedule-bid-request/schedule-bid-request.page'),
  'team-schedule': () => import('./team-schedule/team-schedule.page'),
  'hours-and-pay': () => import('./hours-and-pay/hours-and-pay.page'),
  'hours-and-pay-detail': () => import('./hours-and-pay-detail/hours-and-pay-detail.page'),
  'day-modifier': () => import('./day-modifier/day-modifier.page'),
  'time-range': () => import('./time-range/time-range.page'),
  'time-ranges': () => import('./time-range/time-range.page'),
});
