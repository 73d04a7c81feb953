/*
 * Records what was produced of each item, split into batches whose values add up to the item's
 * quantity. A looked-up item is shown with its label's weight added, or as the record it already
 * has; typed batch values then update the sum, and settling turns the texts into numbers.
 * Submitting needs only valid items, whereas finalizing needs complete ones. When two users have
 * changed the same item, their batches are merged one by one and the quantity is summed anew.
 */
import { isNoId, isNullOrEmpty, isSameValue } from '@app/common/records';
import {
  type Decide,
  hasSameContent,
  type ItemRules,
  mapVersions,
  mergeLists,
  type Versions,
} from '@app/domain/portal/merge';
import { ImsSurveyType } from '../envelope';
import type { ImsUpcInfo, ProductionBatch, Quantity } from '../item';
import { readQuantity } from '../keypad';
import { sumOf, toNumber } from '../summary';
import {
  countedEntry,
  countTotals,
  findByItem,
  hasValidUpc,
  INVALID_QUANTITY,
  isNumeric,
  isSameItem,
  type ItemKind,
  itemLine,
} from './item-kind';

const BATCH_RULES: ItemRules<ProductionBatch> = {
  // The description identifies a batch only where there is no offsetId.
  isSame: (one, other) =>
    isSameValue(one.offsetId ?? one.offsetIdDesc, other.offsetId ?? other.offsetIdDesc),
  content: ({ value }) => [toNumber(value)],
};

export const production: ItemKind = {
  type: ImsSurveyType.production,
  title: 'ImsTask.Productiton.Title',
  qtyLabel: 'ImsTask.Productiton.label.ShowQty',
  showsKnownCodes: true,
  keepsOffline: true,

  restore: (saved) => ({ ...saved, batchProdList: saved.extra?.batchProdList ?? [] }),
  // An item that already has a record is returned unchanged, without the label's weight.
  show: (item, records) => findByItem(records, item) ?? withLabelWeight(item),

  settle(item) {
    // Each batch field may hold an expression. A batch without a value is read as 0, whereas an
    // item without a quantity stays null.
    const batchProdList = item.batchProdList?.map((batch) => ({
      ...batch,
      value: readQuantity(batch.value),
    }));
    // A record can be saved without a quantity, and completed before finalizing.
    const qty = isNullOrEmpty(item.qty) ? null : readQuantity(item.qty);
    if (qty === undefined || batchProdList?.some(({ value }) => value === undefined))
      return { problem: INVALID_QUANTITY };
    return { record: { ...item, qty, batchProdList } };
  },

  totals: (records) => countTotals(records, 'ImsTask.label.procution.Total.Quantity'),
  lines: (record) => [itemLine(record, 'ImsTask.Productiton.Summary.label.ShowQty')],

  problem(records, action) {
    if (!records.length)
      return action === 'finalize'
        ? 'ImsTask.Error.NothingToFinalize'
        : 'ImsTask.Error.NothingToSave';
    if (!records.every(namesItem)) return 'ImsTask.Productiton.InvalidItem';
    // Checked after the item itself, and only for finalizing, so unfinished records can still be
    // submitted.
    if (action === 'finalize' && !records.every(isComplete))
      return 'ImsTask.Productiton.Incomplete';
    return undefined;
  },

  extra: { app: 'Kerova', isDeltaData: true },
  entry: (record) => ({
    ...countedEntry(record),
    extra: record.batchProdList?.length ? { batchProdList: record.batchProdList } : null,
  }),
  isSame: isSameItem,
  // Batch values are compared as numbers, so the text "3" and the number 3 are no change.
  content: ({ qty, batchProdList }) => [qty, (batchProdList ?? []).map(BATCH_RULES.content)],
  join: joinBatches,
};

/** An item that was scanned offline. The negative id tells the server to find it by its code. */
export function offlineItem(upc: string): ImsUpcInfo {
  // "00123" gives -123. The id loses the leading zeros, so the code is kept as text beside it.
  return { itemId: -Number(upc), itemName: '', unitOfSize: 'ea', upc };
}

