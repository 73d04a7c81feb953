/*
 * Binds supervisor operations of two portal servers to callable fields, grouped by the job they
 * serve. The class keeps no request state: RequestLists, OrgLists and RequestActions pass in a
 * record or credential and carry the reply onward. The method that builds a field (read, change or
 * takeBack) and its options settle how that operation is handled, so choose both with care when
 * adding one.
 */
import { Injectable } from '@angular/core';
import { isList } from '@app/domain/portal/reply-check';
import { isRepeatable, type RequestListData } from '@app/domain/requests/request-list';
import { PortalService, RECEIPT } from '@app/providers/portal/portal-service';
import { MAY_ASK } from '@app/providers/schedule/confirmed-send';

/**
 * Shared by the two operations that enter the request list, so both name the same five reply
 * fields as lists.
 */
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
  // RequestLists flattens the pages into one list, so isList has to accept each of them: [[a, b],
  // [c]] becomes three rows. A reply without mpagingDataList counts as having no pages and passes
  // this half. isRepeatable must agree as well, because the reply serves as the record for the
  // next query.
  isValid: (data: RequestListData) =>
    (data.mpagingDataList ?? []).every(isList) && isRepeatable(data),
};

/** The client of the requests that a supervisor makes and decides on. */
@Injectable({ providedIn: 'root' })
export class ManagementService {
  /**
   * Has to stand above the operations: field initializers run in order, and those below call it at
   * once.
   */
  private readonly service = new PortalService('/mobileSchedulingServer', { server: 'scheduling' });
  private readonly security = new PortalService('/mobileSecurityServer');

  // A request for an associate
  readonly initializeSupReqeust = this.service.read('initializeSupReqeust');
  readonly enterTimeOffRequestForSup = this.service.read('enterTimeOffRequestForSup');
  readonly enterAvailabilityRequestForSup = this.service.read('enterAvailabilityRequestForSup');
  readonly enterVacationRequestForSup = this.service.read('enterVacationRequestForSup');
  readonly enterAdditionalWorkRequestForSup = this.service.read('enterAdditionalWorkRequestForSup');
  readonly enterPersonalDayRequestForSup = this.service.read('enterPersonalDayRequestForSup');
  readonly enterBenefitRequestForSup = this.service.read('enterBenefitRequestForSup');
  readonly enterGigRequestForSup = this.service.read('enterGigRequestForSup');
  readonly enterCreateRequestForSupWithRequestType = this.service.read(
    'enterCreateRequestForSupWithRequestType',
  );
  readonly refreshAfterPersonalChanged = this.service.read('refreshAfterPersonalChanged');
  readonly getDeptListByStore = this.service.read('getDeptListByStore');
  readonly getSubDeptOrPersonListByDept = this.service.read('getSubDeptOrPersonListByDept');
  readonly getPersonListBySubDept = this.service.read('getPersonListBySubDept');
  readonly getLaborTaskListByOrg = this.service.read('getLaborTaskListByOrg', {
    lists: ['laborTaskList'],
  });

  // Lists and decisions
  readonly enterSubRequestList = this.service.read('enterSubRequestList', SUMMARY);
  readonly enterSubRequestListFromDashboard = this.service.read(
    'enterSubRequestListFromDashboard',
    SUMMARY,
  );
  /**
   * RequestLists passes this field on as a plain function, so it must work without being called on
   * the service.
   */
  readonly querySubRequestList = this.service.read('querySubRequestList', PAGED_LIST);
  readonly subRequestListSortBy = this.service.read('subRequestListSortBy', PAGED_LIST);
  readonly viewRequest = this.service.read('viewRequest');
  readonly viewBbRequestForSup = this.service.read('viewBbRequestForSup');
  /**
   * The one decision here that takes MAY_ASK; the others take RECEIPT.
   */
  readonly approveOrAcknowledged = this.service.change('approveOrAcknowledged', MAY_ASK);
  readonly denyRequest = this.service.change('denyRequest', RECEIPT);
  readonly cancelApprovedReqeust = this.service.takeBack('cancelApprovedReqeust', RECEIPT);
  readonly postSurrenderShift = this.service.change('postSurrenderShift', RECEIPT);
  readonly approveBidRequest = this.service.change('approveBidRequest', RECEIPT);
  readonly denyBidRequest = this.service.change('denyBidRequest', RECEIPT);

  // The time-off calendar
  readonly enterTorRequestList = this.service.read('enterTorRequestList');
  readonly refreshManageTORCalendar = this.service.read('refreshManageTORCalendar');
  readonly findTorDetailListForPendingOrApproved = this.service.read(
    'findTorDetailListForPendingOrApproved',
  );
  readonly findDailyDetailListForPendingOrApproved = this.service.read(
    'findDailyDetailListForPendingOrApproved',
  );

  // Departments of a store
  readonly findDeptAndSubDeptByOrg = this.service.read('findDeptAndSubDeptByOrg');
  /**
   * OrgLists picks this when selectedStoreIdList is set, even to an empty list, and
   * findDeptAndSubDeptByOrg when it is null or absent.
   */
  readonly findDeptAndSubDeptByOrgs = this.service.read('findDeptAndSubDeptByOrgs');
  readonly findSubDeptsByDeptIds = this.service.read('findSubDeptsByDeptIds');
  readonly findChildOrgsByParentOrg = this.service.read('findChildOrgsByParentOrg');

  // The organizations that a list covers
  readonly initOrgSelector = this.security.read('initOrgSelector', { lists: ['orgLevelList'] });
  /**
   * RequestLists asks this only where initOrgSelector offers a level but has none selected; it
   * then selects the first entry of orgList.
   */
  readonly changeOrgLevelForOrg = this.security.read('changeOrgLevelForOrg', {
    lists: ['orgList'],
  });
}
