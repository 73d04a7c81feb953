/*
 * Defines how shrink records, each a quantity with a reason, are restored, shown, checked,
 * totalled and sent. `show` prepares an item for input and keeps its price as `labelPrice`;
 * `settle` then takes the typed quantity and the reason and returns either a problem or a finished
 * record. `entry` packs the price fields into `extra.itemExtra`, and `restore` spreads them back
 * over a saved record, so the two must agree on these names. `changeScanResult` links them: only
 * where it is false does `restore` rebuild the label's data.
 */
import { getBoolean, isNullOrEmpty, isSameValue } from '@app/common/records';
import { type ImsRecordItem, ImsSurveyType } from '../envelope';
import type { ImsUpcInfo } from '../item';
import { readQuantity } from '../keypad';
import { formatMoney } from '../money';
import { toNumber } from '../summary';
import { countTotals, INVALID_QUANTITY, isNumeric, type ItemKind, itemLine } from './item-kind';

const NO_REASON = 'ImsTask.Shrink.NoReason';

export const shrink: ItemKind = {
  type: ImsSurveyType.shrink,
  title: 'ImsTask.Shrink.Title',
  qtyLabel: 'ImsTask.Conversion.Quantity',
  recordsEachScan: true,

  restore: (saved, reasons = []) => ({
    ...saved,
    ...saved.extra?.itemExtra,
    ...(saved.extra?.itemExtra?.changeScanResult === false && labelOf(saved)),
    batchProdList: saved.extra?.batchProdList ?? saved.batchProdList ?? [],
    showRetailUomStr: retailUnit(saved),
    reasonName: reasons.find(({ value }) => isSameValue(value, saved.reason))?.label ?? '',
  }),

  // `map` copies the batches first, so sorting leaves the item's own list as it is. Their
  // quantities start at 0 because `settle` fills in only one of them.
  show: (item) => ({
    ...item,
    labelPrice: item.totalPrice,
    batchProdList: (item.batchProdList ?? [])
      .map((batch) => ({ ...batch, qty: 0, value: 0 }))
      .sort((a, b) => toNumber(a.offsetId) - toNumber(b.offsetId)),
  }),

  settle(item, reason) {
    if (!reason) return { problem: NO_REASON };
    const qty = readQuantity(item.qty);
    if (qty === undefined) return { problem: INVALID_QUANTITY };
    // The first batch, the one with the lowest `offsetId` after `show`, carries the whole
    // quantity; the others stay as they are.
    const batchProdList = item.batchProdList?.map((batch, index) =>
      index ? batch : { ...batch, qty, value: qty },
    );
    return {
      record: {
        ...item,
        ...valueOf(item, qty),
        qty,
        batchProdList,
        reason: reason.value,
        reasonName: reason.label,
      },
    };
  },

  // `totalPrice` can be text from `toFixed`, so it is converted before adding; otherwise `+` would
  // join strings.
  totals: (records) => [
    ...countTotals(records),
    [
      'ImsTask.Shrink.TotalRetail',
      formatMoney(records.reduce((sum, { totalPrice }) => sum + toNumber(totalPrice), 0)),
    ],
  ],

  lines: (record) => [
    {
      ...itemLine(record, 'ImsTask.label.Item.Quantity'),
      facts: [
        ['supervisor.taskRequestData.Reason', record.reasonName || '-'],
        ['ImsTask.label.Item.Retail', formatMoney(record.retail)],
        ['ImsTask.label.Total', formatMoney(record.totalPrice)],
      ],
    },
  ],

  problem: (records) =>
    records.some(({ reason }) => isNullOrEmpty(reason)) ? NO_REASON : undefined,

  entry,
  // Two scans of the same item have different timestamps and so remain separate records.
  isSame: (one, other) => isSameValue(one.timestamp, other.timestamp),
  content: ({ qty, reason }) => [qty, reason],
};

/** An item of the shrink lookup, which counts in the unit that the item is sold by. */
export function soldByRetail(item: ImsUpcInfo): ImsUpcInfo {
  // Values on the item itself win over those in `extra`, even if they are 0 or false, because `??`
  // replaces only null and undefined.
  return {
    ...item,
    qty: item.extra?.weightByRetail ?? 0,
    showRetailUomStr: retailUnit(item),
    totalPriceFromBarcode: getBoolean(
      item.totalPriceFromBarcode ?? item.extra?.totalPriceFromBarcode,
    ),
    totalPrice: item.totalPrice ?? item.extra?.totalPrice,
    retail: item.retail ?? item.extra?.retail,
  };
}

/** An item of the general lookup. */
export function soldBySize(item: ImsUpcInfo): ImsUpcInfo {
  return { ...item, qty: item.extra?.weight ?? 0, showRetailUomStr: item.unitOfSize };
}

/**
 * Restores the label's data of a saved record. The server does not store the label's quantity, so the saved quantity is
 * used.
 */
function labelOf({ qty, extra }: ImsUpcInfo): Partial<ImsUpcInfo> {
  return { labelPrice: extra?.itemExtra?.totalPrice, extra: { ...extra, weightByRetail: qty } };
}

function retailUnit({ retailUom }: ImsUpcInfo): string {
  return retailUom === 'b' ? 'Lb' : 'Ea';
}

/** The total price. The label's price applies only as long as its quantity is unchanged. */
function valueOf(item: ImsUpcInfo, qty: number): Partial<ImsUpcInfo> {
  // Without a numeric label quantity this is undefined, which becomes NaN and equals no quantity,
  // so the record counts as changed.
  const labelQty = [item.extra?.weightByRetail, item.extra?.weight].find(isNumeric);
  const isAsScanned = Number(labelQty) === qty;
  // A label for 1.25 at 5.99 keeps 5.99 while the quantity is 1.25. With 2 at a retail price of 4,
  // the total becomes "8.00".
  if (isAsScanned && item.totalPriceFromBarcode)
    return { changeScanResult: false, totalPrice: item.labelPrice ?? item.totalPrice };
  return {
    changeScanResult: !isAsScanned,
    totalPrice: item.retail && qty ? (item.retail * qty).toFixed(2) : 0,
  };
}

function entry(record: ImsUpcInfo): ImsRecordItem {
  const { reason = null, retail, timestamp, itemId, upc } = record;
  const { totalPrice, totalPriceFromBarcode, changeScanResult } = record;
  return {
    reasonId: reason,
    retail,
    timestamp,
    extra: {
      batchProdList: record.batchProdList ?? [],
      itemExtra: { totalPrice, totalPriceFromBarcode, changeScanResult },
    },
    itemId,
    qty: record.qty || 0,
    upc,
  };
}
