/*
 * Counts stock per item, where each further label adds to the count made so far. An item on the
 * screen starts from its record or its label, and settling turns the typed text into a number.
 */
import { isBlank } from '@app/common/blank';
import { ImsSurveyType } from '../envelope';
import { readQuantity } from '../keypad';
import { sumOf, toNumber } from '../summary';
import {
  countedEntry,
  countOf,
  countTotals,
  findByItem,
  INVALID_QUANTITY,
  isSameItem,
  type ItemKind,
  itemLine,
} from './item-kind';

export const cycleCounts: ItemKind = {
  type: ImsSurveyType.cycleCounts,
  title: 'ImsTask.RecordCycleCounts.Title',
  qtyLabel: 'ImsTask.Inventory.label.OnHand',
  showsKnownCodes: true,

  restore: (saved) => saved,
  show(item, records) {
    // The quantity from the lookup is not used: without a record the count starts at the label's
    // weight, or at 0.
    const counted = findByItem(records, item);
    const weight = Math.max(0, toNumber(item.extra?.weight));
    if (!counted) return { ...item, qty: weight };
    return weight ? { ...counted, qty: sumOf([counted.qty, weight]) } : counted;
  },

  settle(item) {
    // A field that was cleared to be typed anew is no count of 0.
    const qty = isBlank(String(item.qty ?? 0)) ? undefined : readQuantity(item.qty);
    // An expression can come out negative, as "7-9" does with -2, and is refused like unreadable
    // text.
    return qty === undefined || qty < 0
      ? { problem: INVALID_QUANTITY }
      : { record: { ...item, qty } };
  },

  totals: (records) => countTotals(records),
  lines: (record) => [itemLine(record, 'ImsTask.Inventory.label.OnHand')],
  entry: countedEntry,
  isSame: isSameItem,
  content: countOf,
};
