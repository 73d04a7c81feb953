/*
 * Presents requests between two colleagues and carries out the answer. The record functions build
 * the reply for one kind of request and use `rightsOn` to say which actions to offer. Accepting,
 * denying and withdrawing all go through `change`, which checks the same rights again before
 * anything is altered. A yes leads from 'PA' to 'P' or 'A' and a no to 'D', while a withdrawn
 * request is removed. Accepting can also reach into the schedule, by changing a shift or granting
 * a share.
 */
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type {
  ColleagueRequest,
  EditedShift,
  ScheduleEditRequest,
  ShareRequestDetail,
} from '@app/domain/requests/request-details';
import { dateText, dateTimeText } from '../../dates';
import { DONE, type LoggedInContext, refuse } from '../../operations';
import type { Store } from '../../store';
import { shares } from '../schedule/sharing';
import { findShift, type Hours } from '../schedule/shifts';
import { STATUSES, TYPE_NAMES } from './catalogue';
import {
  exchangeRecord,
  GONE,
  nameOf,
  NOT_PENDING,
  outdated,
  pendingTime,
  requestRecord,
  segmentOf,
  statusOf,
} from './records';
import { findRequest, removeRequest, type SampleRequest } from './requests';

/* Requests that a colleague answers: swaps, replacements, shared schedules and changed shifts. */

export function rightsOn({ from, to, status }: SampleRequest, { session }: LoggedInContext) {
  // The sender may delete and the receiver may answer; anybody else gets neither right.
  const [isFromMe, isToMe] = [from, to].map((login) => login === session.person.login);
  // 'PA' is the state before the colleague's answer and 'P' the one before the supervisor's
  // decision. Both are shown as 'Pending', so the code has to be compared, not the name.
  const waits = status === 'PA';
  return { isFromMe, isToMe, canAnswer: waits && isToMe, canDelete: waits && isFromMe };
}

/** The record's status is the colleague's answer; the supervisor's decision is inside it. */
export function colleagueRecord(
  request: SampleRequest,
  context: LoggedInContext,
): ColleagueRequest {
  const { store, session } = context;
  const { answer, decision } = request;
  const { canAnswer } = rightsOn(request, context);
  // The order of the spreads matters: a yes overrides the status from `exchangeRecord`. Without a
  // yes the spread adds nothing and that status stands.
  return {
    ...exchangeRecord(store, request, session.person),
    ...(answer?.isYes && { requestStatusCode: 'A', requestStatusDesc: 'Accepted' }),
    canAccepted: canAnswer,
    canDenied: canAnswer,
    transientPendingTime: pendingTime(request),
    processDateStr: answer ? dateTimeText(answer.at, session.person) : null,
    mEasReqeust: {
      ...requestRecord(store, request, session.person),
      reasonDesc: decision?.reason,
    },
  };
}

export function shareRecord(request: SampleRequest, context: LoggedInContext): ShareRequestDetail {
  const { store, session } = context;
  const { isFromMe, canAnswer, canDelete } = rightsOn(request, context);
  // The sender is the one who wants to look and the receiver owns the schedule. `acceptRequest`
  // and `dropShare` assign the roles in the same way.
  const [viewer, owner] = [request.from, request.to].map((login) => nameOf(store, login));
  return {
    ...requestRecord(store, request, session.person),
    requestTypeShowName: TYPE_NAMES[request.type],
    requestStatusShowName: STATUSES[request.status].name,
    showTitle: isFromMe ? `To see the schedule of ${owner}` : `${viewer} asks to see your schedule`,
    sharedAssociateName: owner,
    canApprove: canAnswer,
    canDeny: canAnswer,
    canDelete,
  };
}

