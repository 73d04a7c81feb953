import type { RequestSummary } from '@app/domain/management/manage-requests';
import type { RequestListData } from '@app/domain/requests/request-list';
import type { BidDetail, EssScheduleData } from './schedule';
import type { Credential } from '@app/domain/session/credential';
import type { Call } from '@app/domain/portal/services';

/** Schedules, availability, bids, requests and time off, of associates and for supervisors. */
export interface SchedulingOperations {
  findScheduleDataMultipleWeeks: Call<Credential, EssScheduleData>;
  /** `paramLong1` the open shift. */
  enterShowBidPostDetail: Call<Credential, BidDetail>;

  enterMobileRequestListFromDashboard: Call<Credential, RequestListData>;
  enterSubRequestList: Call<Credential, RequestSummary>;
  enterSubRequestListFromDashboard: Call<Credential, RequestSummary>;
}
