/*
 * Declares the portal operations on an associate's own requests, one function to a field. Each is
 * built from the operation's name, the builder that fits it (`read`, `change`, `set` or
 * `takeBack`) and, where needed, settings for its reply. Credentials and pages are left to the
 * callers: `RequestOpener` loads requests through it, `RequestPages` the lists and new forms, and
 * `requestListQuery` the filtered lists.
 */
import { Injectable } from '@angular/core';
import { isRepeatable } from '@app/domain/requests/request-list';
import { PortalService, RECEIPT } from '@app/providers/portal/portal-service';
import { MAY_ASK } from '@app/providers/schedule/confirmed-send';

/**
 * Shared by the three list operations at once, so that they name the same list fields and pass the
 * same check; a change here reaches all of them.
 */
const LIST = {
  lists: ['requestTypeItems', 'statusItems', 'mSpecificPageDataList'],
  isValid: isRepeatable,
} as const;

/** The client of an associate's own requests. */
@Injectable({ providedIn: 'root' })
export class RequestsService {
  /**
   * Has to stand above the operations: field initializers run from top to bottom, and each one
   * below uses it.
   */
  private readonly service = new PortalService('/mobileSchedulingServer', { server: 'scheduling' });

  // New requests and their forms
  readonly enterCreateNewRequestByEmployeeSelf = this.service.read(
    'enterCreateNewRequestByEmployeeSelf',
    { reply: 'list' },
  );
  /**
   * `RequestPages.create` picks the operation for a new request by a computed key, `kind.own`. An
   * operation can therefore be in use although no call spells out its name.
   */
  readonly enterTimeOffRequest = this.service.read('enterTimeOffRequest');
  readonly enterAvailabilityRequest = this.service.read('enterAvailabilityRequest');
  readonly enterVacationRequest = this.service.read('enterVacationRequest');
  readonly enterAdditionalWorkRequest = this.service.read('enterAdditionalWorkRequest');
  readonly enterPersonalDayRequest = this.service.read('enterPersonalDayRequest');
  readonly enterBenefitRequest = this.service.read('enterBenefitRequest');
  readonly enterGigRequest = this.service.read('enterGigRequest');
  readonly enterMissingPunchRequest = this.service.read('enterMissingPunchRequest');
  readonly refreshAfterStartEndDateChanged = this.service.read('refreshAfterStartEndDateChanged');
  readonly refreshAfterPayTypeChanged = this.service.read('refreshAfterPayTypeChanged');
  readonly getDeptListByStoreForGig = this.service.read('getDeptListByStoreForGig', {
    lists: ['deptList'],
  });

  // Checking and saving
  /** An empty reply has no objection. */
  readonly hasOverlapMessage = this.service.read('hasOverlapMessage', {
    reply: 'receipt',
    errorField: 'errorMsg',
  });
  /**
   * With `MAY_ASK` the reply's message may be a question, so the save belongs in
   * `ConfirmedSend.send` or `attempt`, which ask the user and tell a yes from a refusal.
   */
  readonly saveTimeOffRequest = this.service.change('saveTimeOffRequest', MAY_ASK);
  readonly saveBenefitDayRequest = this.service.change('saveBenefitDayRequest', MAY_ASK);
  /**
   * Takes `RECEIPT`, unlike the two saves above: its reply is not declared as one that may ask
   * something.
   */
  readonly saveAdditionalWorkRequest = this.service.change('saveAdditionalWorkRequest', RECEIPT);
  readonly saveGigRequest = this.service.change('saveGigRequest', RECEIPT);
  readonly submitAddMissingPunch = this.service.change('submitAddMissingPunch', RECEIPT);
  readonly saveCreateNewPunchRequest = this.service.change('saveCreateNewPunchRequest', RECEIPT);

