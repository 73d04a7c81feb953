/*
 * Checks the life of an order review: building items from a lookup, replacing them in the list,
 * totalling the cases and reading saved reviews back. The helpers build real envelopes and reduce
 * them to the stored form, so `reviewEnvelope` and `savedItems` are tested as a pair.
 */
import { withRecord } from '../record-list';
import { reviewItem } from './order-item';
import { type ImsOrder, reviewEnvelope, savedItems, totalCases } from './review';

const order = (orderNo: number) => ({ orderNo }) as ImsOrder;
const item = (upc: string, orderCase?: number) =>
  reviewItem(
    { orderInfo: { itemId: 1, itemName: 'Milk', upc, orderCase } },
    { text: upc, format: 'UPC_A' },
  );
/**
 * Imitates the server's reply, in which only `extra` survives, as JSON text.
 */
const stored = ({ extra }: { extra?: object }) => ({ extra: { value: JSON.stringify(extra) } });

/**
 * The items carry an `extra` from an earlier save, which the envelope has to drop.
 */
function saved(orderNo: number, ...upcs: string[]) {
  const baseInfo = { selectedOrder: order(orderNo), selectedOrgId: 118, selectedOrgName: 'Maple' };
  const record = reviewEnvelope(
    baseInfo,
    upcs.map((upc) => ({ ...item(upc), extra: { old: 1 } })),
  );
  return { ...stored(record), recordList: record.recordList.map(stored) };
}

describe('order review', () => {
  it('counts what the lookup leaves out as 0', () => {
    expect(item('1')).toMatchObject({
      regularRetail: 0,
      ShelfCapacity: 0,
      forecastedCase: 0,
      orderCase: 0,
    });
  });

  it('shows a listed item with its reviewed quantity, also where that is 0', () => {
    const orderInfo = { itemId: 1, itemName: 'Milk', upc: '1', orderCase: 21 };
    // The lookup's 21 applies if the list is empty or has only another UPC; a reviewed 0 is kept,
    // since it is a quantity and not a gap.
    const quantities = [[], [item('1', 0)], [item('2', 5)]].map(
      (listed) => reviewItem({ orderInfo }, { text: '1', format: 'UPC_A' }, listed).orderCase,
    );
    expect(quantities).toEqual([21, 0, 21]);
  });

  it('keeps one entry for a UPC, in the place of the first', () => {
    const items = withRecord([item('1', 2), item('2', 0.5)], item('1', 12), 'upc');
    expect(items.map(({ orderCase }) => orderCase)).toEqual([12, 0.5]);
    expect([totalCases(items), totalCases([])]).toEqual(['12.50', '0.00']);
  });

  // The damaged samples lack `extra` or hold JSON that breaks off. Order 2 is filtered out, and
  // "a" appears twice because `savedItems` does not remove duplicates.
  it('takes up the saved items of one order, past damaged records and entries', () => {
    const damaged = [{}, { extra: { value: '{' } }];
    const last = saved(1, 'c', 'a');
    const records = [
      saved(1, 'a', 'b'),
      saved(2, 'x'),
      ...damaged,
      { ...last, recordList: [...damaged, ...last.recordList] },
    ];
    const items = savedItems(records, order(1));
    expect(items.map(({ upc }) => upc)).toEqual(['a', 'b', 'c', 'a']);
    // If the earlier `extra` were kept, each save would nest the previous one inside the next.
    expect(items[0]).not.toHaveProperty('extra');
  });
});
