import { Injectable } from '@angular/core';
import type { RequestSummary } from '@app/domain/management/manage-requests';
import type { RequestListData } from '@app/domain/requests/request-list';
import type { BidDetail, EssScheduleData } from '@app/domain/schedule/schedule';
import type { Credential } from '@app/domain/session/credential';
import { PortalClient } from '@app/providers/portal/portal-client';

/** The client of the scheduling server: schedules, availability, bids, requests and time off. */
@Injectable({ providedIn: 'root' })
export class SchedulingService extends PortalClient<'/mobileSchedulingServer'> {
  protected readonly path = '/mobileSchedulingServer';

  protected override serviceUrl(): string {
    return this.appData.getSchedulingWsUrl(this.path);
  }

  findScheduleDataMultipleWeeks(credential: Credential): Promise<EssScheduleData> {
    return this.post('findScheduleDataMultipleWeeks', credential);
  }

  enterShowBidPostDetail(credential: Credential): Promise<BidDetail> {
    return this.post('enterShowBidPostDetail', credential);
  }

  enterMobileRequestListFromDashboard(credential: Credential): Promise<RequestListData> {
    return this.post('enterMobileRequestListFromDashboard', credential);
  }

  /** What waits for a supervisor. */
  enterSubRequestList(credential: Credential): Promise<RequestSummary> {
    return this.post('enterSubRequestList', credential);
  }

  /** The same for the days and statuses that the dashboard counts. */
  enterSubRequestListFromDashboard(credential: Credential): Promise<RequestSummary> {
    return this.post('enterSubRequestListFromDashboard', credential);
  }
}
