/*
 * Keeps submitted production records and books the finalized ones into stock. A record stays open,
 * without any effect on stock, until one with the action 'finalize' arrives for the same store and
 * kind; its entries are then booked one by one. Saved records are read back from the open list,
 * with the item details filled in.
 */
import {
  ImsSurveyType,
  type ImsRecordItem,
  type ImsTaskRecord,
} from '@app/domain/production/envelope';
import type { ImsUpcInfo, ItemExtra } from '@app/domain/production/item';
import { toNumber } from '@app/domain/production/summary';
import type { Store } from '../../store';
import { findItem, goods, type Item } from './goods';
import { describe, stockOf } from './items';

/** The records of all stores. An open record is replaced by the next one of its store and kind. For `store.records`. */
export const productionRecords = () => ({
  open: [] as ImsTaskRecord[],
  finalized: [] as ImsTaskRecord[],
});

export function submit(store: Store, record: ImsTaskRecord): void {
  const records = store.records(productionRecords);
  // Done for both actions: a new draft replaces the old one, and a finalized record closes it.
  records.open = records.open.filter((other) => !isOf(other, record.orgId, record.type));
  if (record.action !== 'finalize') return void records.open.push(record);
  records.finalized.push(record);
  for (const entry of entriesOf(record)) book(store, record, entry);
}

/** The entries of the open record, each with the details of its item. */
export function savedRecords(store: Store, orgId: number, type: number): Partial<ImsUpcInfo>[] {
  // With no open record, `entriesOf` turns the undefined result into an empty list.
  const open = store.records(productionRecords).open.find((record) => isOf(record, orgId, type));
  return entriesOf(open).map((entry) => {
    const item = itemOf(store, entry);
    const known = item && describe(store, item);
    // The entry's own values win over the item's details, except the id, which comes from the item
    // found, since an offline entry has a negative one.
    return { ...known, ...entry, itemId: item?.itemId ?? entry.itemId, reason: entry.reasonId };
  });
}

function book(store: Store, { orgId, type }: ImsTaskRecord, entry: ImsRecordItem): void {
  const item = itemOf(store, entry);
  // An entry with an unknown item books nothing, but the record is still kept.
  if (!item) return;
  const stock = stockOf(store, orgId, item);
  const qty = toNumber(entry.qty);
  // A count replaces the stock, while shrink below takes away from it and stops at zero.
  if (type === ImsSurveyType.inventory || type === ImsSurveyType.cycleCounts) stock.onHand = qty;
  if (type === ImsSurveyType.shrink) stock.onHand = Math.max(0, stock.onHand - qty);
  if (type !== ImsSurveyType.production) return;
  // `qty` is the day's total and not an addition, so only the difference moves stock: 10 booked
  // before and 14 now adds 4. This must run before `produced` is overwritten.
  stock.onHand += qty - stock.produced;
  stock.produced = qty;
  stock.batches = ((entry.extra as ItemExtra | null)?.batchProdList ?? []).map(({ value }) =>
    toNumber(value),
  );
}

/** An entry that was scanned offline has only its code. */
function itemOf(store: Store, { itemId, upc }: ImsRecordItem): Item | undefined {
  if (itemId < 0) return findItem(store, upc)?.item;
  return store.records(goods).find((item) => item.itemId === itemId);
}

function entriesOf(record?: ImsTaskRecord): ImsRecordItem[] {
  return (record?.recordList ?? []) as ImsRecordItem[];
}

/**
 * Converts the asked store and type, as they may come as text.
 */
function isOf(record: ImsTaskRecord, orgId: number, type: number): boolean {
  return Number(record.orgId) === Number(orgId) && record.type === Number(type);
}
