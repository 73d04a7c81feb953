/*
 * Creates, renames, deletes and fills bins of trimmings. The bins live in the shared list behind
 * `trimBins`, while `binRecords` keeps the id counter and the submitted records. Handlers change
 * both in place, but only once `foreignStore` has returned no refusal. A bin starts at weight 0
 * and gains weight with each submitted record.
 */
import type { TrimBinOperations, TrimBinRecord } from '@app/domain/production/trim-bins/operations';
import { type Operations, SUCCESS } from '../../../operations';
import { dayText, trimBins } from '../grind/records';
import { foreignStore } from '../stores';

/**
 * Also the answer for an id that never existed, since a deleted bin leaves no trace in the list.
 */
const GONE = { msg: 'This bin has been deleted.' };
/** The assumed weight of a case that was typed by hand, without a weight. */
const USUAL_CASE_POUNDS = 10;

/** For `store.records`. */
export const binRecords = () => ({ lastId: 310, submitted: [] as TrimBinRecord[] });

export const trimBinFilling: Operations<TrimBinOperations> = {
  'trim-bin/new': ({ orgId }, context) => {
    const refusal = foreignStore(orgId, context);
    if (refusal) return refusal;
    // The counter starts at 310 and is raised before use, so the first new bin is 311, and the id
    // of a deleted bin is not given out again.
    const id = ++context.store.records(binRecords).lastId;
    const bin = {
      id,
      orgId: Number(orgId),
      name: `Bin ${id}`,
      weight: 0,
      createDate: dayText(Date.now()),
    };
    context.store.records(trimBins).push(bin);
    return { ...SUCCESS, data: bin };
  },
  'trim-bin/rename': ({ binId, name, orgId }, context) => {
    const bins = context.store.records(trimBins).filter((bin) => bin.orgId === Number(orgId));
    const bin = bins.find(({ id }) => id === Number(binId));
    if (!bin) return GONE;
    // Letter case is ignored, and the bin itself is left out so that it can change just the case
    // of its own name.
    if (bins.some((other) => other !== bin && other.name.toLowerCase() === name.toLowerCase()))
      return { msg: 'Another open bin has this name.' };
    const refusal = foreignStore(orgId, context);
    if (!refusal) bin.name = name;
    return refusal ?? SUCCESS;
  },
  'trim-bin/delete': ({ binId }, context) => {
    const bins = context.store.records(trimBins);
    const bin = bins.find(({ id }) => id === Number(binId));
    if (!bin) return GONE;
    const refusal = foreignStore(bin.orgId, context);
    if (!refusal) bins.splice(bins.indexOf(bin), 1);
    return refusal ?? SUCCESS;
  },
  'item/record/submit-14': (record, context) => {
    const bin = context.store.records(trimBins).find(({ id }) => id === record.extra.binId);
    if (!bin) return GONE;
    const refusal = foreignStore(bin.orgId, context);
    if (refusal) return refusal;
    // A weight that is missing, zero or not a number counts as 10 pounds: two cases, one of 12.5
    // and one without a weight, add 22.5.
    for (const { weight } of record.recordList[0].extra.itemList)
      bin.weight += Number(weight) || USUAL_CASE_POUNDS;
    context.store.records(binRecords).submitted.push(record);
    return SUCCESS;
  },
};
