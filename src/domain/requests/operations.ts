/*
 * Declares, as types only, the operations for an associate's own requests, pairing what is sent
 * with what comes back. A form is opened with a credential, goes whole through the refreshes and
 * checks, and is then saved by the operation its kind names. The table in `request-kinds` refers
 * to members here by name in `own`, `save` and `cancel`, so a renamed member has to change there
 * too.
 */
import type {
  OwnShiftDetail,
  ReplaceRequestData,
  SwapRequestData,
} from '@app/domain/master-schedule/shift-requests';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Call } from '@app/domain/portal/services';
import type { CheckedReply } from '@app/domain/schedule/checked-reply';
import type { PageRecord } from '@app/domain/schedule/page-record';
import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';
import type {
  CancelCheckReply,
  OverlapCheckReply,
  ScheduleRequestData,
  SupRequestSetup,
} from './request-form';
import type {
  OwnRequestDetail,
  PunchRequestDetail,
  ScheduleEditDetail,
  ScheduleRequestDetail,
  ShareRequestDetail,
} from './request-details';
import type { RequestListData } from './request-list';
import type { SurrenderRequestData, SurrenderRequestDetail } from './surrender';

/** The operations of an associate's own requests. Misspelt names are the portal's. */
export interface RequestOperations {
  // New requests and their forms
  enterCreateNewRequestByEmployeeSelf: Call<Credential, Choice[]>;
  enterTimeOffRequest: Call<Credential, ScheduleRequestData>;
  /**
   * Time off and availability are opened with different fixed slots: `paramLong1` is 1 for time
   * off and 2 here.
   */
  enterAvailabilityRequest: Call<Credential, ScheduleRequestData>;
  /**
   * Opens the form of the kind whose segment is `PTO`.
   */
  enterVacationRequest: Call<Credential, ScheduleRequestData>;
  enterAdditionalWorkRequest: Call<Credential, ScheduleRequestData>;
  enterPersonalDayRequest: Call<Credential, ScheduleRequestData>;
  enterBenefitRequest: Call<Credential, ScheduleRequestData>;
  enterGigRequest: Call<Credential, ScheduleRequestData>;
  /**
   * The new form can lack `canEdit`; `isEditable` then falls back on `isNew`.
   */
  enterMissingPunchRequest: Call<Credential, ScheduleRequestData>;
  refreshAfterStartEndDateChanged: Call<ScheduleRequestData, ScheduleRequestData>;
  refreshAfterPayTypeChanged: Call<ScheduleRequestData, ScheduleRequestData>;
  /**
   * Works on the setup record instead of the form, so the gig's store must be in that record.
   */
  getDeptListByStoreForGig: Call<SupRequestSetup, SupRequestSetup>;

  // Checking and saving
  hasOverlapMessage: Call<ScheduleRequestData, OverlapCheckReply>;
  /**
   * Shared by time off, personal day, PTO and availability, so a change here affects four kinds.
   */
  saveTimeOffRequest: Call<ScheduleRequestData, CheckedReply>;
  saveBenefitDayRequest: Call<ScheduleRequestData, CheckedReply>;
  /**
   * `forSaving` lists the ticked days by value: with the days 0 and 2 ticked,
   * `selectedDayIndexArray` is [0, 2].
   */
  saveAdditionalWorkRequest: Call<ScheduleRequestData, PortalReply>;
  /**
   * If no departments are selected, `forSaving` sends the single one: `orgIdToAddRole` 12 becomes
   * [12], and an empty one becomes [].
   */
  saveGigRequest: Call<ScheduleRequestData, PortalReply>;
  submitAddMissingPunch: Call<ScheduleRequestData, PortalReply>;
  /**
   * Takes the detail record, whose punch times `punchesForSending` converts, and not the form that
   * `submitAddMissingPunch` takes.
   */
  saveCreateNewPunchRequest: Call<PunchRequestDetail, PortalReply>;

  // Surrender, swap and replace
  enterCreateNewSurrenderRequest: Call<Credential, SurrenderRequestData>;
  getAllSwapSchedule4Request: Call<Credential, SwapRequestData>;
  enterCreateNewReplaceRequestForMaster: Call<Credential, ReplaceRequestData>;
  enterCreateNewReplaceRequestForTransition: Call<Credential, ReplaceRequestData>;
  afterSurrenderRequestChangedSelectedPayType: Call<SurrenderRequestData, SurrenderRequestData>;
  selectTransitionScheduleForRequest: Call<OwnShiftDetail, OwnShiftDetail>;
  saveCreateNewSurrenderRequest: Call<SurrenderRequestData, CheckedReply>;
  saveViewSurrenderRequest: Call<SurrenderRequestDetail, CheckedReply>;
  saveCreateNewSwapRequest: Call<SwapRequestData, PortalReply>;
  saveCreateNewReplaceRequestForMaster: Call<ReplaceRequestData, PortalReply>;
  saveCreateNewReplaceRequestForTransition: Call<ReplaceRequestData, PortalReply>;

  // Lists
  enterMobileRequestList: Call<Credential, RequestListData>;
  enterMobileRequestListFromDashboard: Call<Credential, RequestListData>;
  queryMobileRequestList: Call<RequestListData, RequestListData>;

  // Opening a request
  viewOrEditRequest: Call<Credential, ScheduleRequestData>;
  viewAddRoleRequest: Call<PageRecord, ScheduleRequestData>;
  viewRequestForTeammate: Call<Credential, OwnRequestDetail>;
  viewScheduleRequest: Call<Credential, ScheduleRequestDetail>;
  viewScheduleShareRequest: Call<Credential, ShareRequestDetail>;
  /**
   * `slotsOf` gives a schedule edit only `paramLong1`, without the request type.
   */
  viewScheduleEditRequest: Call<Credential, ScheduleEditDetail>;

  // Answering, deleting and canceling
  acceptScheduleRequest: Call<Credential, PortalReply>;
  denyScheduleRequest: Call<Credential, PortalReply>;
  deleteScheduleRequest: Call<Credential, PortalReply>;
  acceptScheduleShareRequest: Call<Credential, PortalReply>;
  denyScheduleShareRequest: Call<Credential, PortalReply>;
  deleteScheduleShareRequest: Call<Credential, PortalReply>;
  /**
   * Answers to a schedule edit send the opened detail, while the answers above send a credential.
   */
  acceptScheduleEditRequest: Call<ScheduleEditDetail, PortalReply>;
  denyScheduleEditRequest: Call<ScheduleEditDetail, PortalReply>;
  deleteRequest: Call<OwnRequestDetail, PortalReply>;
  /**
   * Takes the form, where `deleteRequest` takes the detail. `allowedActions` permits deleting only
   * for an existing request with status P.
   */
  deleteRequestNew: Call<ScheduleRequestData, PortalReply>;
  /**
   * Named as `cancel` by both time off and benefit.
   */
  cancelApprovedTORReqeustByEmployee: Call<ScheduleRequestData, PortalReply>;
  cancelApprovedGigReqeustByTeammate: Call<ScheduleRequestData, PortalReply>;
  confirmCancelApprovedTORBySelfFromMobile: Call<ScheduleRequestData, CancelCheckReply>;
}
