import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Call } from '@app/domain/portal/services';
import type { ScheduleRequestData, SupRequestSetup } from '@app/domain/requests/request-form';
import type { RequestListData } from '@app/domain/requests/request-list';
import type { CheckedReply } from '@app/domain/schedule/checked-reply';
import type { PageRecord } from '@app/domain/schedule/page-record';
import type { Credential } from '@app/domain/session/credential';
import type { RequestSummary } from './manage-requests';

/** The operations of the requests that a supervisor makes and decides on. Misspelt names are the portal's. */
export interface ManagementOperations {
  // A request for an associate
  initializeSupReqeust: Call<Credential, SupRequestSetup>;
  enterTimeOffRequestForSup: Call<SupRequestSetup, ScheduleRequestData>;
  enterAvailabilityRequestForSup: Call<SupRequestSetup, ScheduleRequestData>;
  enterVacationRequestForSup: Call<SupRequestSetup, ScheduleRequestData>;
  enterAdditionalWorkRequestForSup: Call<SupRequestSetup, ScheduleRequestData>;
  enterPersonalDayRequestForSup: Call<SupRequestSetup, ScheduleRequestData>;
  enterBenefitRequestForSup: Call<SupRequestSetup, ScheduleRequestData>;
  enterGigRequestForSup: Call<SupRequestSetup, ScheduleRequestData>;
  enterCreateRequestForSupWithRequestType: Call<SupRequestSetup, ScheduleRequestData>;
  refreshAfterPersonalChanged: Call<ScheduleRequestData, ScheduleRequestData>;
  getDeptListByStore: Call<SupRequestSetup, SupRequestSetup>;
  getSubDeptOrPersonListByDept: Call<SupRequestSetup, SupRequestSetup>;
  getPersonListBySubDept: Call<SupRequestSetup, SupRequestSetup>;
  getLaborTaskListByOrg: Call<SupRequestSetup, SupRequestSetup>;

  // Lists and decisions
  enterSubRequestList: Call<Credential, RequestSummary>;
  enterSubRequestListFromDashboard: Call<Credential, RequestSummary>;
  querySubRequestList: Call<RequestListData, RequestListData>;
  subRequestListSortBy: Call<RequestListData, RequestListData>;
  viewRequest: Call<Credential, PageRecord>;
  viewBbRequestForSup: Call<Credential, PageRecord>;
  approveOrAcknowledged: Call<PageRecord, CheckedReply>;
  denyRequest: Call<PageRecord, PortalReply>;
  cancelApprovedReqeust: Call<PageRecord, PortalReply>;
  postSurrenderShift: Call<PageRecord, PageRecord>;
  approveBidRequest: Call<PageRecord, PageRecord>;
  denyBidRequest: Call<PageRecord, PageRecord>;

  // The time-off calendar
  enterTorRequestList: Call<Credential, PageRecord>;
  refreshManageTORCalendar: Call<PageRecord, PageRecord>;
  findTorDetailListForPendingOrApproved: Call<PageRecord, PageRecord>;
  findDailyDetailListForPendingOrApproved: Call<PageRecord, PageRecord>;

  // Departments of a store
  findDeptAndSubDeptByOrg: Call<PageRecord, PageRecord>;
  findDeptAndSubDeptByOrgs: Call<PageRecord, PageRecord>;
  findSubDeptsByDeptIds: Call<PageRecord, PageRecord>;
  findChildOrgsByParentOrg: Call<Credential, PageRecord>;
}
