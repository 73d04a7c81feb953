/*
 * Shows employees the posted shifts they can bid on, and saves, shows and withdraws their bids.
 * postsInReach decides which posts a user can see, and every lookup of a post goes through it. A
 * bid is a request of type ShiftBid that points to its post by bidPostId, so ownBid finds it by
 * request id and bidOn by post. What the user may do next follows from these two: a post with a
 * bid offers no new one, and only a pending bid can be withdrawn.
 */
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { BidDetail, BidRequest } from '@app/domain/schedule/bid';
import { formatDuration } from '@app/domain/schedule/merged-shifts';
import type { BidPost } from '@app/domain/schedule/schedule';
import type { Credential } from '@app/domain/session/credential';
import { dateTimeText, weekdayTimeText } from '../../dates';
import { DONE, type LoggedInContext, refuse } from '../../operations';
import { pendingTime, statusOf } from '../requests/records';
import { addRequest, removeRequest, requests, type SampleRequest } from '../requests/requests';
import { offsetTool } from './offsets';
import { bidDeadline, GONE, type OpenShift, openShifts } from './posted-shifts';
import { clock, dayNumber, labelsOf, paidHours, shiftsOf, timeOf } from './shifts';

/**
 * Matches by day number, so the time of day in either date plays no part.
 */
export function postsOn(date: Date, context: LoggedInContext): BidPost[] {
  return postsInReach(context)
    .filter((shift) => !shift.isClosed && dayNumber(shift.date) === dayNumber(date))
    .map((shift) => postOf(shift, context));
}

export function findBid(bidPostId: unknown, context: LoggedInContext): BidDetail {
  const shift = postsInReach(context).find(({ id }) => id === Number(bidPostId));
  // A closed post still opens for a user who has bid on it, so that the outcome can be read; for
  // others it is gone.
  if (!shift || (shift.isClosed && !bidOn(shift, context))) return refuse(GONE);
  const {
    store,
    session: { person },
  } = context;
  const [start, end] = [shift.start, shift.end].map((hour) => timeOf(shift, hour));
  const text = (date: Date) => dateTimeText(date, person);
  const withWeekday = (date: Date) => weekdayTimeText(date, person);
  const post = postOf(shift, context);
  const bid = bidOn(shift, context);
  return {
    message: '',
    mcurBidPost: {
      ...post,
      scheduleStartTimeStr: withWeekday(start),
      scheduleEndTimeStr: withWeekday(end),
      shiftDurationStr: post.schDurationStr,
      scheduleOrgName: post.orgName,
      ejcName: 'Associate',
      postedTimeStr: withWeekday(timeOf({ date: store.day(-2) }, 14)).replace(/\/\d{4}/, ''),
      endTimeStr: text(bidDeadline(shift)),
      isPartialString: 'No',
      transientBidStartDateTimeStr: text(start),
      transientBidEndDateTimeStr: text(end),
    },
    mrequest: bid
      ? { ...bidRecord(bid, context), actionDate: text(bidDeadline(shift)) }
      : { requestId: null },
    requestLogList: [],
    startOffsetTool: offsetTool(shift, shift.start),
    endOffsetTool: offsetTool(shift, shift.end),
    isRequireEmployeeAck: !!shift.condition,
    employeeAckText: shift.condition,
  };
}

/**
 * Translates the request id into the id of its post. If the user has no such bid, findBid gets
 * undefined, which becomes NaN, matches no post and leads to the usual refusal.
 */
export function findOwnBid({ paramLong1 }: Credential, context: LoggedInContext): BidDetail {
  return findBid(ownBid(paramLong1, context)?.bidPostId, context);
}