export function editRecord(request: SampleRequest, context: LoggedInContext): ScheduleEditRequest {
  const { store, session } = context;
  const { canAnswer } = rightsOn(request, context);
  // Gives a list of one shift, or an empty list if the request has none on that side.
  const listed = (hours?: Hours): EditedShift[] => {
    if (!hours) return [];
    const department = store.company.departments.find(({ id }) => id === hours.department);
    // The job is named after the first subdepartment of the shift's department, and has no name if
    // the department is unknown.
    const job = { subDeptName: department?.sub[0], payTypeName: 'Regular' };
    const dayCalStartDate = dateText(hours.date, session.person);
    return [{ ...segmentOf(store, hours), ...job, dayCalStartDate }];
  };
  // The fields of `statusOf` replace those of the same name from `requestRecord`. A request
  // without an end counts as ending on its first day.
  return {
    ...requestRecord(store, request, session.person),
    ...statusOf(request),
    startDateStr: dateText(request.start, session.person),
    endDateStr: dateText(request.end ?? request.start, session.person),
    submitHrName: nameOf(store, request.from),
    submitDesc: request.messages?.[0]?.content,
    processDateStr: request.answer ? dateTimeText(request.answer.at, session.person) : null,
    originalScheduleList: listed(request.shift),
    newScheduleList: listed(request.otherShift),
    canApprove: canAnswer,
    canDeny: canAnswer,
  };
}

/** A swap or a replacement goes on to the supervisor; the other kinds take effect at once. */
export function acceptRequest(id: unknown, context: LoggedInContext): PortalReply {
  const known = findRequest(id, context);
  // Only a waiting request is tested for being outdated. One that is missing or already answered
  // falls through to `change`, which has its own refusals for these cases.
  const problem = known?.status === 'PA' && outdated(context.store, known);
  if (problem) return refuse(problem);
  return change(id, 'canAnswer', context, (request) => {
    const { store } = context;
    request.answer = { isYes: true, at: new Date() };
    request.status = request.type === 'Swap' || request.type === 'Replace' ? 'P' : 'A';
    // The shift itself changes only now, on acceptance; until then the new hours exist just in the
    // request.
    if (request.type === 'ScheduleEdit') applyEdit(store, request);
    if (request.type !== 'ShareSchedule' || !request.to) return;
    // An existing entry for this owner and viewer is taken out first, so that the granted one
    // replaces it and does not stand beside it.
    dropShare(store, request);
    store.records(shares).push({ owner: request.to, viewer: request.from, granted: true });
  });
}

/**
 * The denied request is kept with its answer. For kinds other than a shared schedule `dropShare`
 * does nothing.
 */
export function denyRequest(id: unknown, context: LoggedInContext): PortalReply {
  return change(id, 'canAnswer', context, (request) => {
    request.answer = { isYes: false, at: new Date() };
    request.status = 'D';
    dropShare(context.store, request);
  });
}

/**
 * Open to the sender only, and only until the colleague has answered. Unlike a denial, it leaves
 * no request behind.
 */
export function withdrawRequest(id: unknown, context: LoggedInContext): PortalReply {
  return change(id, 'canDelete', context, (request) => {
    removeRequest(context.store, request);
    dropShare(context.store, request);
  });
}

/**
 * Runs `apply` only after the request is found, still waits and gives this user the named right,
 * so the callbacks need no checks of their own.
 */
function change(
  id: unknown,
  right: 'canAnswer' | 'canDelete',
  context: LoggedInContext,
  apply: (request: SampleRequest) => void,
): PortalReply {
  const request = findRequest(id, context);
  if (!request) return refuse(GONE);
  // Has to come before the check of rights: `rightsOn` grants nothing once the status is not 'PA',
  // and the user would be told that it is up to the colleague.
  if (request.status !== 'PA') return refuse(NOT_PENDING);
  if (!rightsOn(request, context)[right]) return refuse('That is up to your colleague.');
  apply(request);
  return DONE;
}

/**
 * Overwrites start and end on the planned shift itself and leaves its other fields alone. If that
 * shift is no longer found, or the request holds no new hours, nothing happens.
 */
function applyEdit(store: Store, { shift, otherShift }: SampleRequest): void {
  const planned = findShift(store, shift?.id);
  if (planned && otherShift)
    Object.assign(planned, { start: otherShift.start, end: otherShift.end });
}

function dropShare(store: Store, { type, from, to }: SampleRequest): void {
  const all = store.records(shares);
  const index = all.findIndex(({ owner, viewer }) => owner === to && viewer === from);
  // The test of the index is needed because `splice` with -1 would remove the last entry, which
  // belongs to another pair.
  if (type === 'ShareSchedule' && index >= 0) all.splice(index, 1);
}
