/*
 * Serves cutting tests: the lists to choose from, saving and finishing a test, and finding the
 * item of a scanned cut. An unfinished test sits in `pendingYields` under the number from `keyOf`,
 * so saving it again replaces the earlier state. Submitting takes it out of there and adds it to
 * the finalized production records. `lookUpCut` stands apart from this and only reads the goods.
 */
import type { LabelLookup } from '@app/domain/production/case-labels/operations';
import {
  CUT_SCAN,
  NO_PRICE,
  type PendingYieldRecord,
  type YieldOperations,
  type YieldTaskRecord,
} from '@app/domain/production/yield/operations';
import { type LoggedInContext, type Operations, SUCCESS } from '../../operations';
import { MEAT_DEPARTMENT, type Store } from '../../store';
import { findItem, goods } from './goods';
import { describe } from './items';
import { productionRecords } from './records';

const PRODUCE = 3;
const SUBPRIMALS: Record<string, string[]> = {
  Beef: ['Chuck roll', 'Ribeye, lip on', 'Strip loin', 'Top round'],
  Pork: ['Boston butt', 'Loin, boneless'],
  Lamb: ['Leg', 'Shoulder'],
};

/** The unfinished cutting tests of all stores, as they were last saved. For `store.records`. */
export const pendingYields = () => new Map<number, PendingYieldRecord>();

export const yieldTests: Operations<YieldOperations> = {
  'yield/departments': (_request, { store }) => ({
    ...SUCCESS,
    meatOrgId: MEAT_DEPARTMENT,
    list: [MEAT_DEPARTMENT, PRODUCE].flatMap((id) =>
      store.company.departments.filter((one) => one.id === id),
    ),
  }),
  'yield/species': () => ({
    ...SUCCESS,
    list: Object.keys(SUBPRIMALS).map((name) => ({ id: name, name })),
  }),
  'yield/subprimals': ({ species }) => {
    const all = Object.values(SUBPRIMALS).flat();
    // Ids run on from 701 through the subprimals of all species, so they stay unique between
    // species: 'Boston butt' is at index 4 of the flat list and gets 705. Reordering `SUBPRIMALS`
    // changes the ids. An unknown species gives no list.
    const list = SUBPRIMALS[species]?.map((name) => ({ id: 701 + all.indexOf(name), name }));
    return { ...SUCCESS, list };
  },
  'yield/items': itemsOf,
  'yield/items/v2': itemsOf,
  'yield/record/pending': ({ orgId }, { store }) => ({
    ...SUCCESS,
    datas: [...store.records(pendingYields).values()]
      .filter((record) => record.orgId === Number(orgId))
      .map(({ recordJson }) => ({ extra: { value: JSON.stringify({ records: recordJson }) } })),
  }),
  'yield/record/submit-auto-10': (record, { store }) => {
    store.records(pendingYields).set(keyOf(record), record);
    return SUCCESS;
  },
  'yield/record/del-cloud-10': (record, { store }) => {
    store.records(pendingYields).delete(keyOf(record));
    return SUCCESS;
  },
  'item/record/submit-10': (record, { store }) => {
    // This comes before the deletion, so a test that is refused for having no cuts stays among the
    // pending ones.
    if (!record.recordList[0].extra.cuttingList?.length) return { msg: 'The test has no cuts.' };
    store.records(pendingYields).delete(keyOf(record));
    store.records(productionRecords).finalized.push(record);
    return SUCCESS;
  },
};

/** Finds the item of a cut. The price on a scale label gives its weight; other codes have none. */
export function lookUpCut({ codeText, action }: LabelLookup, { store }: LoggedInContext) {
  // For an unknown code the empty object leaves `item` undefined and the label price 0.
  const { item, labelPrice = 0 } = findItem(store, codeText) ?? {};
  if (!item) return { msg: `No item has the UPC ${codeText}.` };
  const { itemId, itemName, upc, orgTypeId } = describe(store, item);
  // A label price of 7.50 for an item priced at 5.00 gives a weight of 1.5. Without a label price
  // the weight is 0.
  const weight = Number((labelPrice / item.price).toFixed(2));
  const info = { itemId, itemName, upc, orgTypeId, extra: { weight } };
  // Only the action `CUT_SCAN` insists on a price. Its refusal still carries `info`, so the caller
  // knows which item was meant.
  if (labelPrice || action !== CUT_SCAN) return { ...SUCCESS, info };
  return { msg: `This label of ${itemName} has no price.`, code: NO_PRICE, info };
}

function itemsOf({ orgTypeId }: { orgTypeId: string }, { store }: { store: Store }) {
  const items = store.records(goods).filter(({ department }) => department === Number(orgTypeId));
  return { ...SUCCESS, subPrimalList: items.map(({ itemId, name }) => ({ id: itemId, name })) };
}

/**
 * Saving, deleting and submitting all find the pending test by the `qty` of its first record, so
 * the three requests must agree on that number.
 */
function keyOf({ recordList: [record] }: YieldTaskRecord): number {
  return record.qty;
}
