import { Injectable } from '@angular/core';
import { isList } from '@app/domain/portal/reply-check';
import { isRepeatable, type RequestListData } from '@app/domain/requests/request-list';
import { PortalService, RECEIPT } from '@app/providers/portal/portal-service';
import { MAY_ASK } from '@app/providers/schedule/confirmed-send';

const SUMMARY = {
  lists: [
    'mSpecificPageDataList',
    'bidShiftRequestArray',
    'ptoRequestArray',
    'timeoffRequestArray',
    'availabilityRequestArray',
  ],
} as const;

const PAGED_LIST = {
  isValid: (data: RequestListData) =>
    (data.mpagingDataList ?? []).every(isList) && isRepeatable(data),
};

/** The client of the requests that a supervisor makes and decides on. */
@Injectable({ providedIn: 'root' })
export class ManagementService {
  private readonly service = new PortalService('/mobileSchedulingServer', { server: 'scheduling' });
  private readonly security = new PortalService('/mobileSecurityServer');

  // A request for an associate
  readonly initializeSupReqeust = this.service.post('initializeSupReqeust');
  readonly enterTimeOffRequestForSup = this.service.post('enterTimeOffRequestForSup');
  readonly enterAvailabilityRequestForSup = this.service.post('enterAvailabilityRequestForSup');
  readonly enterVacationRequestForSup = this.service.post('enterVacationRequestForSup');
  readonly enterAdditionalWorkRequestForSup = this.service.post('enterAdditionalWorkRequestForSup');
  readonly enterPersonalDayRequestForSup = this.service.post('enterPersonalDayRequestForSup');
  readonly enterBenefitRequestForSup = this.service.post('enterBenefitRequestForSup');
  readonly enterGigRequestForSup = this.service.post('enterGigRequestForSup');
  readonly enterCreateRequestForSupWithRequestType = this.service.post(
    'enterCreateRequestForSupWithRequestType',
  );
  readonly refreshAfterPersonalChanged = this.service.post('refreshAfterPersonalChanged');
  readonly getDeptListByStore = this.service.post('getDeptListByStore');
  readonly getSubDeptOrPersonListByDept = this.service.post('getSubDeptOrPersonListByDept');
  readonly getPersonListBySubDept = this.service.post('getPersonListBySubDept');
  readonly getLaborTaskListByOrg = this.service.post('getLaborTaskListByOrg');

  // Lists and decisions
  readonly enterSubRequestList = this.service.post('enterSubRequestList', SUMMARY);
  readonly enterSubRequestListFromDashboard = this.service.post(
    'enterSubRequestListFromDashboard',
    SUMMARY,
  );
  readonly querySubRequestList = this.service.post('querySubRequestList', PAGED_LIST);
  readonly subRequestListSortBy = this.service.post('subRequestListSortBy', PAGED_LIST);
  readonly viewRequest = this.service.post('viewRequest');
  readonly viewBbRequestForSup = this.service.post('viewBbRequestForSup');
  readonly approveOrAcknowledged = this.service.post('approveOrAcknowledged', MAY_ASK);
  readonly denyRequest = this.service.post('denyRequest', RECEIPT);
  readonly cancelApprovedReqeust = this.service.post('cancelApprovedReqeust', RECEIPT);
  readonly postSurrenderShift = this.service.post('postSurrenderShift', RECEIPT);
  readonly approveBidRequest = this.service.post('approveBidRequest', RECEIPT);
  readonly denyBidRequest = this.service.post('denyBidRequest', RECEIPT);

  // The time-off calendar
  readonly enterTorRequestList = this.service.post('enterTorRequestList');
  readonly refreshManageTORCalendar = this.service.post('refreshManageTORCalendar');
  readonly findTorDetailListForPendingOrApproved = this.service.post(
    'findTorDetailListForPendingOrApproved',
  );
  readonly findDailyDetailListForPendingOrApproved = this.service.post(
    'findDailyDetailListForPendingOrApproved',
  );

  // Departments of a store
  readonly findDeptAndSubDeptByOrg = this.service.post('findDeptAndSubDeptByOrg');
  readonly findDeptAndSubDeptByOrgs = this.service.post('findDeptAndSubDeptByOrgs');
  readonly findSubDeptsByDeptIds = this.service.post('findSubDeptsByDeptIds');
  readonly findChildOrgsByParentOrg = this.service.post('findChildOrgsByParentOrg');

  // The organizations that a list covers
  readonly initOrgSelector = this.security.post('initOrgSelector', { lists: ['orgLevelList'] });
  readonly changeOrgLevelForOrg = this.security.post('changeOrgLevelForOrg', {
    lists: ['orgList'],
  });
}
