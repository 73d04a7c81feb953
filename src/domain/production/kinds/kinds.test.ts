/*
 * Checks the rules of each kind of record through the functions that the screens call: showing an
 * item, settling it, checking the list, and converting records for sending and back. Most cases
 * start from one sample item and override only the fields that matter. Production is also run
 * through the merge of two users' records, and conversion through the entry and editing of pairs.
 */
import type { ImsUpcInfo } from '../item';
import { mergedRecords } from '../merged-records';
import { listEnvelope, totalByUnit } from '../summary';
import { conversion, FRESH_SIDES, withItem, withPair } from './conversion';
import { cycleCounts } from './cycle-counts';
import { inventory } from './inventory';
import type { Settled } from './item-kind';
import { offlineItem, production, withBatchValue } from './production';
import { shrink, soldByRetail } from './shrink';

/**
 * Defaults to a valid, named item with id 7 and quantity 2, so a failing check can be put down to
 * the overridden field.
 */
const item = (fields: Partial<ImsUpcInfo> = {}): ImsUpcInfo => ({
  itemId: 7,
  itemName: 'Rolls',
  upc: '4711',
  unitOfSize: 'Ea',
  qty: 2,
  timestamp: 5,
  ...fields,
});
/**
 * Reduces both results of settling to one value, so that a table can expect either a record or a
 * problem key.
 */
const outcome = (settled: Settled) =>
  settled.problem === undefined ? settled.record : settled.problem;

it('totals by unit, in the order of appearance', () => {
  const records = [
    item({ qty: '2' }),
    item({ qty: 1.5, unitOfSize: 'Lb' }),
    item({ qty: 0.5 }),
    item({ qty: 'x', unitOfSize: 'ea' }),
  ];
  // The 2 and 0.5 "Ea" make 2.5, shown as 3. The lower-case "ea" forms a group of its own, where
  // the unreadable "x" counts as 0.
  expect(totalByUnit(records, (record) => record.unitOfSize)).toBe('3 ea. & 1.50 lbs. & 0.00');
});

describe('production', () => {
  const batches = [{ actualProduction: 4 }, {}];

  it("adds a label's weight to the first batch and the item, and sums the batches after a change", () => {
    // The label's 1.25 goes on top of the recorded 4 in the first batch, and on top of the item's
    // own 4. The second batch has nothing recorded and starts at 0.
    const shown = production.show(
      item({ qty: 4, extra: { weight: 1.25 }, batchProdList: batches }),
      [],
    );
    expect(shown).toMatchObject({
      qty: 5.25,
      batchProdList: [{ value: 5.25, qty: 0 }, { value: 0 }],
    });
    // Setting the second batch to 3 makes the item's quantity 5.25 + 3 = 8.25.
    expect(outcome(production.settle(withBatchValue(shown, 1, '3')))).toMatchObject({
      qty: 8.25,
      batchProdList: [{ value: 5.25 }, { value: 3 }],
    });
  });

  it('shows the record of an item that another code has found before', () => {
    const record = item({ qty: 9 });
    // The codes differ but the id is the same. `toBe` asks for the very record, not a copy with
    // something added.
    expect(production.show(item({ upc: '04711' }), [record])).toBe(record);
  });

  // A batch with a store id but no calendar or item id is incomplete, while one with none of the
  // three passes. The offline item may be submitted although it has no quantity yet.
  it.each([
    [[], 'submit', 'NothingToSave'],
    [[], 'finalize', 'NothingToFinalize'],
    [[item({ upc: '47a' })], 'submit', 'InvalidItem'],
    [[item({ itemId: 0 })], 'submit', 'InvalidItem'],
    [[offlineItem('00123')], 'submit', undefined],
    [[item({ qty: '' })], 'finalize', 'Incomplete'],
    [[item({ batchProdList: [{ value: 1, storeId: 118 }] })], 'finalize', 'Incomplete'],
    [[item({ batchProdList: [{ value: 1 }] })], 'finalize', undefined],
  ] as const)('checks its records (%#)', (records, action, problem) => {
    expect(production.problem?.(records, action)?.split('.').at(-1)).toBe(problem);
  });

  // The columns are the last known state, this user's version, the version now on the server, and
  // the result. In the second row both users changed the first batch, so the newer 4 beats 2; the
  // other two batches were each changed on one side only, which keeps 3 and 6.
  it.each([
    ['both, where each has baked another batch', [0, 0], [12, 0], [0, 5], [12, 5]],
    ['the newer figure of one batch, and both others', [1, 1, 1], [2, 3, 1], [4, 1, 6], [4, 3, 6]],
  ])('keeps %s', (_case, ...versions) => {
    // The position in the row serves as the timestamp, which makes the current version newer than
    // the one made here.
    const [known, made, current, expected] = versions.map((values, timestamp) =>
      item({
        timestamp,
        batchProdList: values.map((value, at) => ({ offsetId: at + 1, value })),
        qty: values.reduce((sum, value) => sum + value, 0),
      }),
    );
    const { qty, batchProdList } = expected;
    // The quantity is compared too, since it has to follow the merged batches: 12 + 5 = 17 and 4 +
    // 3 + 6 = 13.
    expect(mergedRecords(production, { made: [made], known: [known] }, [current])).toMatchObject([
      { qty, batchProdList },
    ]);
  });

  it('sends no batches as null', () => {
    // The name contains the time of creation, so only its form can be matched.
    expect(listEnvelope(production, 118, 'submit', [item({ batchProdList: [] })])).toEqual({
      name: expect.stringMatching(
        /^Record Production Task, Created on: \w{3}, \d\d \w{3} \d{4} [\d:]{8} GMT$/,
      ),
      type: 1,
      orgId: 118,
      action: 'submit',
      extra: { app: 'Kerova', isDeltaData: true },
      recordList: [
        { reasonId: null, retail: 0, timestamp: 5, itemId: 7, qty: 2, upc: '4711', extra: null },
      ],
    });
  });
});

