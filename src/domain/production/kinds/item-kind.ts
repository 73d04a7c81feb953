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
  /** Whether scanning a listed code opens its record without asking the server. */
  showsKnownCodes?: boolean;
  /** Whether every scan creates a new record. Otherwise each item has one record. */
  recordsEachScan?: boolean;
  /** Converts a record from the server for the list. */
  restore(saved: ImsUpcInfo, reasons?: readonly ShrinkReason[]): ImsUpcInfo;
  /** Prepares a looked-up item for the screen. */
  show(item: ImsUpcInfo, records: readonly ImsUpcInfo[]): ImsUpcInfo;
  settle(item: ImsUpcInfo, reason?: ShrinkReason): Settled;
}

export function findByCode(records: readonly ImsUpcInfo[], upc: string): ImsUpcInfo | undefined {
  return records.find((record) => isSameValue(record.upc, upc));
}

/** Compares by item id or code, since an item that was scanned offline has no id yet. */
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

/** What users change in a record: the other fields tell what the server knows of the item. */
export function countOf({ qty }: ImsUpcInfo): unknown {
  return [qty];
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

/** The line of the summary. An item that was scanned offline has no name, so its code is shown. */
export function itemLine(record: ImsUpcInfo, qtyLabel: string): SummaryLine {
  return {
    name: record.itemName || record.upc,
    qty: isNullOrEmpty(record.qty) ? '–' : record.qty,
    qtyLabel,
    unit: unitOf(record),
    facts: [['ImsTask.Conversion.UPC', record.upc]],
  };
}
