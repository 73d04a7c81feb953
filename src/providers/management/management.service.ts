import { Injectable } from '@angular/core';
import { PortalService } from '@app/providers/portal/portal-service';

const SUMMARY = {
  lists: [
    'mSpecificPageDataList',
    'bidShiftRequestArray',
    'ptoRequestArray',
    'timeoffRequestArray',
    'availabilityRequestArray',
  ],
} as const;

/** The client of the requests that supervisors decide. */
@Injectable({ providedIn: 'root' })
export class ManagementService {
  private readonly service = new PortalService('/mobileSchedulingServer', { server: 'scheduling' });

  /** What waits for a supervisor. */
  readonly enterSubRequestList = this.service.post('enterSubRequestList', SUMMARY);
  /** The same for the days and statuses that the dashboard counts. */
  readonly enterSubRequestListFromDashboard = this.service.post(
    'enterSubRequestListFromDashboard',
    SUMMARY,
  );
}
