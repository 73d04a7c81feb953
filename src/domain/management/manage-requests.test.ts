/*
 * Checks how a list's query is narrowed on both sides of level 20.
 */
import { expect, it } from 'vitest';
import { buildManageRequestCategories, buildManageRequestFilter } from './manage-requests';

const [openShifts] = buildManageRequestCategories({}, false).categories;

// From level 20 the old statusId of 1 stays, and only statusIds carries the 3.
it.each([
  [19, { statusId: 3, statusIds: [3], requestTypeId: 6 }],
  [20, { statusId: 1, statusIds: [3], requestTypeId: 6, requestTypeIds: [6] }],
])('narrows the list to the pending bids at level %i', (needServerCodeVersion, expected) => {
  const list = { statusId: 1, filterBidOnly: true };
  const options = { needServerCodeVersion, statusId: 3, category: openShifts };
  expect(buildManageRequestFilter(list, options)).toEqual(expected);
  // The filter works on a copy, so the caller's list keeps even filterBidOnly, which the result
  // drops.
  expect(list).toEqual({ statusId: 1, filterBidOnly: true });
});
