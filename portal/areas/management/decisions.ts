/*
 * Approves, denies and cancels requests, and posts surrendered hours for bids. Each of these finds
 * the request by the credential slots and makes its checks before it changes the schedule or the
 * status. The helpers for waiting requests return either the request or a text that says what
 * stands in the way, so callers tell the two apart by typeof. Approvals write to the schedule
 * through carryOut and then end, like the other decisions, in decide, which records the outcome on
 * the request itself.
 */
import type { RequestDetail } from '@app/domain/management/request-detail';
import type { ScheduleViolation } from '@app/domain/master-schedule/violation';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { CheckedReply } from '@app/domain/schedule/checked-reply';
import { DONE, type LoggedInContext, refuse } from '../../operations';
import { balanceFor, paidHoursOf } from '../requests/balances';
import { labelOf, numbered, TYPE_IDS } from '../requests/catalogue';
import { canCancel } from '../requests/forms';
import { GONE, nameOf, outdated } from '../requests/records';
import { type SampleRequest, type Status, withComment } from '../requests/requests';
import { postShift } from '../schedule/posted-shifts';
import { removeShift } from '../schedule/changes';
import { notAllowed, withTicks } from '../schedule/violations';
import { carryOut, overlappingShifts, violationsBy } from './consequences';
import { requestsInReach } from './reach';

export const APPROVE_REASONS = numbered('Covered', 'As agreed');
export const DENY_REASONS = numbered('Too many are off', 'Asked too late', 'No cover');
export const OVERLAP_CHOICES = numbered('Remove them', 'Keep them');
/**
 * Approving removes the overlapping shifts when the detail comes back with this value.
 */
export const REMOVE_SHIFTS = 1;
const CHANGED = 'The employee has changed this request meanwhile. Please open it again.';

export function approveRequest(detail: RequestDetail, context: LoggedInContext): CheckedReply {
  const request = requestToApprove(detail, context);
  if (typeof request === 'string') return refuse(request);
  const { store } = context;
  // The question comes before any change, so the same approval can be sent again with
  // checkBenefitBalance off to get past it.
  const question = detail.checkBenefitBalance && questionAbout(request, context);
  if (question) return question;
  const open = openViolation(detail, request, context);
  if (open) return refuse(open);
  // A detail without this field gives NaN, so the shifts stay.
  if (Number(detail.deleteOverlapScheduleOrNotWhenApproveTOR) === REMOVE_SHIFTS) {
    for (const shift of overlappingShifts(store, request)) removeShift(store, shift);
  }
  // The supervisor can change the labor tasks of a gig.
  const ejcIdList = request.type === 'Gig' && detail.mEasRequest?.toEjcIdList;
  if (ejcIdList) request.entered = { ...request.entered, ejcIdList };
  carryOut(store, request);
  const reason = labelOf(APPROVE_REASONS, detail.approveReasonId);
  return decide(request, 'A', { reason, note: detail.approveMessage }, context);
}

export function denyRequest(detail: RequestDetail, context: LoggedInContext): PortalReply {
  // Unlike an approval, a denial does not ask whether the request is outdated, so one whose shift
  // is gone can still be turned down.
  const request = waitingRequest(detail, context);
  if (typeof request === 'string') return refuse(request);
  const reason = labelOf(DENY_REASONS, detail.denyReasonId);
  if (!reason) return refuse('Please select a reason code.');
  return decide(request, 'D', { reason, note: detail.denyMessage }, context);
}

export function cancelRequest(detail: RequestDetail, context: LoggedInContext): PortalReply {
  // waitingRequest would turn away a request that is already decided, so cancelling looks it up
  // directly and leaves the judgement to canCancel.
  const request = namedRequest(detail, context);
  if (!request) return refuse(GONE);
  if (!canCancel(request, context)) return refuse('This request can no longer be cancelled.');
  return decide(request, 'C', {}, context);
}

