import type { ManageRequestsSlice } from '@app/domain/management/manage-requests';
import type { RequestListData } from '@app/domain/requests/request-list';
import type { MergedShift } from '@app/domain/schedule/merged-shifts';
import type { AvailableShiftDay } from '@app/domain/schedule/open-shift-days';
import { emptySensorsSlice, SensorsSlice } from '@app/domain/sensors/sensor-status';
import { emptyTaExceptionsSlice, TaExceptionsSlice } from '@app/domain/time/exceptions';
import { type ActualHoursSlice, NO_HOURS } from '@app/domain/time/hours-and-pay';
import type { DashboardData } from './dashboard';
import type { WorkedDay } from './time-punch';
import type { HomeContext } from './widgets';

export interface ScheduleSlice {
  ready: boolean;
  /** The shifts of each day from this week on, and the days' dates. */
  mergedScheduleData: MergedShift[][];
  scheduleDays: Date[];
  /** How a shift's store is labeled: 1 by its name, 2 and 3 by store and department. */
  scheduleOrgType: number;
  availableShiftDays: AvailableShiftDay[];
  needServerCodeVersion?: number;
}

export interface RequestsSlice {
  ready: boolean;
  requestListData: RequestListData | null;
  submittedCount: number;
  receivedCount: number;
}

/** `hasFailed` tells an empty slice whose load has failed from one that has nothing to show. */
type Loaded<Slice> = Slice & { hasFailed?: boolean; /** The portal's text. */ reason?: string };

/**
 * Data that the home page loads for several cards at once. A slice is ready once it holds a reply, or the empty data
 * that replaces a failed one.
 */
export interface DashboardSlices {
  schedule: Loaded<ScheduleSlice>;
  requests: Loaded<RequestsSlice>;
  sensors: Loaded<SensorsSlice>;
  manageRequests: Loaded<ManageRequestsSlice>;
  taExceptions: Loaded<TaExceptionsSlice>;
  /** The days are missing where the portal has told no hours. */
  actualHours: Loaded<ActualHoursSlice & { days?: WorkedDay[] }>;
}

export type SliceName = keyof DashboardSlices;

export interface SollantWidgetDashboardState extends Partial<DashboardSlices> {
  dashboardData: DashboardData | null;
  homeContext: HomeContext;
  /** Both data sets of the dashboard are merged, or have failed. */
  sowDataReady: boolean;
}

export function emptyScheduleSlice(scheduleOrgType = 1): ScheduleSlice {
  return {
    ready: true,
    mergedScheduleData: [],
    scheduleDays: [],
    scheduleOrgType,
    availableShiftDays: [],
  };
}

export function emptyRequestsSlice(): RequestsSlice {
  return {
    ready: true,
    requestListData: { mSpecificPageDataList: [] },
    submittedCount: 0,
    receivedCount: 0,
  };
}

/** The slices until their first replies arrive. */
export function loadingSlices(scheduleOrgType?: number): DashboardSlices {
  return {
    schedule: { ...emptyScheduleSlice(scheduleOrgType), ready: false },
    requests: { ...emptyRequestsSlice(), requestListData: null, ready: false },
    sensors: { ...emptySensorsSlice(), sensorListData: null, ready: false },
    manageRequests: {
      ready: false,
      enterRequestListData: null,
      requestListData: null,
      categories: [],
      showByCalendar: false,
    },
    taExceptions: emptyTaExceptionsSlice(false),
    actualHours: { ...NO_HOURS, ready: false },
  };
}
