import type { Bidder } from '@app/domain/management/bid-request';

export type BidderOrder = 'name' | 'seniority';

/** The portal numbers the bids by the seniority of those who made them. */
export function sortedBidders(bidders: readonly Bidder[], order: BidderOrder): Bidder[] {
  const byName = ({ hrName = '' }: Bidder, other: Bidder) =>
    hrName.localeCompare(other.hrName ?? '');
  const byId = (one: Bidder, other: Bidder) => Number(one.bidSubmitId) - Number(other.bidSubmitId);
  return [...bidders].sort(order === 'name' ? byName : byId);
}

/** The label beside the name of some kinds of bidder. If `indivType` is a text, violations take the label's place. */
export function badgeOf({ indivType, flagByIndivType, violationList }: Bidder): string {
  const hasBadge = [7, 8].includes(Number(indivType));
  const isShown = typeof indivType === 'number' || !violationList?.length;
  return hasBadge && isShown ? (flagByIndivType ?? '') : '';
}
