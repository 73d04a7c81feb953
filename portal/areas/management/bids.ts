/*
 * Turns posted shifts with undecided bids into the list entries and the bid detail that a
 * supervisor sees. Listing and viewing both start from postsInFocus, so a post outside that focus
 * is not listed and is refused when asked for by id. Both share postRecord for the post itself,
 * while approving and denying go straight to the schedule's bid decisions.
 */
import type { BidRequestDetail, PostWithBids } from '@app/domain/management/bid-request';
import type { ManagementOperations } from '@app/domain/management/operations';
import type { RequestListItem } from '@app/domain/requests/request-list';
import { dateText, dateTimeText, inWords, weekdayTimeText } from '../../dates';
import { type LoggedInContext, type Operations, refuse } from '../../operations';
import { requestRecord } from '../requests/records';
import type { SampleRequest } from '../requests/requests';
import { approveBid, denyBid, pendingBids, postsInFocus } from '../schedule/bid-decisions';
import { bidDeadline, GONE, type OpenShift } from '../schedule/posted-shifts';
import { clock, labelsOf, timeOf } from '../schedule/shifts';
import { violationsOf } from '../schedule/violations';

const BORROWED = 7;

/** One entry for each posted shift that has a bid to decide. */
export function bidEntries(context: LoggedInContext): RequestListItem[] {
  const { store, session } = context;
  return postsInFocus(context).flatMap((post) => {
    const bids = pendingBids(store, post);
    // Posts without a pending bid drop out here, because flatMap flattens the empty array away.
    if (!bids.length) return [];
    // A post with three bids still makes one entry, and its first pending bid stands for the
    // request.
    const mrequest = requestRecord(store, bids[0], session.person);
    const remainTime = inWords(+bidDeadline(post) - Date.now());
    return { isBidRequest: true, mrequest, mbidPost: postRecord(post, context), remainTime };
  });
}

export const bidsForSupervisors: Partial<Operations<ManagementOperations>> = {
  viewBbRequestForSup: ({ paramLong1 }, context) => {
    const post = postsInFocus(context).find(({ id }) => id === Number(paramLong1));
    return post ? bidDetail(post, context) : refuse(GONE);
  },
  approveBidRequest: approveBid,
  denyBidRequest: denyBid,
};

function bidDetail(post: OpenShift, context: LoggedInContext): BidRequestDetail {
  const bidder = (bid: SampleRequest) => {
    const person = context.store.person(bid.from);
    // The flatMap over the pending bids drops a bidder whose person record is not found.
    if (!person) return [];
    // Someone from another department than the post's gets two more fields; for the others the
    // spread of false adds nothing.
    const isBorrowed = person.department !== post.department;
    return {
      bidSubmitId: bid.id,
      hrName: person.name,
      selectable: true,
      ...(isBorrowed && { indivType: BORROWED, flagByIndivType: 'Borrowed' }),
      violationList: violationsOf(context.store, person, post),
      bidSubmitEndOffsetStr: clock(post.end),
    };
  };
  return {
    message: '',
    mEasBbBidPost: postRecord(post, context),
    associateSelectorList: pendingBids(context.store, post).flatMap(bidder),
    selectedBidSubmitId: '',
    showLockMsg: false,
    showApproveAndDeny: true,
    canApprove: true,
    canDeny: true,
  };
}

function postRecord(post: OpenShift, { store, session }: LoggedInContext): PostWithBids {
  const { person } = session;
  const [start, end] = [post.start, post.end].map((hour) => timeOf(post, hour));
  const day = dateText(post.date, person);
  // Cuts the century from a date text that ends in a four-digit year: 03/09/2031 becomes 03/09/31,
  // since the pattern wants two digits right before the last two.
  const shortDay = day.replace(/\d\d(?=\d\d$)/, '');
  return {
    id: post.id,
    bidNum: pendingBids(store, post).length,
    scheduleStartEndTimeStr: `${shortDay} ${clock(post.start)} - ${clock(post.end)}`,
    scheduleStartFullDateStr: day,
    scheduleStartTimeStr: weekdayTimeText(start, person),
    scheduleEndTimeStr: weekdayTimeText(end, person),
    scheduleOrgName: labelsOf(store, post).orgName,
    ejcName: 'Associate',
    postedTimeStr: dateTimeText(timeOf({ date: store.day(-2) }, 14), person),
    endTimeStr: dateTimeText(bidDeadline(post), person),
    isPartialString: 'No',
  };
}
