/*
 * Shows and ends requests that have no further use to the person who made them or that are viewed
 * without a form. Ending takes one of two routes according to status: a pending request is removed
 * altogether, while an approved one stays on record as cancelled. Cancelling has two steps, a
 * question that changes nothing and then the change itself, and both apply the same condition.
 */
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { OwnRequestDetail } from '@app/domain/requests/request-details';
import type { CancelCheckReply, ScheduleRequestData } from '@app/domain/requests/request-form';
import { dateText } from '../../dates';
import { DONE, type LoggedInContext, refuse } from '../../operations';
import { canCancel } from './forms';
import { punchDetail } from './punches';
import { exchangeRecord, GONE, messagesOf, NOT_PENDING, requestRecord } from './records';
import { findRequest, removeRequest, type SampleRequest } from './requests';
import { surrenderDetail } from './surrender';

const NOT_CANCELLABLE = 'This request can no longer be cancelled.';

/** The detail of a request without a form: a surrender, missing punches, a swap or a replacement. */
export function ownDetail(request: SampleRequest, context: LoggedInContext): OwnRequestDetail {
  const { store, session } = context;
  // A condition that fails spreads nothing, so each part appears only for requests it suits.
  return {
    mEasRequest: requestRecord(store, request, session.person),
    easRequestMsg: messagesOf(request, session.person),
    ...(request.type === 'Relinquish' && surrenderDetail(request, context)),
    ...(request.type === 'MissingPunch' && punchDetail(request, context)),
    ...(request.to && { mEasReplaceShiftRequest: exchangeRecord(store, request, session.person) }),
  };
}

export function deleteOwn(id: unknown, context: LoggedInContext): PortalReply {
  const request = findRequest(id, context);
  // This also catches an id that finds nothing, since undefined never equals a login. A request
  // that a colleague sent gets the same answer.
  if (request?.from !== context.session.person.login) return refuse(GONE);
  if (request.status !== 'P') return refuse(NOT_PENDING);
  removeRequest(context.store, request);
  return DONE;
}

export function askToCancel(form: ScheduleRequestData, context: LoggedInContext): CancelCheckReply {
  const request = findRequest(form.credential?.paramLong1, context);
  // The reason goes into `errorMsg` of an ordinary reply here, not through `refuse`.
  if (!request || !canCancel(request, context)) return { errorMsg: NOT_CANCELLABLE };
  const day = dateText(request.start, context.session.person);
  return { torConfirmMessage: `You may be scheduled again from ${day}.\\n\\nCancel this request?` };
}

export function cancelApproved(form: ScheduleRequestData, context: LoggedInContext): PortalReply {
  const request = findRequest(form.credential?.paramLong1, context);
  // Checked again because the request may have begun or changed since the question was asked. A
  // repeated call is refused too, as the status is no longer "A".
  if (!request || !canCancel(request, context)) return refuse(NOT_CANCELLABLE);
  request.status = 'C';
  return DONE;
}