/** The item with another quantity of one batch. */
export function withBatchValue(item: ImsUpcInfo, index: number, value: Quantity): ImsUpcInfo {
  const batchProdList = (item.batchProdList ?? []).map((batch, at) =>
    at === index ? { ...batch, qty: 0, value } : batch,
  );
  return withBatches(item, batchProdList);
}

function hasNamedBatches(
  item: ImsUpcInfo | undefined,
): item is ImsUpcInfo & { batchProdList: ProductionBatch[] } {
  const batches = item?.batchProdList ?? [];
  // Every batch needs an identity, or the versions could not be matched batch by batch. An empty
  // list fails as well.
  return batches.length > 0 && batches.every((one) => one.offsetId ?? one.offsetIdDesc);
}

/** Each batch is a change of its own: what one user has baked at 6:00 and another one at 11:00 both stay. */
function joinBatches(versions: Versions<ImsUpcInfo | undefined>, decide: Decide<ImsUpcInfo>) {
  const { mine, present } = versions;
  if (!hasNamedBatches(mine) || !hasNamedBatches(present)) return undefined;
  // Stands in for a version without named batches, such as an unknown earlier state. Starting from
  // what the server had recorded, only values that differ from it count as changes.
  const unchanged = mine.batchProdList.map((batch) => ({
    ...batch,
    value: batch.actualProduction,
  }));
  const batches = (item?: ImsUpcInfo) => (hasNamedBatches(item) ? item.batchProdList : unchanged);
  const lists = mapVersions(versions, batches);
  // Builds the whole record for one outcome: batches changed on one side are merged either way,
  // and `winner` settles those changed on both.
  const joined = (record: ImsUpcInfo, winner: 'mine' | 'present') =>
    withBatches(
      record,
      mergeLists(BATCH_RULES, lists, (conflict) => conflict[winner]),
    );
  const [withMine, withPresent] = [joined(mine, 'mine'), joined(present, 'present')];
  // Equal contents mean that no batch was in real conflict, as when 12 and 5 were entered in
  // different batches. Otherwise the two results, say 2, 3, 6 and 4, 3, 6, are handed to `decide`.
  const isSettled = hasSameContent(production.content(withMine), production.content(withPresent));
  return isSettled ? withMine : decide({ mine: withMine, present: withPresent });
}

/** The item's quantity is the sum of its batches. */
function withBatches(item: ImsUpcInfo, batchProdList: ProductionBatch[]): ImsUpcInfo {
  return {
    ...item,
    batchProdList,
    qty: sumOf(batchProdList.map((batch) => readQuantity(batch.value))),
  };
}

function withLabelWeight(item: ImsUpcInfo): ImsUpcInfo {
  const weight = item.extra?.weight;
  // The weight goes to the first batch only, since adding it to each would count it several times.
  // With 4 recorded and a label of 1.25, the first batch starts at 5.25.
  const batchProdList = (item.batchProdList ?? []).map((batch, index) => ({
    ...batch,
    qty: 0,
    value: sumOf([batch.actualProduction, index ? 0 : weight]),
  }));
  // An item that was scanned offline has no recorded quantity to which the weight could be added.
  const qty = item.itemId < 0 ? item.qty : sumOf([item.qty, weight]);
  return { ...item, batchProdList, qty };
}

function namesItem(record: ImsUpcInfo): boolean {
  // Negative ids pass, because items scanned offline have them; only 0 is refused.
  return hasValidUpc(record) && isNumeric(record.itemId) && Number(record.itemId) !== 0;
}

function isComplete({ qty, timestamp, batchProdList }: ImsUpcInfo): boolean {
  return isNumeric(qty) && Number(timestamp) > 0 && (batchProdList ?? []).every(isCompleteBatch);
}

function isCompleteBatch({ value, storeId, calendarId, itemId }: ProductionBatch): boolean {
  // The three ids belong together: a batch has either none of them or all of them positive. A
  // storeId of 118 alone makes it incomplete.
  const ids = [storeId, calendarId, itemId];
  return isNumeric(value) && (ids.every(isNoId) || ids.every((id) => Number(id) > 0));
}