export function saveBid({ mcurBidPost }: BidDetail, context: LoggedInContext): PortalReply {
  const {
    store,
    session: { person },
  } = context;
  const shift = postsInReach(context).find(({ id }) => id === mcurBidPost?.bidPostId);
  if (!shift || shift.isClosed) return refuse(GONE);
  // bidOn ignores the status, so a denied bid also blocks a second one. Only withdrawBid, which
  // removes the request, makes room for a new bid.
  if (bidOn(shift, context)) return refuse('You have bid on this shift already.');
  // Shifts that only touch do not clash. With a shift from 9 to 17 and a post from 17 to 22, 17 <
  // 17 is false and the bid goes through; a post from 16 to 22 is refused, as 9 < 22 and 16 < 17.
  if (
    shiftsOf(store, person, shift.date).some(
      ({ start, end }) => start < shift.end && shift.start < end,
    )
  )
    return refuse('You are scheduled at that time.');
  // The request keeps a copy of the post as it was at the time of the bid, while bidPostId leads
  // to the live post with its isClosed mark.
  addRequest(store, {
    from: person.login,
    type: 'ShiftBid',
    start: shift.date,
    end: shift.date,
    shift: { ...shift },
    bidPostId: shift.id,
  });
  return DONE;
}

export function withdrawBid({ credential }: BidDetail, context: LoggedInContext): PortalReply {
  const bid = ownBid(credential?.paramLong1, context);
  // An id that finds no own bid ends here too, since its status is undefined.
  if (bid?.status !== 'P') return refuse('This bid is no longer pending.');
  // The request is removed, not marked, so the post offers a new bid again.
  removeRequest(context.store, bid);
  return DONE;
}

function postsInReach({ store, session }: LoggedInContext): OpenShift[] {
  const home = store.homeOrg(session.person);
  return store.records(openShifts).filter(({ store: place, reach }) => {
    // In the user's own store, a post without a reach and one for the district are both visible;
    // one for the others is not.
    if (place === home.id) return reach !== 'others';
    // In another store, a post needs a reach, and both stores must have the same parent. A post
    // without a reach therefore stays within its own store.
    return !!reach && store.org(place).parent === home.parent;
  });
}

function ownBids({ store, session }: LoggedInContext): SampleRequest[] {
  return store
    .records(requests)
    .filter(({ from, type }) => from === session.person.login && type === 'ShiftBid');
}

function ownBid(requestId: unknown, context: LoggedInContext): SampleRequest | undefined {
  return ownBids(context).find(({ id }) => id === Number(requestId));
}

/**
 * Expects at most one bid per user and post, which saveBid ensures by refusing a second.
 */
function bidOn({ id }: OpenShift, context: LoggedInContext): SampleRequest | undefined {
  return ownBids(context).find(({ bidPostId }) => bidPostId === id);
}

/**
 * The times are hours as fractions, such as 17.75 for a quarter to six in the evening. The paid
 * hours are multiplied by 60 because the duration is formatted from minutes.
 */
function postOf(shift: OpenShift, context: LoggedInContext): BidPost {
  return {
    bidPostId: shift.id,
    schTimeStr: `${clock(shift.start)} - ${clock(shift.end)}`,
    schDurationStr: formatDuration(paidHours(context.store, shift) * 60),
    isShowNewBidRequest: !bidOn(shift, context),
    isPremiumPay: !!shift.premium,
    ...labelsOf(context.store, shift),
  };
}

function bidRecord(
  bid: SampleRequest,
  { store, session: { person } }: LoggedInContext,
): BidRequest {
  // A pending bid has no decision yet. Without one, or if the decider is not found, the record
  // leaves out all fields about the processing.
  const { decision } = bid;
  const decider = store.person(decision?.by ?? '');
  return {
    requestId: bid.id,
    canDelete: bid.status === 'P',
    submitDateStr: dateTimeText(bid.sent, person),
    associateName: person.name,
    orgName: store.homeOrg(person).name,
    positionName: store.company.positions.find((position) => position.id === person.position)?.name,
    ...statusOf(bid),
    transientPendingTime: pendingTime(bid),
    ...(decision &&
      decider && {
        processDateStr: dateTimeText(decision.at, person),
        processAssociateName: decider.name,
        processOrgName: store.homeOrg(decider).name,
        processEjcName: store.company.positions.find(({ id }) => id === decider.position)?.name,
        reasonDesc: decision.reason,
      }),
  };
}
