/*
 * Checks the order of the bidders and the rule for their badge.
 */
import { badgeOf, sortedBidders } from './bidders';

it('orders bidders by name or by their bids', () => {
  const bidders = [
    { bidSubmitId: 30, hrName: 'Ruiz, Ana' },
    { bidSubmitId: 4, hrName: 'Wagner, Tom' },
    { bidSubmitId: 100, hrName: 'Nair, Priya' },
  ];
  const ids = (order: 'name' | 'seniority') =>
    sortedBidders(bidders, order).map(({ bidSubmitId }) => bidSubmitId);
  // Sorted as texts, 100 would come before 30 and 4. The second line shows that ids are compared
  // as numbers.
  expect([ids('name'), ids('seniority')]).toEqual([
    [100, 30, 4],
    [4, 30, 100],
  ]);
});

const violationList = [{ constraintName: 'Rest', violationType: 3 }];

// With violations, the number 7 keeps its badge but the text '7' loses it.
it.each([
  [{ indivType: 7, violationList }, 'Flex'],
  [{ indivType: '8' }, 'Flex'],
  [{ indivType: '7', violationList }, ''],
  [{ indivType: 1 }, ''],
])('%j has the badge "%s"', (bidder, expected) => {
  expect(badgeOf({ flagByIndivType: 'Flex', ...bidder })).toBe(expected);
});
