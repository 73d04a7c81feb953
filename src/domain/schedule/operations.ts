/*
 * Declares, purely as types, what each scheduling operation takes and what it replies with. Some
 * start from a Credential, while others take a record that an earlier operation replied with, so
 * the types also show the order of calls. Sharing is an example: the schedule record leads to a
 * ShareRequestData, which is then what gets saved.
 */
import type { OwnShiftDetail } from '@app/domain/master-schedule/shift-requests';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Call } from '@app/domain/portal/services';
import type { ScheduleRequestData } from '@app/domain/requests/request-form';
import type { Credential } from '@app/domain/session/credential';
import type { BidDetail } from './bid';
import type { EssHomeData } from './ess-home';
import type { EssScheduleData, ShareRequestData, WeekScheduleData } from './schedule';
import type { SchedulingAlertQuery, SchedulingAlerts } from './scheduling-alerts';
import type { TeamScheduleData } from './team';

/** The operations of an associate's schedule, the team, bids and availability. */
export interface SchedulingOperations {
  // Schedule views
  findScheduleDataMultipleWeeks: Call<Credential, EssScheduleData>;
  /**
   * The reply is a WeekScheduleData, whereas the merging of shifts into rows takes an
   * EssScheduleData.
   */
  findScheduleData: Call<Credential, WeekScheduleData>;
  findScheduleDataNextDays: Call<Credential, WeekScheduleData>;
  findMasterScheduleDetail: Call<Credential, OwnShiftDetail>;
  /**
   * Its reply is what requestCounts reads for the home screen.
   */
  enterMobileEssData: Call<Credential, EssHomeData>;

  // Sharing
  createScheduleShareRequestFromMobile: Call<EssScheduleData, ShareRequestData>;
  saveScheduleShareRequest: Call<ShareRequestData, PortalReply>;
  /**
   * Takes and returns the same type, so the reply can be the input of the next removal.
   */
  deleteSharedAssociate: Call<EssScheduleData, EssScheduleData>;
  deleteSharedToAssociate: Call<EssScheduleData, EssScheduleData>;

  // The team
  initTeamScheduleData: Call<Credential, TeamScheduleData>;
  getTeamScheduleOrgTypes: Call<TeamScheduleData, TeamScheduleData>;
  refreshTeamScheduleData: Call<TeamScheduleData, TeamScheduleData>;

  // Bids
  enterShowBidPostDetail: Call<Credential, BidDetail>;
  enterShowBidPostDetailFromMyRequestOnDashboard: Call<Credential, BidDetail>;
  /**
   * The reply has the general type, not a BidDetail, so a caller that needs the bid's new state
   * has to load it again.
   */
  saveBid: Call<BidDetail, PortalReply>;
  deletePendingBidRequest: Call<BidDetail, PortalReply>;

  // Ranges of availability and time off
  addTimeRangeNew: Call<ScheduleRequestData, ScheduleRequestData>;
  addPreferTimeRangeNew: Call<ScheduleRequestData, ScheduleRequestData>;
  saveTimeRangeNew: Call<ScheduleRequestData, ScheduleRequestData>;
  savePreferTimeRangeNew: Call<ScheduleRequestData, ScheduleRequestData>;
  deleteDayTimeRange: Call<ScheduleRequestData, ScheduleRequestData>;
  deletePreferDayTimeRange: Call<ScheduleRequestData, ScheduleRequestData>;

  // Alerts for supervisors
  getSchedulingAlert: Call<SchedulingAlertQuery, SchedulingAlerts>;
}
