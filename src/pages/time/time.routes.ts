/*
 * Ties the names of the time pages to the parameters each one is opened with and to the module
 * that holds it. The contracts exist for the type checker alone, while timeRoutes is the part that
 * runs. A new page needs an entry under the same name in both.
 */
import type { CredentialSlots } from '@app/domain/session/credential';
import type { DashboardData, Sow1Data } from '@app/domain/home/dashboard';
import type { ScheduleRequestData } from '@app/domain/requests/request-form';
import type { AddPunchData } from '@app/domain/time/add-punch';
import type { AdjustmentData } from '@app/domain/time/adjustment';
import type { DailyTimesheet } from '@app/domain/time/daily-timesheet';
import type { DailyExceptionData, ShiftExceptionData } from '@app/domain/time/exception-approval';
import type { TaException } from '@app/domain/time/exceptions';
import type {
  FilterChoice,
  TaFilterData,
  TimesheetOpening,
} from '@app/domain/time/timesheet-filter';
import type { EmployeeDay, EmployeeWeek } from '@app/domain/time/weekly-timesheet';
import { pageRoutes } from '@app/providers/navigation/page-routes';
import type { Contract } from '@app/providers/navigation/page-contracts';

/** The week of an employee. `dayId` is the initially selected day of the form. */
type Addition = EmployeeWeek & { dayId?: number };
/**
 * The shift may be absent or null, so a page opened with this has to cope with a day alone.
 */
type OfShift = EmployeeDay & { shiftId?: number | null };

/**
 * Merges these entries into the PageContracts interface of that module. The path has to match the
 * module's own, and a name declared elsewhere with another type is a compile error.
 */
declare module '@app/providers/navigation/page-contracts' {
  interface PageContracts {
    ta: Contract<TimesheetOpening>;
    /** With `firstInit` it opens the weekly page. Otherwise it answers that page. */
    'ta-filter': Contract<TimesheetOpening, FilterChoice>;
    'time-attendance': Contract<{
      /**
       * Optional, unlike the two below, which is why the page falls back to an empty filter when
       * it opens a week.
       */
      filterData?: TaFilterData;
      dashboardData: DashboardData;
      /**
       * The page draws its first chart from the taChartData in here.
       */
      data: Sow1Data;
    }>;
    'daily-timesheet': Contract<EmployeeWeek & { dailyData: DailyTimesheet }>;
    'audit-trail': Contract<{ dailyData: DailyTimesheet }>;
    'add-punch': Contract<Addition & { addPunchData: AddPunchData }>;
    /**
     * The whole week travels along with the data of the form, as TimesheetAdditions passes it.
     */
    adjustment: Contract<Addition & { adjustmentData: AdjustmentData }>;
    'adjustment-edit': Contract<{
      adjustmentData: AdjustmentData;
      /** The arguments of the request that opened it. */
      slots: Partial<CredentialSlots>;
      adjustmentId: number;
      weekid?: number;
      associateStr: string;
    }>;
    'exception-approve': Contract<OfShift & { shiftExceptionData: ShiftExceptionData }>;
    'daily-exception-approve': Contract<
      OfShift & { dailyExceptionData: DailyExceptionData; exceptionList: TaException[] }
    >;
    'missing-punch': Contract<{ missingRequest: ScheduleRequestData }>;
  }
}

/**
 * Each entry is a function around import(), so the code of a page is loaded when its function is
 * called and not together with this table.
 */
export const timeRoutes = pageRoutes({
  'add-punch': () => import('./add-punch/add-punch.page'),
  adjustment: () => import('./adjustment/adjustment.page'),
  'adjustment-edit': () => import('./adjustment-edit/adjustment-edit.page'),
  'audit-trail': () => import('./audit-trail/audit-trail.page'),
  'daily-exception-approve': () => import('./daily-exception-approve/daily-exception-approve.page'),
  'daily-timesheet': () => import('./daily-timesheet/daily-timesheet.page'),
  'exception-approve': () => import('./exception-approve/exception-approve.page'),
  'missing-punch': () => import('./missing-punch/missing-punch.page'),
  ta: () => import('./ta/ta.page'),
  'ta-filter': () => import('./ta-filter/ta-filter.page'),
  'time-attendance': () => import('./time-attendance/time-attendance.page'),
});
