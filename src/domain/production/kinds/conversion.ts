/*
 * Keeps conversions of one item into another as pairs of sides, each with its item, quantity and
 * scanned code. While a pair is being entered, withItem puts a looked-up item on a side and
 * isComplete tells when both are filled; withPair then reads the quantities and puts the pair into
 * the list. The profile nests the sides in `extra` for sending and lifts them out again on
 * restoring. Sides and lists are replaced, not changed in place, so the shared fresh sides keep
 * their values.
 */
import { isSameValue } from '@app/common/records';
import { ImsSurveyType } from '../envelope';
import type { ConversionTarget, ImsUpcInfo, Quantity } from '../item';
import { readQuantity } from '../keypad';
import { type SummaryLine, type SummaryProfile, toNumber } from '../summary';

export type SideName = 'from' | 'to';

export interface Side {
  qty: Quantity;
  timestamp: number | null;
  item: ImsUpcInfo | null;
  /** The scanned or typed code of the item. */
  text: string;
}

export type Sides = Record<SideName, Side>;

export interface ConversionPair extends Sides {
  timestamp: number;
  extra?: { conversion?: Sides & { timestamp: number } } | null;
}

export const SIDE_LABELS = { from: 'ImsTask.Conversion.From', to: 'ImsTask.Conversion.To' };
export const FRESH_SIDE: Side = { qty: 1, timestamp: null, item: null, text: '' };
export const FRESH_SIDES: Sides = { from: FRESH_SIDE, to: FRESH_SIDE };

export const conversion: SummaryProfile<ConversionPair> = {
  type: ImsSurveyType.conversion,
  title: 'ImsTask.Conversion.Title',
  questions: {
    delete: 'ImsTask.Conversion.DeleteQuestion',
    submit: 'ImsTask.Conversion.SaveQuestion',
    finalize: 'ImsTask.Conversion.FinalizeQuestion',
  },
  actionLabels: { edit: 'ImsTask.Button.Edit', remove: 'ImsTask.Button.Delete' },
  totals: (pairs) => [['ImsTask.Conversion.Total', pairs.length]],
  lines: (pair) => [sideLine(pair, 'from'), sideLine(pair, 'to')],

  ignoresEmptyList: true,
  entry(pair) {
    const { from, to, timestamp } = pair;
    return { ...pair, extra: { conversion: { from, to, timestamp } } };
  },
  // Later spreads win: the defaults fill gaps, and the nested conversion overrides the fields of
  // the record around it.
  restore: (saved: Partial<ConversionPair>) => ({
    ...FRESH_SIDES,
    timestamp: 0,
    ...saved,
    ...saved.extra?.conversion,
  }),
  // The timestamp identifies a pair, which is why an edited pair has to keep its own.
  isSame: (one, other) => isSameValue(one.timestamp, other.timestamp),
  // Only quantities and item ids count as a change; another code for the same item does not.
  content: ({ from, to }) => [from, to].map(({ qty, item }) => [qty, item?.itemId]),
};

/** The conversion with an item on one side; undefined if the other side has the same item. */
export function withItem(
  sides: Sides,
  name: SideName,
  item: ImsUpcInfo,
  text: string,
): Sides | undefined {
  const other = sides[name === 'from' ? 'to' : 'from'].item;
  if (other && isSameValue(other.itemId, item.itemId)) return undefined;
  // A label without weight gives 0, which falls through to the typed quantity.
  const side = {
    qty: toNumber(item.extra?.weight) || typedQuantity(sides[name]),
    timestamp: Date.now(),
    item,
    text,
  };
  // Only the from side suggests a target. The to side keeps its quantity, and without a target it
  // stays as it was.
  const target = name === 'from' ? item.convertionTo?.at(0) : undefined;
  const to = target ? { ...sides.to, item: targetItem(target), text: target.upc } : sides.to;
  // The computed key comes last, so for "to" the new side replaces the one spread before it.
  return { ...sides, to, [name]: side };
}

/** The typed quantity. A quantity that came from the former item's label is not kept. */
function typedQuantity({ qty, item }: Side): Quantity {
  // The comparison is strict: the number 2.5 from a 2.5 label falls back to 1, while the text "3"
  // is kept.
  return item && qty === toNumber(item.extra?.weight) ? FRESH_SIDE.qty : qty;
}

export function isComplete({ from, to }: Sides): boolean {
  return !!from.item?.itemName && !!to.item?.itemName;
}

/** The list with these sides as a new pair, or in place of the edited one; undefined for an unreadable quantity. */
export function withPair(
  pairs: readonly ConversionPair[],
  { from, to }: Sides,
  edited?: ConversionPair,
): ConversionPair[] | undefined {
  const fromQty = readQuantity(from.qty);
  const toQty = readQuantity(to.qty);
  if (fromQty === undefined || toQty === undefined) return undefined;
  // The edited pair's timestamp overrides the current time, so the pair keeps its place in the
  // order. Its old sides are overridden in turn.
  const pair = {
    timestamp: Date.now(),
    ...edited,
    from: { ...from, qty: fromQty },
    to: { ...to, qty: toQty },
  };
  // The edited pair is found by reference, so it must be the object from the list; a copy would
  // leave the old pair in beside the new one.
  return oldestFirst([...pairs.filter((other) => other !== edited), pair]);
}

export function departmentOf({ item }: Side): string {
  return item?.departName || item?.orgType || '-';
}

function oldestFirst(pairs: ConversionPair[]): ConversionPair[] {
  // Sorts in place, which is harmless to the caller's list because withPair passes a new array.
  return pairs.sort((a, b) => a.timestamp - b.timestamp);
}

function targetItem({
  targetId,
  conversionName,
  upc,
  department,
  orgTypeId,
}: ConversionTarget): ImsUpcInfo {
  return {
    itemId: targetId,
    itemName: conversionName,
    unitOfSize: 'ea',
    upc,
    qty: 1,
    orgType: department,
    orgTypeId,
  };
}

function sideLine(pair: Sides, name: SideName): SummaryLine {
  const side = pair[name];
  return {
    caption: SIDE_LABELS[name],
    name: side.item?.itemName || '-',
    qty: side.qty,
    qtyLabel: 'ImsTask.Conversion.Quantity',
    unit: side.item?.unitOfSize ?? '',
    facts: [
      ['ImsTask.Conversion.UPC', side.text],
      ['ImsTask.Conversion.Dept', departmentOf(side)],
    ],
  };
}
