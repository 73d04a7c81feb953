import { envelope, ImsSurveyType } from '../envelope';
import { readQuantity } from '../keypad';
import { toNumber } from '../summary';
import { countedEntry, countTotals, INVALID_QUANTITY, type ItemKind, itemLine } from './item-kind';

export const cycleCounts: ItemKind = {
  type: ImsSurveyType.cycleCounts,
  title: 'ImsTask.RecordCycleCounts.Title',
  qtyLabel: 'ImsTask.Inventory.label.OnHand',
  showsKnownCodes: true,

  restore: (saved) => saved,
  show: (item) => ({ ...item, qty: Math.max(0, toNumber(item.extra?.weight)) }),

  settle(item) {
    const qty = readQuantity(item.qty);
    return qty === undefined || qty < 0
      ? { problem: INVALID_QUANTITY }
      : { record: { ...item, qty } };
  },

  totals: (records) => countTotals(records),
  lines: (record) => [itemLine(record, 'ImsTask.Inventory.label.OnHand')],
  envelope: (orgId, action, records) =>
    envelope(ImsSurveyType.cycleCounts, orgId, { action, recordList: records.map(countedEntry) }),
};
