import { isSameValue } from '@app/common/records';
import { envelope, ImsSurveyType, type ImsTaskRecord } from '@app/domain/production/envelope';
import type { ImsUpcInfo, Quantity, UpcLookupRecord } from '@app/domain/production/item';
import type { ItemReply } from '@app/domain/production/operations';
import { type Fact, type ListRules, toNumber } from '@app/domain/production/summary';
import { readNumber } from './numbers';

/** The scale labels of one item that were printed in excess. */
export interface OverPrintedLabelItem {
  orgId: number;
  /** As it was scanned or typed. */
  upc: string;
  format: string;
  info: ImsUpcInfo;
  timestamp: number;
  qty: Quantity;
  itemId: number;
  extra: object | null;
  itemName: string;
  unitOfSize: string;
  retail?: number | null;
  weight?: Quantity | null;
  /** The change of stock; null where the weight is not known. */
  inventory: number | null;
}

/** The server expects the store id of this record as text. */
export type OverPrintedRecord = Omit<ImsTaskRecord<OverPrintedLabelItem>, 'orgId'> & {
  orgId: string;
};

type Items = readonly OverPrintedLabelItem[];

/** An item that is scanned again replaces its entry. Nobody else changes the list. */
export const OVER_PRINTED_RULES: ListRules<OverPrintedLabelItem> = {
  isSame: (one, other) => one.itemId === other.itemId,
  content: ({ qty }) => qty,
  lines: () => [],
};

/** The item for a looked-up code, with its quantity if it is listed already. */
export function foundItem(
  { orgId, upc, format }: UpcLookupRecord,
  { info, retail }: ItemReply,
  listed: Items,
): OverPrintedLabelItem {
  const { itemId, itemName, unitOfSize, extra } = info;
  // The scanned code can't be compared: on a scale label it includes the price.
  const known = listed.find((one) => isSameValue(one.upc, info.upc) || one.itemId === itemId);
  return {
    orgId,
    upc,
    format,
    info,
    timestamp: Date.now(),
    qty: known?.qty ?? 0,
    itemId,
    extra: null,
    itemName,
    unitOfSize,
    retail,
    weight: extra?.weight,
    inventory: 0,
  };
}

/** An emptied field counts as 0; undefined for what is no quantity. */
export function labelQuantity({ qty }: OverPrintedLabelItem): number | undefined {
  const number = readNumber(String(qty).trim() || 0);
  return number !== undefined && number >= 0 ? number : undefined;
}

export function overPrintedTotals(items: Items): [items: Fact, labels: Fact] {
  const labels = items.reduce((sum, { qty }) => sum + toNumber(qty), 0);
  return [
    ['ImsTask.label.Total.Items', items.length],
    ['record.over.printed.Summary.Total.Quantity', Number(labels.toFixed(2))],
  ];
}

export function overPrintedRecord(orgId: number, items: Items): OverPrintedRecord {
  const recordList = items.map(transformItem);
  return envelope(ImsSurveyType.overPrintedLabels, String(orgId), { recordList });
}

/** Repeats all fields in `extra`, the only part that the server stores completely. */
function transformItem(item: OverPrintedLabelItem): OverPrintedLabelItem {
  const { extra, ...fields } = { ...item, inventory: inventoryChange(item) };
  return { ...fields, extra: { ...extra, ...fields } };
}

function inventoryChange({ qty, unitOfSize, weight }: OverPrintedLabelItem): number | null {
  if (unitOfSize !== 'Lb') return 0 - toNumber(qty);
  const pounds = readNumber(weight);
  return pounds === undefined ? null : 0 - Number((toNumber(qty) * pounds).toFixed(2));
}