describe('shrink', () => {
  const reason = { value: 3, label: 'Spoiled' };
  // The label says 12 for a weight of 2, although 2 × 5.99 is 11.98. This gap shows whether a
  // price was taken from the label or calculated.
  const labelled = item({
    retail: 5.99,
    retailUom: 'b',
    totalPrice: 12,
    totalPriceFromBarcode: true,
    extra: { weightByRetail: 2 },
    batchProdList: [{ offsetId: 3 }, { offsetId: 1 }],
  });
  const shown = shrink.show(soldByRetail(labelled), []);

  it("keeps the label's price for the label's quantity, also after a change was taken back", () => {
    // At 3 the price is calculated as 3 × 5.99 = 17.97. The batches come out ordered by offsetId,
    // with the whole quantity in the first.
    const changed = outcome(shrink.settle({ ...shown, qty: '3' }, reason)) as ImsUpcInfo;
    expect(changed).toMatchObject({
      totalPrice: '17.97',
      changeScanResult: true,
      showRetailUomStr: 'Lb',
      reasonName: 'Spoiled',
      batchProdList: [
        { offsetId: 1, qty: 3, value: 3 },
        { offsetId: 3, value: 0 },
      ],
    });
    // Back at 2 the label's 12 must return, not 11.98, even though the record held 17.97 in
    // between.
    expect(outcome(shrink.settle({ ...changed, qty: '2' }, reason))).toMatchObject({
      totalPrice: 12,
      changeScanResult: false,
    });
  });

  it('needs a reason', () => {
    // The same key is expected from settling without a reason and from checking a list with a
    // record that has none.
    expect([outcome(shrink.settle(shown)), shrink.problem?.([item()], 'submit')]).toEqual(
      Array(2).fill('ImsTask.Shrink.NoReason'),
    );
  });

  it('takes a saved record that is looked at again for unchanged', () => {
    // The label's price has to survive saving: settling at the saved quantity of 2 gives 12 again,
    // and only another quantity leads to a calculated price.
    const itemExtra = { totalPrice: 12, totalPriceFromBarcode: true, changeScanResult: false };
    const saved = shrink.restore(item({ retail: 5.99, extra: { itemExtra } }), [reason]);
    expect(outcome(shrink.settle(saved, reason))).toMatchObject(itemExtra);
    expect(outcome(shrink.settle({ ...saved, qty: 3 }, reason))).toMatchObject({
      totalPrice: '17.97',
      changeScanResult: true,
    });
  });

  it('gets reason and value of a saved record back', () => {
    // The saved reason is the text "3" while the list has the number 3; the two must still match.
    const saved = item({ reason: '3', extra: { itemExtra: { totalPrice: '4.00' } } });
    expect(shrink.restore(saved, [reason])).toMatchObject({
      reasonName: 'Spoiled',
      totalPrice: '4.00',
      showRetailUomStr: 'Ea',
    });
  });
});