/** Approves a surrender and posts its hours for bids. */
export function postSurrender(detail: RequestDetail, context: LoggedInContext): PortalReply {
  const request = requestToApprove(detail, context);
  if (typeof request === 'string') return refuse(request);
  const { store } = context;
  if (request.type !== 'Relinquish' || !request.otherShift) return refuse(GONE);
  const open = openViolation(detail, request, context);
  if (open) return refuse(open);
  // The hours are taken out of the requester's shift first and then posted. The violations must be
  // settled by now, since neither step asks about them here.
  carryOut(store, request);
  postShift(store, request.otherShift);
  return decide(request, 'A', { reason: 'Posted for bids' }, context);
}

/** The request that the slots name, by its id and its type. */
export function namedRequest(
  { credential }: Pick<RequestDetail, 'credential'>,
  context: LoggedInContext,
): SampleRequest | undefined {
  const { paramLong1, paramLong2 } = credential ?? {};
  // Both slots must match. A missing credential gives NaN, which equals no id, and a request out
  // of reach counts as gone.
  return requestsInReach(context).find(
    ({ id, type }) => id === Number(paramLong1) && TYPE_IDS[type] === Number(paramLong2),
  );
}

/** The detail of a request carries this as `seenAs`, and returns it with the decision. */
export function stateOf({ changed }: SampleRequest): number {
  return Number(changed ?? 0);
}

/** The pending request, or why it cannot be decided. */
function waitingRequest(detail: RequestDetail, context: LoggedInContext): SampleRequest | string {
  const request = namedRequest(detail, context);
  if (!request) return GONE;
  // The detail must carry the state that it was read with. A request changed since then no longer
  // matches, and neither does a detail without seenAs.
  if (request.status === 'P') return detail['seenAs'] === stateOf(request) ? request : CHANGED;
  const { by = '' } = request.decision ?? {};
  return `This request has been decided already by ${nameOf(context.store, by)}.`;
}

function requestToApprove(detail: RequestDetail, context: LoggedInContext): SampleRequest | string {
  const request = waitingRequest(detail, context);
  return typeof request === 'string' ? request : (outdated(context.store, request) ?? request);
}

function questionAbout(request: SampleRequest, { store }: LoggedInContext) {
  const asker = store.person(request.from);
  const balance = asker && balanceFor(store, asker, request.payTypeId, request);
  const hours = paidHoursOf(request);
  // Hours equal to the balance pass: with 8 left, 8 go through and 9 raise the question. Without a
  // balance there is nothing to ask.
  if (!balance || hours <= balance.remaining) return undefined;
  const message =
    `The balance (${balance.code}) is ${balance.remaining} hours, but ${hours} are asked for.` +
    '\\n\\n\\n\\nApprove the request anyway?';
  return { message, needConfirm: true };
}

function openViolation(
  { mViolationListFrom, mViolationListTo }: RequestDetail,
  request: SampleRequest,
  { store }: LoggedInContext,
): string | undefined {
  // The violations are worked out afresh from the current schedule, and the lists sent back are
  // used for their ticks. The refusal names the first one that is still not allowed, the
  // requester's before the colleague's.
  const { from, to } = violationsBy(store, request);
  const stillOpen = (found: ScheduleViolation[], ticked: RequestDetail['mViolationListFrom']) =>
    notAllowed(withTicks(found, ticked));
  const [first] = [...stillOpen(from, mViolationListFrom), ...stillOpen(to, mViolationListTo)];
  return first && `This violation is not allowed: ${first.constraintName}.`;
}

function decide(
  request: SampleRequest,
  status: Status,
  { reason, note }: { reason?: string; note?: string | null },
  { session }: LoggedInContext,
): PortalReply {
  request.status = status;
  request.decision = { by: session.person.login, at: new Date(), reason };
  // The inner call takes the reason and its result goes into the outer call with the note; two
  // separate calls on the request would lose one of them. A cancellation passes neither.
  request.messages = withComment({ messages: withComment(request, reason) }, note);
  return DONE;
}
