/*
 * Connects each request operation that the app can call to the function that answers it. A handler
 * receives the body that was sent and the logged-in context. Small adapters cover the common
 * shapes: one opens an empty form, one takes an id out of the credential, and one finds a request
 * and builds its detail. Operations whose body carries the id elsewhere have their own short
 * function instead. The table holds no state; changes to requests happen in the functions it
 * points to.
 */
import type { RequestOperations } from '@app/domain/requests/operations';
import type { Credential } from '@app/domain/session/credential';
import { choices } from '../../choices';
import { type LoggedInContext, type Operations, refuse } from '../../operations';
import { FORM_TYPES, typeChoices } from './catalogue';
import {
  acceptRequest,
  colleagueRecord,
  denyRequest,
  editRecord,
  rightsOn,
  shareRecord,
  withdrawRequest,
} from './colleagues';
import { formOf, newForm, refreshForm } from './forms';
import { enterRequestList, queryRequestList } from './list';
import { askToCancel, cancelApproved, deleteOwn, ownDetail } from './own';
import { correctPunches, submitPunches } from './punches';
import { GONE } from './records';
import { findRequest, type RequestType, type SampleRequest } from './requests';
import { checkForm, saveForm } from './saving';
import { changeSurrender, newSurrender, saveSurrender, withPayType } from './surrender';

/**
 * The credential goes unused: an empty form depends only on the type fixed here and on the
 * logged-in person, who is its default employee.
 */
const enter = (type: RequestType) => (_request: Credential, context: LoggedInContext) =>
  newForm(type, context);

/** An operation on the id in the first slot of the credential. */
const byId =
  <Reply>(run: (id: unknown, context: LoggedInContext) => Reply) =>
  ({ paramLong1 }: Credential, context: LoggedInContext) =>
    run(paramLong1, context);

/**
 * Turns a request that has already been found into the fields of a reply, so these functions need
 * no check for a missing one.
 */
type DetailOf<Detail> = (request: SampleRequest, context: LoggedInContext) => Detail;

/**
 * Shared by the views whatever field their id comes from. An id that finds nothing is refused with
 * `GONE`. The empty message is spread last and so replaces any message from the detail.
 */
function viewOf<Detail extends object>(
  id: unknown,
  detailOf: DetailOf<Detail>,
  context: LoggedInContext,
) {
  const request = findRequest(id, context);
  return request ? { ...detailOf(request, context), message: '' } : refuse(GONE);
}

/**
 * For views whose id is in `paramLong1`; those with the id elsewhere call `viewOf` directly.
 */
const view = <Detail extends object>(detailOf: DetailOf<Detail>) =>
  byId((id, context) => viewOf(id, detailOf, context));

/**
 * The type is partial because this table covers only some of the operations. Both refresh
 * operations share one function, as it recalculates everything from the form and need not know
 * what changed.
 */
export const ownRequests: Partial<Operations<RequestOperations>> = {
  enterCreateNewRequestByEmployeeSelf: () => typeChoices(FORM_TYPES),
  enterTimeOffRequest: enter('TimeOff'),
  enterAvailabilityRequest: enter('Availability'),
  enterVacationRequest: enter('PTO'),
  enterAdditionalWorkRequest: enter('AdditionalWork'),
  enterPersonalDayRequest: enter('PersonalDay'),
  enterBenefitRequest: enter('Benefit'),
  enterGigRequest: enter('Gig'),
  enterMissingPunchRequest: enter('MissingPunch'),
  refreshAfterStartEndDateChanged: refreshForm,
  refreshAfterPayTypeChanged: refreshForm,
  // Departments belong to the company, so the list is the same for whichever store was chosen. The
  // body is returned with it so that the other fields survive.
  getDeptListByStoreForGig: (target, { store }) => ({
    ...target,
    message: '',
    deptList: choices(store.company.departments),
  }),

  hasOverlapMessage: checkForm,
  saveTimeOffRequest: saveForm,
  saveBenefitDayRequest: saveForm,
  saveAdditionalWorkRequest: saveForm,
  saveGigRequest: saveForm,
  submitAddMissingPunch: submitPunches,
  saveCreateNewPunchRequest: correctPunches,

  enterCreateNewSurrenderRequest: byId(newSurrender),
  afterSurrenderRequestChangedSelectedPayType: withPayType,
  saveCreateNewSurrenderRequest: saveSurrender,
  saveViewSurrenderRequest: changeSurrender,

  enterMobileRequestList: enterRequestList,
  enterMobileRequestListFromDashboard: enterRequestList,
  queryMobileRequestList: queryRequestList,

  viewOrEditRequest: view(formOf),
  // The app sends the request's id in the field of the type.
  viewAddRoleRequest: ({ requestTypeId }, context) => viewOf(requestTypeId, formOf, context),
  viewRequestForTeammate: view(ownDetail),
  viewScheduleShareRequest: view(shareRecord),
  viewScheduleEditRequest: view((request, context) => ({
    mScheduleEditRequest: editRecord(request, context),
  })),
  viewScheduleRequest: view((request, context) => {
    // One right, `canAnswer`, decides both accepting and denying. What remains in `sides` goes to
    // the app under its own names.
    const { canAnswer, canDelete, ...sides } = rightsOn(request, context);
    const rights = { canAccepted: canAnswer, canDenied: canAnswer, canBeDeleted: canDelete };
    return { curRequest: colleagueRecord(request, context), ...sides, ...rights };
  }),

  acceptScheduleRequest: byId(acceptRequest),
  denyScheduleRequest: byId(denyRequest),
  deleteScheduleRequest: byId(withdrawRequest),
  acceptScheduleShareRequest: byId(acceptRequest),
  denyScheduleShareRequest: byId(denyRequest),
  deleteScheduleShareRequest: byId(withdrawRequest),
  // Here the credential is nested in the body, so `byId`, which reads `paramLong1` from the top
  // level, does not fit. Without a credential the id is undefined.
  acceptScheduleEditRequest: ({ credential }, context) =>
    acceptRequest(credential?.paramLong1, context),
  denyScheduleEditRequest: ({ credential }, context) =>
    denyRequest(credential?.paramLong1, context),
  deleteRequest: ({ credential }, context) => deleteOwn(credential?.paramLong1, context),
  // `formOf` put this id into the form when the request was opened.
  deleteRequestNew: ({ editingRequestId }, context) => deleteOwn(editingRequestId, context),
  confirmCancelApprovedTORBySelfFromMobile: askToCancel,
  cancelApprovedTORReqeustByEmployee: cancelApproved,
  cancelApprovedGigReqeustByTeammate: cancelApproved,
};
