/*
 * Checks that an item scanned again takes its quantity from the list, and that the record holds
 * the right change of stock without altering the item.
 */
import { describe, expect, it } from 'vitest';
import { foundItem, type OverPrintedLabelItem, overPrintedRecord } from './over-printed';

/**
 * The scanned code ends in 599 and the item's own in 000, so a match has to come from `info` and
 * not from the scan.
 */
function scanned(itemId: number, listed: readonly OverPrintedLabelItem[] = []) {
  const info = { itemId, itemName: 'Beef', upc: `20${itemId}000`, unitOfSize: 'Lb' };
  const lookup = { surveyType: 20, orgId: 118, upc: `20${itemId}599`, format: 'UPC_A' } as const;
  return foundItem(lookup, { info, retail: 5.99 }, listed);
}

describe('over-printed labels', () => {
  it('an item scanned again has its quantity', () => {
    const listed = [{ ...scanned(1), qty: 3 }, scanned(2)];
    const again = scanned(1, listed);
    expect([again.qty, scanned(3, listed).qty]).toEqual([3, 0]);
  });

  // 3 × 0.333 = 0.999 is rounded to 1 before it is subtracted. An unknown weight gives null, and
  // an item that isn't sold in pounds ignores its weight.
  it.each([
    ['Lb', 2, 1.25, -2.5],
    ['Lb', 3, 0.333, -1],
    ['Lb', 3, undefined, null],
    ['Ea', 4, 1.25, -4],
  ])('%s × %i at %s lbs. change the stock by %s', (unitOfSize, qty, weight, inventory) => {
    const item = { ...scanned(1), unitOfSize, qty, weight };
    const record = overPrintedRecord(118, [item]);
    expect(record).toMatchObject({
      type: 20,
      orgId: '118',
      recordList: [{ inventory, extra: { inventory, qty, upc: item.upc } }],
    });
    expect(record).not.toHaveProperty('action');
    expect(item.extra).toBeNull();
  });
});
