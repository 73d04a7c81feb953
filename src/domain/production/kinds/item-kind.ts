import { isNullOrEmpty, isSameValue } from '@app/common/records';
import type { ImsRecordItem } from '../envelope';
import type { ImsUpcInfo } from '../item';
import { type Fact, type SummaryLine, type SummaryProfile, totalByUnit } from '../summary';

export const INVALID_QUANTITY = 'ImsTask.Error.InvalidQuantity';

/** The record that an item on the screen makes, or the key of the text that says why it makes none. */
export type Settled = { record: ImsUpcInfo; problem?: undefined } | { problem: string };

export interface ShrinkReason {
  value: number | string;
  label: string;
}

/** The rules of a kind of record that is a list of items with quantities. Texts are keys. */
export interface ItemKind extends SummaryProfile<ImsUpcInfo> {
  qtyLabel: string;
  /** A code that is in the list shows its record, and asks the server nothing. */
  showsKnownCodes?: boolean;
  /** Every lookup is a record of its own at once; otherwise an item has one record. */
  recordsEachScan?: boolean;
  /** A record as the server saved it, made ready for the list. */
  restore(saved: ImsUpcInfo, reasons?: readonly ShrinkReason[]): ImsUpcInfo;
  /** What the screen shows for an item that was looked up. */
  show(item: ImsUpcInfo, records: readonly ImsUpcInfo[]): ImsUpcInfo;
  settle(item: ImsUpcInfo, reason?: ShrinkReason): Settled;
}

export function findByCode(records: readonly ImsUpcInfo[], upc: string): ImsUpcInfo | undefined {
  return records.find((record) => isSameValue(record.upc, upc));
}

/** What was scanned without a network has its code in place of the item's id. */
export function isSameItem(one: ImsUpcInfo, other: ImsUpcInfo): boolean {
  return isSameValue(one.itemId, other.itemId) || isSameValue(one.upc, other.upc);
}

export function findByItem(
  records: readonly ImsUpcInfo[],
  { itemId }: ImsUpcInfo,
): ImsUpcInfo | undefined {
  return records.find((record) => isSameValue(record.itemId, itemId));
}

export function isNumeric(value: unknown): boolean {
  return !isNullOrEmpty(value) && Number.isFinite(Number(value));
}

export function hasValidUpc({ upc }: ImsUpcInfo): boolean {
  return /^\d+$/.test(String(upc).trim());
}

export function countedEntry({ timestamp, itemId, qty, upc }: ImsUpcInfo): ImsRecordItem {
  return { reasonId: null, retail: 0, timestamp, itemId, qty, upc };
}

export function countTotals(
  records: readonly ImsUpcInfo[],
  qtyLabel = 'ImsTask.label.Total.Quantity',
): [Fact, Fact] {
  return [
    ['ImsTask.label.Total.Items', records.length],
    [qtyLabel, totalByUnit(records, unitOf)],
  ];
}

export function unitOf({ showRetailUomStr, unitOfSize }: ImsUpcInfo): string {
  return showRetailUomStr ?? unitOfSize;
}

/** An item that was scanned without a network has only its code for a name. */
export function itemLine(record: ImsUpcInfo, qtyLabel: string): SummaryLine {
  return {
    name: record.itemName || record.upc,
    qty: isNullOrEmpty(record.qty) ? '–' : record.qty,
    qtyLabel,
    unit: unitOf(record),
    facts: [['ImsTask.Conversion.UPC', record.upc]],
  };
}
