/*
 * Feeds changed copies of one valid query to `isRepeatable` and expects false for a date that is
 * not text or an organization value that does not read as a number.
 */
import { expect, it } from 'vitest';
import { isRepeatable, type RequestListData } from './request-list';

const query = { startDate: '12/21/2026', endDate: null };

it.each<[boolean, object]>([
  [true, {}],
  [true, { orgSelector: { selectedOrgLevel: 3, selectedOrgsList: ['118', 20] } }],
  [false, { startDate: 7 }],
  [false, { endDate: { day: 1 } }],
  [false, { orgSelector: { selectedOrgLevel: 'store' } }],
  [false, { orgSelector: { selectedOrgsList: [{ id: 118 }] } }],
])('makes the next query from a list: %s for %j', (isPossible, changes) => {
  expect(isRepeatable({ ...query, ...changes } as RequestListData)).toBe(isPossible);
});
