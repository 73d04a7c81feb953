/*
 * Types the portal's operations by name, each with the record it is sent and the reply it gives.
 * Many calls continue from an earlier reply: the setup of a new request goes into the calls that
 * open its form, and the detail of a viewed request goes into the decision on it. Nothing here
 * runs.
 */
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Call } from '@app/domain/portal/services';
import type { ScheduleRequestData, SupRequestSetup } from '@app/domain/requests/request-form';
import type { RequestListData } from '@app/domain/requests/request-list';
import type { CheckedReply } from '@app/domain/schedule/checked-reply';
import type { PageRecord } from '@app/domain/schedule/page-record';
import type { Credential } from '@app/domain/session/credential';
import type { BidRequestDetail } from './bid-request';
import type { RequestSummary } from './manage-requests';
import type { OrgFilter } from './org-filter';
import type { RequestDetail } from './request-detail';
import type { TimeOffWeek } from './time-off';

/** The operations of the requests that a supervisor makes and decides on. Misspelt names are the portal's. */
export interface ManagementOperations {
  // A request for an associate
  initializeSupReqeust: Call<Credential, SupRequestSetup>;
  /**
   * The calls that open a form all take the setup that initializeSupReqeust returns and answer
   * with the form's data.
   */
  enterTimeOffRequestForSup: Call<SupRequestSetup, ScheduleRequestData>;
  enterAvailabilityRequestForSup: Call<SupRequestSetup, ScheduleRequestData>;
  enterVacationRequestForSup: Call<SupRequestSetup, ScheduleRequestData>;
  enterAdditionalWorkRequestForSup: Call<SupRequestSetup, ScheduleRequestData>;
  enterPersonalDayRequestForSup: Call<SupRequestSetup, ScheduleRequestData>;
  enterBenefitRequestForSup: Call<SupRequestSetup, ScheduleRequestData>;
  enterGigRequestForSup: Call<SupRequestSetup, ScheduleRequestData>;
  enterCreateRequestForSupWithRequestType: Call<SupRequestSetup, ScheduleRequestData>;
  /**
   * Works on the open form's data, unlike the lookups below, which take the setup and return it.
   */
  refreshAfterPersonalChanged: Call<ScheduleRequestData, ScheduleRequestData>;
  getDeptListByStore: Call<SupRequestSetup, SupRequestSetup>;
  getSubDeptOrPersonListByDept: Call<SupRequestSetup, SupRequestSetup>;
  getPersonListBySubDept: Call<SupRequestSetup, SupRequestSetup>;
  getLaborTaskListByOrg: Call<SupRequestSetup, SupRequestSetup>;

  // Lists and decisions
  enterSubRequestList: Call<Credential, RequestSummary>;
  enterSubRequestListFromDashboard: Call<Credential, RequestSummary>;
  /**
   * Query and reply share one type, so a reply can serve as the basis of the next query.
   */
  querySubRequestList: Call<RequestListData, RequestListData>;
  subRequestListSortBy: Call<RequestListData, RequestListData>;
  viewRequest: Call<Credential, RequestDetail>;
  viewBbRequestForSup: Call<Credential, BidRequestDetail>;
  /**
   * This decision alone answers with a CheckedReply; the others give a plain PortalReply.
   */
  approveOrAcknowledged: Call<RequestDetail, CheckedReply>;
  denyRequest: Call<RequestDetail, PortalReply>;
  cancelApprovedReqeust: Call<RequestDetail, PortalReply>;
  postSurrenderShift: Call<RequestDetail, PortalReply>;
  /**
   * The chosen bidder travels inside the record, as selectedBidSubmitId, since the call has no
   * other parameter for it.
   */
  approveBidRequest: Call<BidRequestDetail, PortalReply>;
  denyBidRequest: Call<BidRequestDetail, PortalReply>;

  // The time-off calendar
  enterTorRequestList: Call<Credential, TimeOffWeek>;
  refreshManageTORCalendar: Call<TimeOffWeek, TimeOffWeek>;
  findTorDetailListForPendingOrApproved: Call<TimeOffWeek, TimeOffWeek>;
  findDailyDetailListForPendingOrApproved: Call<TimeOffWeek, TimeOffWeek>;

  // Departments of a store
  findDeptAndSubDeptByOrg: Call<OrgFilter, OrgFilter>;
  /**
   * The filter type has fields for one store and for several, all optional, so the compiler does
   * not tell which of them a call needs.
   */
  findDeptAndSubDeptByOrgs: Call<OrgFilter, OrgFilter>;
  findSubDeptsByDeptIds: Call<OrgFilter, OrgFilter>;
  /**
   * Unlike its neighbours, this takes a credential and returns a PageRecord, whose type does not
   * promise the fields of OrgFilter.
   */
  findChildOrgsByParentOrg: Call<Credential, PageRecord>;
}
