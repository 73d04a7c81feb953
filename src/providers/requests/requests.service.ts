import { Injectable } from '@angular/core';
import { isRepeatable } from '@app/domain/requests/request-list';
import { PortalService, RECEIPT } from '@app/providers/portal/portal-service';
import { MAY_ASK } from '@app/providers/schedule/confirmed-send';

const LIST = {
  lists: ['requestTypeItems', 'statusItems', 'mSpecificPageDataList'],
  isValid: isRepeatable,
} as const;

/** The client of an associate's own requests. */
@Injectable({ providedIn: 'root' })
export class RequestsService {
  private readonly service = new PortalService('/mobileSchedulingServer', { server: 'scheduling' });

  // New requests and their forms
  readonly enterCreateNewRequestByEmployeeSelf = this.service.post(
    'enterCreateNewRequestByEmployeeSelf',
    { reply: 'list' },
  );
  readonly enterTimeOffRequest = this.service.post('enterTimeOffRequest');
  readonly enterAvailabilityRequest = this.service.post('enterAvailabilityRequest');
  readonly enterVacationRequest = this.service.post('enterVacationRequest');
  readonly enterAdditionalWorkRequest = this.service.post('enterAdditionalWorkRequest');
  readonly enterPersonalDayRequest = this.service.post('enterPersonalDayRequest');
  readonly enterBenefitRequest = this.service.post('enterBenefitRequest');
  readonly enterGigRequest = this.service.post('enterGigRequest');
  readonly enterMissingPunchRequest = this.service.post('enterMissingPunchRequest');
  readonly refreshAfterStartEndDateChanged = this.service.post('refreshAfterStartEndDateChanged');
  readonly refreshAfterPayTypeChanged = this.service.post('refreshAfterPayTypeChanged');
  readonly getDeptListByStoreForGig = this.service.post('getDeptListByStoreForGig');

  // Checking and saving
  /** An empty reply has no objection. */
  readonly hasOverlapMessage = this.service.post('hasOverlapMessage', {
    reply: 'receipt',
    errorField: 'errorMsg',
  });
  readonly saveTimeOffRequest = this.service.post('saveTimeOffRequest', MAY_ASK);
  readonly saveBenefitDayRequest = this.service.post('saveBenefitDayRequest', MAY_ASK);
  readonly saveAdditionalWorkRequest = this.service.post('saveAdditionalWorkRequest', RECEIPT);
  readonly saveGigRequest = this.service.post('saveGigRequest', RECEIPT);
  readonly submitAddMissingPunch = this.service.post('submitAddMissingPunch', RECEIPT);
  readonly saveCreateNewPunchRequest = this.service.post('saveCreateNewPunchRequest', RECEIPT);

  // Surrender, swap and replace
  readonly enterCreateNewSurrenderRequest = this.service.post('enterCreateNewSurrenderRequest');
  readonly getAllSwapSchedule4Request = this.service.post('getAllSwapSchedule4Request');
  readonly enterCreateNewReplaceRequestForMaster = this.service.post(
    'enterCreateNewReplaceRequestForMaster',
  );
  readonly enterCreateNewReplaceRequestForTransition = this.service.post(
    'enterCreateNewReplaceRequestForTransition',
  );
  readonly afterSurrenderRequestChangedSelectedPayType = this.service.post(
    'afterSurrenderRequestChangedSelectedPayType',
  );
  readonly selectTransitionScheduleForRequest = this.service.post(
    'selectTransitionScheduleForRequest',
  );
  readonly saveCreateNewSurrenderRequest = this.service.post(
    'saveCreateNewSurrenderRequest',
    MAY_ASK,
  );
  readonly saveViewSurrenderRequest = this.service.post('saveViewSurrenderRequest', MAY_ASK);
  readonly saveCreateNewSwapRequest = this.service.post('saveCreateNewSwapRequest', RECEIPT);
  readonly saveCreateNewReplaceRequestForMaster = this.service.post(
    'saveCreateNewReplaceRequestForMaster',
    RECEIPT,
  );
  readonly saveCreateNewReplaceRequestForTransition = this.service.post(
    'saveCreateNewReplaceRequestForTransition',
    RECEIPT,
  );

  // Lists
  readonly enterMobileRequestList = this.service.post('enterMobileRequestList', LIST);
  readonly enterMobileRequestListFromDashboard = this.service.post(
    'enterMobileRequestListFromDashboard',
    LIST,
  );
  readonly queryMobileRequestList = this.service.post('queryMobileRequestList', LIST);

  // Opening a request
  readonly viewOrEditRequest = this.service.post('viewOrEditRequest');
  readonly viewAddRoleRequest = this.service.post('viewAddRoleRequest');
  readonly viewRequestForTeammate = this.service.post('viewRequestForTeammate');
  readonly viewScheduleRequest = this.service.post('viewScheduleRequest');
  readonly viewScheduleShareRequest = this.service.post('viewScheduleShareRequest');
  readonly viewScheduleEditRequest = this.service.post('viewScheduleEditRequest');

  // Answering, deleting and cancelling
  readonly acceptScheduleRequest = this.service.post('acceptScheduleRequest', RECEIPT);
  readonly denyScheduleRequest = this.service.post('denyScheduleRequest', RECEIPT);
  readonly deleteScheduleRequest = this.service.post('deleteScheduleRequest', RECEIPT);
  readonly acceptScheduleShareRequest = this.service.post('acceptScheduleShareRequest', RECEIPT);
  readonly denyScheduleShareRequest = this.service.post('denyScheduleShareRequest', RECEIPT);
  readonly deleteScheduleShareRequest = this.service.post('deleteScheduleShareRequest', RECEIPT);
  readonly acceptScheduleEditRequest = this.service.post('acceptScheduleEditRequest', RECEIPT);
  readonly denyScheduleEditRequest = this.service.post('denyScheduleEditRequest', RECEIPT);
  readonly deleteRequest = this.service.post('deleteRequest', RECEIPT);
  readonly deleteRequestNew = this.service.post('deleteRequestNew', RECEIPT);
  readonly cancelApprovedTORReqeustByEmployee = this.service.post(
    'cancelApprovedTORReqeustByEmployee',
    RECEIPT,
  );
  readonly cancelApprovedGigReqeustByTeammate = this.service.post(
    'cancelApprovedGigReqeustByTeammate',
    RECEIPT,
  );
  readonly confirmCancelApprovedTORBySelfFromMobile = this.service.post(
    'confirmCancelApprovedTORBySelfFromMobile',
    { errorField: 'errorMsg' },
  );
}
