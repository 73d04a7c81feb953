/*
 * Records whole-number stock counts together with price and stock details of the item. A lookup is
 * shown with the quantity already counted, settling checks that quantity and the item, and the
 * list is checked again before it is sent. The details lie flat on a record in the app but inside
 * `extra` when sent, so restoring and sending mirror each other through the same list of names.
 */
import { isBlank } from '@app/common/blank';
import { isNullOrEmpty } from '@app/common/records';
import { ImsSurveyType } from '../envelope';
import type { ImsUpcInfo, InventoryDetails } from '../item';
import { readQuantity } from '../keypad';
import { formatMoney } from '../money';
import type { Fact } from '../summary';
import {
  countedEntry,
  countOf,
  countTotals,
  findByCode,
  findByItem,
  hasValidUpc,
  INVALID_QUANTITY,
  isNumeric,
  isSameItem,
  type ItemKind,
  itemLine,
} from './item-kind';

const DETAILS = [
  'casePack',
  'regularPrice',
  'currentPrice',
  'stockOnHand',
  'stockOnOrder',
  '4WkAvgSold',
  'shelfCapacity',
] as const;

export const inventory: ItemKind = {
  type: ImsSurveyType.inventory,
  title: 'ImsTask.Inventory.Title',
  qtyLabel: 'ImsTask.Inventory.label.OnHand',
  actionLabels: { remove: 'ImsTask.Button.Delete' },
  savesOnOpening: true,

  // The flag is also set when a detail is there although the saved flag is false: a saved casePack
  // of 6 is enough.
  restore(saved) {
    const record = { ...saved, ...detailsOf(saved.extra ?? {}) };
    const hasDetails =
      saved.extra?.inventoryTaskDetailsAvailable === true ||
      DETAILS.some((name) => !isNullOrEmpty(record[name]));
    return { ...record, inventoryTaskDetailsAvailable: hasDetails };
  },

  // Only the quantity comes from the record; the other fields stay those of the fresh lookup. The
  // code is tried before the id, and an item without a record keeps its own quantity.
  show(item, records) {
    const counted = findByCode(records, item.upc) ?? findByItem(records, item) ?? item;
    return { ...item, qty: String(counted.qty ?? 0) };
  },

  settle(item) {
    // An unreadable quantity becomes the text "undefined", which the digit test refuses along with
    // "2.5" and the "-2" from "7-9". "3*4" passes as "12".
    const qty = isBlank(String(item.qty ?? '')) ? '' : String(readQuantity(item.qty));
    if (!/^\d+$/.test(qty)) return { problem: INVALID_QUANTITY };
    const record = { ...item, qty };
    return isValid(record) ? { record } : { problem: 'ImsTask.Inventory.InvalidItem' };
  },

  totals: (records) => countTotals(records),
  lines: (record) => [itemLine(record, 'ImsTask.label.Inventory')],

  problem(records, action) {
    // The empty list has to be caught first, since `every` is true for it.
    if (!records.length)
      return action === 'finalize'
        ? 'ImsTask.Error.NothingToFinalize'
        : 'ImsTask.Error.NothingToSave';
    return records.every(isValid) ? undefined : 'ImsTask.Inventory.InvalidRecords';
  },

  // countedEntry picks a fixed set of fields, so the details would be lost if they were not added
  // here.
  entry: (record) => ({
    ...countedEntry(record),
    extra: {
      ...detailsOf(record),
      inventoryTaskDetailsAvailable: record.inventoryTaskDetailsAvailable === true,
    },
  }),
  isSame: isSameItem,
  content: countOf,
};

export type DetailedItem = InventoryDetails & Pick<ImsUpcInfo, 'itemName' | 'upc'>;

/** The rows of the details sheet. A third element is the key of a note for the label. */
export function inventoryFacts(item: DetailedItem): (readonly [...Fact, note?: string])[] {
  // Prices go through formatMoney instead, so this dash stands only for missing codes and counts.
  const plain = (value?: number | string | null) => (isNullOrEmpty(value) ? '-' : value);
  return [
    ['ImsTask.Order.Review.Detail.modal.label.UPC', plain(item.upc)],
    ['ImsTask.Order.Review.Detail.modal.label.CasePack', plain(item.casePack)],
    ['ImsTask.Order.Review.Detail.modal.label.RegularRetail', formatMoney(item.regularPrice)],
    ['ImsTask.Order.Review.Detail.modal.label.CurrentRetail', formatMoney(item.currentPrice)],
    ['ImsTask.Order.Review.Detail.modal.label.StockOnHand', plain(item.stockOnHand)],
    ['ImsTask.Order.Review.Detail.modal.label.StockOnOrder', plain(item.stockOnOrder)],
    [
      'ImsTask.Order.Review.Detail.modal.label.AvgDailyMovement',
      plain(item['4WkAvgSold']),
      'ImsTask.Order.Review.Detail.modal.label.Last4Weeks',
    ],
    ['ImsTask.Order.Review.Detail.modal.label.ShelfCapacity', plain(item.shelfCapacity)],
  ];
}

function detailsOf(source: InventoryDetails): InventoryDetails {
  // Undefined names are dropped because restore spreads the result over the record, where they
  // would erase values it already has. A null is kept.
  const given = DETAILS.filter((name) => source[name] !== undefined);
  return Object.fromEntries(given.map((name) => [name, source[name]]));
}

/**
 * Ids must be positive here, so an item with a negative id is refused.
 */
function isValid(record: ImsUpcInfo): boolean {
  return (
    isNumeric(record.itemId) && record.itemId > 0 && hasValidUpc(record) && isNumeric(record.qty)
  );
}
