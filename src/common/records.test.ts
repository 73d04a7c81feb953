/*
 * Checks the helpers for loosely typed records, above all that ids and flags count the same as
 * text and as their own type. The lookup and filter cases share one store list, which mixes both
 * forms and is not changed by them.
 */
import {
  clone,
  getBoolean,
  getItemsByIds,
  getItemsJoinName,
  hasProperty,
  isNullOrEmpty,
  leavesOut,
  paging,
} from './records';

const stores = [
  { label: 'Dunvale', value: 121 },
  { label: 'Harrow', value: '122' },
  { label: 'Kelso', value: 123 },
];

it('copies records to the last leaf', () => {
  const record = { list: [{ id: 1 }], none: null };
  const copy = clone(record);
  // With a shallow copy the inner object would be shared, and this write would show in the record.
  copy.list[0].id = 2;
  expect(record).toEqual({ list: [{ id: 1 }], none: null });
});

it('tells nothing from zero and false', () => {
  expect([null, undefined, ''].every(isNullOrEmpty)).toBe(true);
  expect([0, false, ' ', []].some(isNullOrEmpty)).toBe(false);
  expect([hasProperty({ tempDate: undefined }, 'tempDate'), hasProperty(null, 'tempDate')]).toEqual(
    [true, false],
  );
});

it.each([
  [true, false, true],
  ['true', false, true],
  ['false', true, false],
  ['yes', false, false],
  [null, true, true],
])('reads the flag %s, else %s', (value, whenNeither, expected) => {
  expect(getBoolean(value, whenNeither)).toBe(expected);
});

it('finds items by ids that are numbers or text', () => {
  // The result follows the order of the stores, not of the ids.
  expect(getItemsJoinName(getItemsByIds(stores, ['123', 122]))).toBe('Harrow, Kelso');
  expect(getItemsByIds(stores, '121')).toEqual([stores[0]]);
  expect(getItemsByIds(null, [1])).toEqual([]);
});

it('cuts lists into pages', () => {
  expect(paging([1, 2, 3, 4, 5], 2)).toEqual([[1, 2], [3, 4], [5]]);
  expect(paging([], 2)).toEqual([]);
});

// Three ids match three stores, and 3 < 3 is false, so nothing is left out; '122' alone matches
// one, and 1 < 3 is true.
it.each([
  [null, false],
  [[], false],
  [[0, 121], false],
  [[121, '122', '123'], false],
  [[121], true],
  ['122', true],
])('tells from the choice %j whether a filter leaves something out', (chosen, expected) => {
  expect(leavesOut(stores, chosen)).toBe(expected);
});
