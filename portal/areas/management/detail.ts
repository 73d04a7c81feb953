/*
 * Builds the detail that a supervisor reads before a decision and sends back with it. Parts that
 * fit one kind of request, such as punches, a surrender or overlapping shifts, are added to a
 * common set of fields. The state in seenAs and the violation lists make a round trip: the
 * decision compares the first with the request and reads the ticks from the second.
 */
import type { RequestDetail } from '@app/domain/management/request-detail';
import type { Credential } from '@app/domain/session/credential';
import { dateText } from '../../dates';
import { type LoggedInContext, refuse } from '../../operations';
import { ABSENCES, payTypeOf, TA_REASON_CODES, labelOf } from '../requests/catalogue';
import { punchDetail } from '../requests/punches';
import { exchangeRecord, GONE, nameOf, segmentOf } from '../requests/records';
import type { SampleRequest } from '../requests/requests';
import { surrenderDetail } from '../requests/surrender';
import { WEEKDAYS } from '../schedule/ranges';
import { overlappingShifts, violationsBy } from './consequences';
import {
  APPROVE_REASONS,
  DENY_REASONS,
  namedRequest,
  OVERLAP_CHOICES,
  REMOVE_SHIFTS,
  stateOf,
} from './decisions';
import { easRequest } from './eas-request';

export function viewRequest(credential: Credential, context: LoggedInContext): RequestDetail {
  const request = namedRequest({ credential }, context);
  return request ? detailOf(request, context) : (refuse(GONE) as RequestDetail);
}

/** A request with all that a decision needs. */
function detailOf(request: SampleRequest, context: LoggedInContext): RequestDetail {
  const { store, session } = context;
  const { type, from, to, status } = request;
  // Once a request is decided, its changes may already be in the schedule, so violations are
  // worked out for pending requests and the lists are otherwise empty.
  const violations = status === 'P' ? violationsBy(store, request) : { from: [], to: [] };
  // A conditional spread adds nothing when its condition is false. The fields listed after the
  // spreads win if names clash.
  return {
    message: '',
    seenAs: stateOf(request),
    mEasRequest: easRequest(request, context),
    mSurrenderRequest: type === 'Relinquish' ? surrenderOf(request, context) : null,
    mEasReplaceShiftRequest: to ? exchangeRecord(store, request, session.person) : null,
    ...(type === 'MissingPunch' && punchDetail(request, context)),
    ...(type === 'AdditionalWork' && additionalWork(request)),
    ...(ABSENCES.includes(type) && status === 'P' && overlaps(request, context)),
    fromHrName: nameOf(store, from),
    mViolationListFrom: violations.from,
    toHrName: nameOf(store, to),
    mViolationListTo: violations.to,
    approveReasonItemsForSupervisor: APPROVE_REASONS,
    approveReasonId: null,
    approveMessage: '',
    checkBenefitBalance: true,
    denyReasonItemsForSupervisor: DENY_REASONS,
    denyReasonId: null,
    denyMessage: '',
  };
}

function surrenderOf(request: SampleRequest, context: LoggedInContext) {
  const { payTypeId, taReasonCodeId, messages, status } = request;
  // The fields of the surrender form come first, so that those below replace them where names
  // match. The message shown is the last one on the request.
  return {
    ...surrenderDetail(request, context).mSurrenderRequest,
    canPost: status === 'P',
    associateName: nameOf(context.store, request.from),
    payTypeName: payTypeOf(payTypeId)?.name,
    taReasonCodeName: labelOf(TA_REASON_CODES, taReasonCodeId),
    postMessage: messages?.at(-1)?.content,
    primaryTypeSelected: true,
    borrowedTypeSelected: false,
    gigTypeSelected: false,
    crowdSourcedTypeSelected: false,
    disabledGigOfEmployeeType: true,
  };
}

function additionalWork({ entered }: SampleRequest): RequestDetail {
  // Day indexes count from Monday, so 0 and 6 give Monday and Sunday.
  const days = (entered?.selectedDayIndexArray ?? []).map((day) => WEEKDAYS[day]);
  return {
    mEaaRequestAddWork: {
      canOutofAvailability: !!entered?.canOutofAvailability,
      transientSelectDayStr: days.join(', '),
    },
  };
}

function overlaps(request: SampleRequest, { store, session }: LoggedInContext): RequestDetail {
  const shifts = overlappingShifts(store, request);
  // Without an overlap the choice is left out, and an approval then finds no REMOVE_SHIFTS and
  // leaves the schedule's shifts alone.
  if (!shifts.length) return {};
  // Removal is preselected, so approving without touching the choice takes these shifts out.
  return {
    overlapScheduleList: shifts.map((shift) => ({
      ...segmentOf(store, shift),
      dayCalStartDate: dateText(shift.date, session.person),
    })),
    deleteOverlapScheduleOrNotOptions: OVERLAP_CHOICES,
    deleteOverlapScheduleOrNotWhenApproveTOR: REMOVE_SHIFTS,
  };
}
