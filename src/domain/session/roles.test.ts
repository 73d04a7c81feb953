/*
 * Checks how a store is told apart from "all roles" when both have the same id, and how people are
 * sorted for a reduced role.
 */
import { focusKey, isCurrentFocus } from './focus';
import { byLabel } from './reduced-role';
import type { UserInfo } from './user-info';

/**
 * The cast allows a focus id as text and a credential reduced to the fields that the check reads.
 */
const user = (focusId: unknown, allRole?: boolean) =>
  ({ credential: { associateId: 1, focusId, allRole } }) as Pick<UserInfo, 'credential'>;

it.each([
  ['the store', 118, '118', user(118, false), true],
  ['the store with its id as text', 118, '118', user('118'), true],
  ['another store', 121, '121', user(118, false), false],
  ['all roles in one store', 118, 'ALL', user(118, false), false],
  ['all roles', 118, 'ALL', user(118, true), true],
  ['one store in all roles', 118, '118', user(118, true), false],
  ['any store without a user', 118, '118', null, false],
])('%s is the current focus: %s', (_case, id, idString, who, isCurrent) =>
  expect(isCurrentFocus({ id, idString, name: '' }, who)).toBe(isCurrent),
);

it('tells a store from all roles with the same id', () => {
  const keys = ['118', 'ALL', null].map((idString) => focusKey({ id: 118, idString, name: '' }));
  expect(keys).toEqual(['118:118', '118:ALL', '118:']);
});

// The values are the original positions: "Ana" (2) comes before both "Zoe" (1, then 3), and "ana"
// (0) is last because lower case letters have higher code units.
it('sorts people code unit by code unit and keeps namesakes in order', () => {
  const people = ['ana', 'Zoe', 'Ana', 'Zoe'].map((label, value) => ({ value, label }));
  expect(byLabel(people).map(({ value }) => value)).toEqual([2, 1, 3, 0]);
});