  // Surrender, swap and replace
  readonly enterCreateNewSurrenderRequest = this.service.read('enterCreateNewSurrenderRequest');
  readonly getAllSwapSchedule4Request = this.service.read('getAllSwapSchedule4Request');
  readonly enterCreateNewReplaceRequestForMaster = this.service.read(
    'enterCreateNewReplaceRequestForMaster',
  );
  readonly enterCreateNewReplaceRequestForTransition = this.service.read(
    'enterCreateNewReplaceRequestForTransition',
  );
  readonly afterSurrenderRequestChangedSelectedPayType = this.service.read(
    'afterSurrenderRequestChangedSelectedPayType',
  );
  readonly selectTransitionScheduleForRequest = this.service.read(
    'selectTransitionScheduleForRequest',
  );
  readonly saveCreateNewSurrenderRequest = this.service.change(
    'saveCreateNewSurrenderRequest',
    MAY_ASK,
  );
  /**
   * A `set`, where the save of a new surrender request is a `change`. Both may be answered with a
   * question.
   */
  readonly saveViewSurrenderRequest = this.service.set('saveViewSurrenderRequest', MAY_ASK);
  readonly saveCreateNewSwapRequest = this.service.change('saveCreateNewSwapRequest', RECEIPT);
  /**
   * Master and transition have an operation each for entering and for saving, so the two must be
   * used in matching pairs.
   */
  readonly saveCreateNewReplaceRequestForMaster = this.service.change(
    'saveCreateNewReplaceRequestForMaster',
    RECEIPT,
  );
  readonly saveCreateNewReplaceRequestForTransition = this.service.change(
    'saveCreateNewReplaceRequestForTransition',
    RECEIPT,
  );

  // Lists
  readonly enterMobileRequestList = this.service.read('enterMobileRequestList', LIST);
  /**
   * `RequestPages.openListFromHome` takes this one if `takesLists()` holds, and the one above
   * otherwise. It detaches both from the service before calling, so they have to work without
   * `this`.
   */
  readonly enterMobileRequestListFromDashboard = this.service.read(
    'enterMobileRequestListFromDashboard',
    LIST,
  );
  /**
   * `requestListQuery` sends the page as a whole number, so '2.7' goes out as 2 and a text that is
   * no number as 0, with the page size of 10 in the credential.
   */
  readonly queryMobileRequestList = this.service.read('queryMobileRequestList', LIST);

  // Opening a request
  readonly viewOrEditRequest = this.service.read('viewOrEditRequest');
  /**
   * Expects the id of the request in `requestTypeId`: for request 77 of type 10 that field holds
   * 77, and the 10 is in the credential.
   */
  readonly viewAddRoleRequest = this.service.read('viewAddRoleRequest');
  /**
   * Serves the details of surrendered, replaced and swapped shifts and of missing punches, and the
   * decision pages too, so new settings here would affect all of those.
   */
  readonly viewRequestForTeammate = this.service.read('viewRequestForTeammate');
  /**
   * This and the next two load the entries whose source is not an own request, one operation to a
   * source.
   */
  readonly viewScheduleRequest = this.service.read('viewScheduleRequest');
  readonly viewScheduleShareRequest = this.service.read('viewScheduleShareRequest');
  readonly viewScheduleEditRequest = this.service.read('viewScheduleEditRequest');

  // Answering, deleting and cancelling
  readonly acceptScheduleRequest = this.service.change('acceptScheduleRequest', RECEIPT);
  readonly denyScheduleRequest = this.service.change('denyScheduleRequest', RECEIPT);
  readonly deleteScheduleRequest = this.service.takeBack('deleteScheduleRequest', RECEIPT);
  readonly acceptScheduleShareRequest = this.service.change('acceptScheduleShareRequest', RECEIPT);
  readonly denyScheduleShareRequest = this.service.change('denyScheduleShareRequest', RECEIPT);
  readonly deleteScheduleShareRequest = this.service.takeBack(
    'deleteScheduleShareRequest',
    RECEIPT,
  );
  readonly acceptScheduleEditRequest = this.service.change('acceptScheduleEditRequest', RECEIPT);
  readonly denyScheduleEditRequest = this.service.change('denyScheduleEditRequest', RECEIPT);
  readonly deleteRequest = this.service.takeBack('deleteRequest', RECEIPT);
  readonly deleteRequestNew = this.service.takeBack('deleteRequestNew', RECEIPT);
  /**
   * The text is the operation's name as the portal client gets it; keep its letters as they are,
   * even if the field is renamed.
   */
  readonly cancelApprovedTORReqeustByEmployee = this.service.takeBack(
    'cancelApprovedTORReqeustByEmployee',
    RECEIPT,
  );
  readonly cancelApprovedGigReqeustByTeammate = this.service.takeBack(
    'cancelApprovedGigReqeustByTeammate',
    RECEIPT,
  );
  /**
   * A `read`, unlike the cancellations above, with `errorMsg` named as the field of its error.
   */
  readonly confirmCancelApprovedTORBySelfFromMobile = this.service.read(
    'confirmCancelApprovedTORBySelfFromMobile',
    { errorField: 'errorMsg' },
  );
}
