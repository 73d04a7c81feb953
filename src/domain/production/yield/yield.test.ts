/*
 * Follows a cutting test from its scanned primal through its cuts to saving and reading it back.
 * The label data feeds a helper for primals, on which another helper stacks scanned cuts. Expected
 * errors are written as the last part of their key.
 */
import { describe, expect, it } from 'vitest';
import {
  checkComplete,
  checkPrimal,
  checkReadyForCuts,
  checkSelection,
  checkYield,
} from './checks';
import { scannedCut, totalWeight, withCut, withCutWeight, withoutCut, withTheirCuts } from './cuts';
import { pendingEnvelope, readPending } from './envelopes';
import { scannedPrimal } from './primal';
import type { YieldItemInfo, YieldRecord } from './record';

const LABEL = {
  gtin: '90200456000002',
  prodName: 'Chuck roll',
  vendor: 'Prairie Packers',
  establishment: '2851B',
  serial: '40771203',
  prodDate: '2026-03-04',
  weight: 20,
};

const primal = (extra: YieldItemInfo['extra'] = {}, canModifyWeight?: boolean) =>
  scannedPrimal(
    { itemId: 1, canModifyWeight, extra: { ...LABEL, ...extra } },
    { text: 'label', format: 'CODE_128' },
  );
const cut = (weight: number) => scannedCut({ itemId: 2, upc: '2', extra: { weight } }, 'cut');
/**
 * Each cut goes on top of the list, so the last number comes first: 3 and 4 are listed as 4, 3.
 */
const cutInto = (weight: number, cuts: number[]) =>
  cuts.map(cut).reduce(withCut, primal({ weight }));
const problem = (key?: string) => key && `record.yield.invalid.${key}`;

describe('the primal of a cutting test', () => {
  it('takes the label, and leaves to the user what the label lacks', () => {
    expect(primal({ vendor: 'null' })).toMatchObject({
      date: '03/04/2026 00:00:00',
      vendor: '',
      ifModifyVendor: true,
      ifModifyItemName: false,
      ifModifyEstablishmentNumber: false,
      ifModifyWeight: true,
    });
    expect(primal({}, false).ifModifyWeight).toBe(false);
    // The weight is converted to pounds: 27.2 × 2.2046 is about 59.965, rounded to 59.97.
    expect(primal({ weight: 27.2, unit: 'kg' }).weight).toBe(59.97);
  });

  // The first key is expected from `checkPrimal`, the second from `checkReadyForCuts`. The last
  // row gets two different keys because the checks order their rules differently, and the first
  // failing rule decides.
  it.each<[Partial<YieldRecord>, string?, string?]>([
    [{ weight: '130' }],
    [{ weight: '130.5' }, 'maxWeight'],
    [{ weight: '0.' }, 'weight', 'weight'],
    [{ lot: '' }, 'lot'],
    [{ lot: '', date: undefined, ifManually: true }],
    [{ vendor: ' ' }, undefined, 'vendor'],
    [{ establishmentNumber: '', itemName: '' }, 'establishment', 'product'],
  ])('is checked with %o', (fields, onSave = undefined, beforeCuts = undefined) => {
    const record = { ...primal(), ...fields };
    expect(checkPrimal(record)).toBe(problem(onSave));
    expect(checkReadyForCuts(record)).toBe(problem(beforeCuts));
  });

  it('needs a subprimal in the meat department, and an item elsewhere', () => {
    const chosen = { orgId: 118, departmentId: '4', isMeat: true };
    expect(checkSelection({ ...chosen, orgId: 0 })).toBe('ImsTask.Store.Invalid');
    expect(checkSelection(chosen)).toBe(problem('species'));
    expect(checkSelection({ ...chosen, species: 'Beef' })).toBe(problem('subprimal'));
    // Outside the meat department the rules for species and subprimal pass, so the missing
    // `subprimalId` is reported by the last rule, as an item.
    expect(checkSelection({ ...chosen, isMeat: false })).toBe(problem('item'));
    expect(checkSelection({ ...chosen, isMeat: false, subprimalId: '7' })).toBeUndefined();
  });
});

describe('the cuts', () => {
  // In floating point 0.1 + 0.2 is slightly more than 0.3, so the third row fails unless the total
  // is rounded. In the last row 100.01 exceeds 100.
  it.each<[number, number[], string | undefined]>([
    [20, [], 'noCuts'],
    [20, [5, 0], 'cutWeight'],
    [0.3, [0.1, 0.2], undefined],
    [100, [60, 40.01], 'yield'],
  ])('of %d lb weigh %j', (weight, cuts, expected) => {
    const record = cutInto(weight, cuts);
    expect(checkComplete(record) ?? checkYield(record)).toBe(problem(expected));
  });

  it('are told apart when their labels and moments are the same', () => {
    // Cuts made within one millisecond share a clock time, and `withCut` then moves each new one
    // past the highest timestamp in the list.
    const record = cutInto(20, [2, 2, 2]);
    const [newest, middle, oldest] = record.taskCutDatas ?? [];
    expect(new Set([newest, middle, oldest].map(({ timestamp }) => timestamp)).size).toBe(3);
    // Changing and deleting find a cut by its timestamp. What remains is 2 + 10.5 = 12.5.
    expect(totalWeight(withoutCut(withCutWeight(record, middle, '10.5'), oldest))).toBe(12.5);
  });

  it('of two people both stay, newest first', () => {
    const opened = cutInto(20, [1, 2, 3]);
    const [third, second, first] = opened.taskCutDatas ?? [];
    const mine = withCut(withoutCut(opened, first), cut(4));
    // The huge timestamp puts the colleague's new cut ahead of the user's own. The user deleted 1
    // and added 4, the colleague changed 2 to 2.5 and added 5.
    const present = withCut(withCutWeight(opened, second, '2.5'), { ...cut(5), timestamp: 9e12 });
    const weights = ({ taskCutDatas }: YieldRecord) => taskCutDatas?.map(({ weight }) => weight);
    expect(weights(withTheirCuts({ opened, mine, present }))).toEqual([5, 4, 3, '2.5']);
    // The answer to a save got lost, and the user has deleted that cut since.
    const sent = withCutWeight(opened, third, '6');
    const without = withoutCut(opened, third);
    // The stored 6 is the user's own change, as `sent` shows, so it doesn't bring the deleted cut
    // back. `toBe` also requires the very same object, not a copy.
    expect(withTheirCuts({ opened, mine: without, present: sent, sent })).toBe(without);
  });
});

it('a pending test comes back once, whatever else is stored', () => {
  const record = cutInto(20, [3, 4]);
  const { recordJson } = pendingEnvelope(record, { orgId: 118, isMeat: false });
  const saved = JSON.stringify({ records: recordJson });
  // The first four values fail in different ways: broken JSON, no `records`, a record that is
  // null, and no text. The two equal copies give one test.
  const values = ['{', '{}', '{"records":"null"}', null, saved, saved];
  expect(readPending(values.map((value) => ({ extra: { value } })))).toMatchObject([
    { upc: LABEL.gtin, qty: record.timestamp, taskCutDatas: [{ weight: 4 }, { weight: 3 }] },
  ]);
});
