import type { PortalReply } from '@app/domain/portal/portal-reply';

export interface SchedulingAlertQuery {
  focusId: number | string;
  locale: string;
}

export interface SchedulingAlerts extends PortalReply {
  items?: { dashboardName?: string; dashboardList?: SchedulingAlert[] | null }[] | null;
}

export interface SchedulingAlert {
  text?: string;
  /** 4 stands for open shifts. */
  dashboardTypeId?: number | string;
  weekDateStr?: string;
}
