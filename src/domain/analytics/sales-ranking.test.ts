/*
 * Pins how sales rankings and UPC quantities are read from the portal's keyed lists and delimited
 * strings. The ranking cases share DATA, whose uneven lists and two spellings of one department
 * are deliberate inputs; the quantity cases build small replies of their own.
 */
import {
  CATEGORY_TYPES,
  categoryRanking,
  categoryRankingByDepartment,
  itemRanking,
  itemRankingByDepartment,
  type RankedEntry,
  rankingCode,
  type SalesRankings,
  unitsOf,
} from './sales-ranking';
import { quantityDates, quantitySeries } from './upc-quantities';

/**
 * Names are numbered from 1 in list order, so an expected name shows which position was taken.
 */
const list = (name: string, ...sold: (number | string)[]): RankedEntry[] =>
  sold.map((desc2, index) => ({ name: `${name} ${index + 1}`, desc2, desc5: '12/24/2025' }));

/**
 * Keys join a source and a unit or category type, and the next level is the code from rankingCode.
 * Milk has a sixth entry to show that the ranking stops at five, and Beef has four so that Meat
 * falls short of a fifth.
 */
const DATA: SalesRankings = {
  upcArrayNew: {
    Store_Item: { 1: list('Milk', 12.5, 7, '1,234', '2,000.5', 9, 99) },
    'Dairy_& Frozen_Item': { 1: list('Yogurt', 1, 2, 3, 4, 5) },
    'Dairy & Frozen_Pound': { 1: list('Cheese', 1, 2, 3, 4, '1,000') },
    Meat_Pound: { 1: list('Beef', 1, 2, 3, 4) },
  },
  sourceTypeMap: { Store: ['Item', 'Pound'], 'Dairy_& Frozen': 'Pound;' },
  subDeptStr: 'Meat;Dairy_& Frozen;',
  categoryArrayNew: {
    All_category: { 1: list('Bread', 1, 2, 3) },
    Meat_volume_group: { 1: list('Roasts', 4, 8) },
    'Dairy_& Frozen_volume_group': { 1: list('Drinks', 6), 2: [] },
  },
  subDeptVGStr: 'Bakery;Meat;Dairy_& Frozen;',
};
const names = ({ entries }: { entries: { name: string; sold: number }[] }) =>
  entries.map(({ name, sold }) => [name, sold]);

it('numbers best and worst of the periods', () => {
  const codes = (['lastWeek', 'weekToDate', 'yesterday'] as const).flatMap((period) => [
    rankingCode('top', period),
    rankingCode('bottom', period),
  ]);
  expect(codes).toEqual(['1', '2', '3', '4', '5', '6']);
});

// The order comes from list positions, not from the amounts: 9 stands before 2000.5. Texts with
// thousands separators become numbers.
it('ranks the five items of a store or a department, the last of the list first', () => {
  expect(itemRanking(DATA, 'All', 'Item', '1').asOf).toBe('12/24/2025');
  expect(names(itemRanking(DATA, 'All', 'Item', '1'))).toEqual([
    ['Milk 5', 9],
    ['Milk 4', 2000.5],
    ['Milk 3', 1234],
    ['Milk 2', 7],
    ['Milk 1', 12.5],
  ]);
  // With a department set in the data, All yields that department's items instead of the store's.
  const dairy = { ...DATA, deptOrgType: 'Dairy & Frozen' };
  expect(itemRanking(dairy, 'All', 'Item', '1').entries[0].name).toBe('Yogurt 5');
  expect(itemRanking(DATA, 'All', 'Item', '3')).toEqual({ entries: [], asOf: '' });
});

// The units come as an array for Store and as delimited text for the dairy department; Meat has no
// entry and gives an empty list.
it.each([
  ['All', ['Item', 'Pound']],
  ['Dairy & Frozen', ['Pound']],
  ['Meat', []],
])('%s sells in %j', (department, units) => expect(unitsOf(DATA, department)).toEqual(units));

// The fifth Cheese sold 1,000 and the fifth Yogurt 5, so top takes the former and bottom the
// latter.
it('takes the fifth item of each department that has five, in its better or worse unit', () => {
  const top = itemRankingByDepartment(DATA, 'top', '1');
  const bottom = itemRankingByDepartment(DATA, 'bottom', '1');
  expect(top.entries).toMatchObject([{ name: 'Cheese 5', department: 'Dairy & Frozen' }]);
  expect(names(bottom)).toEqual([['Yogurt 5', 5]]);
});

// Bakery is named as a department but has no list, so it adds no row. Under code 2 the dairy list
// is empty and Meat has none, which leaves nothing.
it('ranks all categories, and takes the last one of each department', () => {
  expect(names(categoryRanking(DATA, 'All', CATEGORY_TYPES[0], '1'))).toHaveLength(3);
  expect(names(categoryRankingByDepartment(DATA, CATEGORY_TYPES[2], '1'))).toEqual([
    ['Drinks 1', 6],
    ['Roasts 2', 8],
  ]);
  expect(names(categoryRankingByDepartment(DATA, CATEGORY_TYPES[2], '2'))).toEqual([]);
});

it('finds the UPC before the first colon', () => {
  const desc4 = '411800001010: Milk: whole';
  const data = { upcArrayNew: { Store_Item: { 1: [{ name: 'Milk', desc4 }] } } };
  expect(itemRanking(data, 'All', 'Item', '1').entries[0].upc).toBe('411800001010');
});

// A_1_1 is also the beginning of A_1_10, so matching by prefix could mix 3 with 1,500. B has no
// value for 1/1 and gets 0. Sources and dates arrive out of order and come back sorted.
it('matches a quantity by its whole source and date', () => {
  const reply = {
    upcQtySourceStr: 'B;A;',
    upcQtyDateStr: '1_10;1_1;',
    upcQtyArray: ['A_1_1=3', 'A_1_10=1,500', 'B_1_10=7'],
  };
  expect(quantityDates(reply)).toEqual(['1/1', '1/10']);
  expect(quantitySeries(reply)).toMatchObject([
    { source: 'A', values: [3, 1500] },
    { source: 'B', values: [0, 7] },
  ]);
});

// Sorted as text, 01/02/2027 would come before 12/30/2026, so the year has to count first. Days
// without a quantity are filled with 0.
it('draws January after the December before it', () => {
  const upcQtyDateStr = '01_02_2027;12_30_2026;12_31_2026;';
  const reply = { upcQtySourceStr: 'A;', upcQtyDateStr, upcQtyArray: ['A_12_31_2026=5'] };
  expect(quantityDates(reply)).toEqual(['12/30/2026', '12/31/2026', '01/02/2027']);
  expect(quantitySeries(reply)[0].values).toEqual([0, 5, 0]);
});
