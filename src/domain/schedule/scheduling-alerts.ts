import type { PortalReply } from '@app/domain/portal/portal-reply';

/** The `dashboardTypeId` of an alert about the open shifts of a week. */
export const VIRTUAL_WEEK_ALERT = 4;

export interface SchedulingAlertQuery {
  focusId: number | string;
  locale: string;
}

export interface SchedulingAlerts extends PortalReply {
  items?: { dashboardName?: string; dashboardList?: SchedulingAlert[] | null }[] | null;
}

export interface SchedulingAlert {
  text?: string;
  dashboardTypeId?: number | string;
  weekDateStr?: string;
}
