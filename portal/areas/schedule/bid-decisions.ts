/*
 * Lets a supervisor decide on the bids for posted shifts: approve one, deny one, or withdraw the
 * post with all its bids. approveBid and denyBid first call chosenBid, which returns either the
 * bid with its post or a text that says why not. Decisions are written straight into the stored
 * bids and posts, where a bid counts as pending while its status is P. Once a post is closed,
 * postsInFocus leaves it out, so its bids can no longer be chosen.
 */
import type { ScheduleViolation } from '@app/domain/master-schedule/violation';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import { DONE, type LoggedInContext, refuse } from '../../operations';
import type { Store } from '../../store';
import { isSupervisor, supervisedStores } from '../requests/employee';
import { requests, type SampleRequest, type Status } from '../requests/requests';
import { type OpenShift, openShifts } from './posted-shifts';
import { addShift } from './shifts';
import { notAllowed, violationsOf, withTicks } from './violations';

/** The ticked violations come either with each bidder, or in one list for all bidders. */
interface BidDecision extends PortalReply {
  /**
   * The id of the bid request. It may arrive as text, so it is compared through Number; null, 0
   * and an empty text count as no selection.
   */
  selectedBidSubmitId?: number | string | null;
  associateSelectorList?:
    | {
        bidSubmitId?: unknown;
        associateId?: unknown;
        violationList?: ScheduleViolation[] | null;
      }[]
    | null;
  /**
   * The list for all bidders. ticksOf picks the entries of the chosen bidder by associateId.
   */
  violationList?: ScheduleViolation[] | null;
}

/** The posted shifts that the caller can assign. */
export function postsInFocus(context: LoggedInContext): OpenShift[] {
  const stores = supervisedStores(context);
  return context.store
    .records(openShifts)
    .filter((post) => !post.isClosed && stores.includes(post.store));
}

export function pendingBids(store: Store, post: OpenShift): SampleRequest[] {
  return store
    .records(requests)
    .filter(({ bidPostId, status }) => bidPostId === post.id && status === 'P');
}

/** Gives the shift to the chosen bidder; the other bids on it are denied. */
export function approveBid(detail: BidDecision, context: LoggedInContext): PortalReply {
  const found = chosenBid(detail, context);
  if (typeof found === 'string') return refuse(found);
  const { store } = context;
  const { bid, post } = found;
  const bidder = store.person(bid.from);
  if (!bidder) return refuse('This employee has left.');
  // The violations are worked out from the schedule at this moment; the form contributes only its
  // ticks.
  const violations = withTicks(violationsOf(store, bidder, post), ticksOf(detail, bid));
  // Only the first open violation is named, so a supervisor may meet several of them one after the
  // other.
  const [open] = notAllowed(violations);
  if (open) return refuse(`This violation is not allowed: ${open.constraintName}.`);

  // All refusals lie above and the changes start below, so a refused approval leaves the schedule,
  // the post and the bids as they were. The chosen bid is still pending here and has to be taken
  // out by identity, or it would be denied after its approval.
  const others = pendingBids(store, post).filter((one) => one !== bid);
  addShift(store, bidder, post);
  post.isClosed = true;
  decide(bid, 'A', context);
  for (const other of others) decide(other, 'D', context, 'The shift went to a colleague.');
  return DONE;
}

export function denyBid(detail: BidDecision, context: LoggedInContext): PortalReply {
  const found = chosenBid(detail, context);
  if (typeof found === 'string') return refuse(found);
  decide(found.bid, 'D', context);
  return DONE;
}

/** Closes a posted shift and denies all bids on it. */
export function withdrawPost(post: OpenShift, context: LoggedInContext): void {
  // The caller must pass a post that the user may withdraw, such as one from postsInFocus, because
  // the role is not checked here.
  const bids = pendingBids(context.store, post);
  post.isClosed = true;
  for (const bid of bids) decide(bid, 'D', context, 'The shift was withdrawn.');
}

/** The bid with its post, or why it cannot be decided. */
function chosenBid({ selectedBidSubmitId }: BidDecision, context: LoggedInContext) {
  if (!isSupervisor(context)) return 'You may not decide on bids.';
  if (!Number(selectedBidSubmitId)) return 'Please select an employee.';
  // The search covers only the open posts of the supervised stores. A bid on another store's post
  // therefore gets the same answer as one already decided.
  for (const post of postsInFocus(context)) {
    const bid = pendingBids(context.store, post).find(
      ({ id }) => id === Number(selectedBidSubmitId),
    );
    if (bid) return { bid, post };
  }
  return 'This bid is no longer pending.';
}

function ticksOf(detail: BidDecision, bid: SampleRequest): ScheduleViolation[] {
  const bidder = detail.associateSelectorList?.find(
    ({ bidSubmitId }) => Number(bidSubmitId) === bid.id,
  );
  // If the bidder is not in the selector list, Number(undefined) is NaN, which equals nothing, so
  // no tick of the common list is taken.
  const ofAll = (detail.violationList ?? []).filter(
    ({ associateId }) => Number(associateId) === Number(bidder?.associateId),
  );
  return [...(bidder?.violationList ?? []), ...ofAll];
}

function decide(
  bid: SampleRequest,
  status: Status,
  { session }: LoggedInContext,
  reason?: string,
): void {
  bid.status = status;
  // The bidder sees this when opening the bid: bidRecord shows the decider, the time and the
  // reason.
  bid.decision = { by: session.person.login, at: new Date(), reason };
}