describe('inventory', () => {
  it.each([
    [{ qty: '2.5' }, 'ImsTask.Error.InvalidQuantity'],
    [{ qty: '' }, 'ImsTask.Error.InvalidQuantity'],
    [{ qty: '7-9' }, 'ImsTask.Error.InvalidQuantity'],
    [{ itemId: -7 }, 'ImsTask.Inventory.InvalidItem'],
    [{ qty: '3*4' }, item({ qty: '12' })],
  ])('settles %j', (fields, result) => {
    // A settled quantity is text here, so "3*4" is expected as "12" and not as a number.
    expect(outcome(inventory.settle(item(fields)))).toEqual(result);
  });

  it("shows what was counted, not the server's stock", () => {
    expect(inventory.show(item({ qty: 30 }), [item({ qty: '4' })]).qty).toBe('4');
  });

  it('sends the details that it has, and finds them again', () => {
    // The item has no availability flag, so false is sent; restoring then sets it to true because
    // casePack is present.
    const sent = inventory.entry(item({ casePack: 6 }));
    const extra = { casePack: 6, inventoryTaskDetailsAvailable: false };
    expect(sent).toMatchObject({ extra });
    expect(inventory.restore(item({ extra }), [])).toMatchObject({
      casePack: 6,
      inventoryTaskDetailsAvailable: true,
    });
  });
});

describe('a cycle count', () => {
  it.each([
    ['starts at nothing', [], 0, 0],
    ["starts at the label's weight", [], 2.5, 2.5],
    ['goes on where another code finds the item again', [item({ qty: 4 })], 0, 4],
    ["adds another label's weight", [item({ qty: 0.1 })], 0.2, 0.3],
  ])('%s', (_case, counted, weight, qty) => {
    const found = item({ upc: '04711', qty: 30, extra: { weight } });
    // `toBe` is exact, so 0.1 and 0.2 must give 0.3 without the error of a plain floating-point
    // sum.
    expect(cycleCounts.show(found, counted).qty).toBe(qty);
  });

  it('needs a quantity', () => {
    // A cleared field is refused, but a typed 0 is a valid count.
    const settled = ['', '0'].map((qty) => outcome(cycleCounts.settle(item({ qty }))));
    expect(settled).toEqual(['ImsTask.Error.InvalidQuantity', item({ qty: 0 })]);
  });
});

describe('conversion', () => {
  const roast = item({
    extra: { weight: 2.5 },
    convertionTo: [{ targetId: 8, conversionName: 'Mince', upc: '88' }],
  });
  const sides = withItem(FRESH_SIDES, 'from', roast, '4711') ?? FRESH_SIDES;

  it('fills the other side from the first target, and turns no item into itself', () => {
    // The to side gets the target's item and code but keeps its own quantity of 1, not the label's
    // 2.5.
    expect(sides).toMatchObject({
      from: { qty: 2.5 },
      to: { qty: 1, text: '88', item: { itemId: 8, unitOfSize: 'ea' } },
    });
    expect(withItem(sides, 'to', roast, '4711')).toBeUndefined();
  });

  it("gives a new item no quantity of the last one's label, but a typed one", () => {
    const loaf = item({ itemId: 9 });
    // The 2.5 equals the weight on the roast's label, so it goes with the roast and the loaf
    // starts at 1. The typed "3" matches no label and stays.
    expect(withItem(sides, 'from', loaf, '9')?.from.qty).toBe(1);
    const typed = { ...sides, from: { ...sides.from, qty: '3' } };
    expect(withItem(typed, 'from', loaf, '9')?.from.qty).toBe('3');
  });

  it('replaces an edited pair in its place, with the fields that it came with', () => {
    const pairs = [2, 1].map((timestamp) =>
      conversion.restore({ id: timestamp, extra: { conversion: { ...sides, timestamp } } }),
    );
    // The pairs are listed newest first, and the second one is edited. As it keeps timestamp 1, it
    // comes first in the sorted result, still with its id.
    const edited = withPair(pairs, { ...sides, to: { ...sides.to, qty: '6' } }, pairs[1]) ?? [];
    expect(edited.map((pair) => conversion.entry(pair))).toMatchObject([
      { id: 1, extra: { conversion: { timestamp: 1, to: { qty: 6 } } } },
      { id: 2 },
    ]);
  });
});
