/*
 * Serves the label printing part of the portal: item lookups, barcode formats, reported markdowns
 * and submitted production records. Handlers that write to a store's data first ask foreignStore
 * whether the visitor may, and return its refusal before anything changes. A saved barcode format
 * replaces the earlier one of its type, and the reading of markdown codes uses it from then on.
 */
import { hasValidStructure } from '@app/domain/labels/markdown/barcode-format';
import type { MarkdownActivity } from '@app/domain/labels/markdown/report';
import { isCount } from '@app/domain/labels/numbers';
import type { LabelOperations } from '@app/domain/labels/operations';
import { type Operations, SUCCESS } from '../../operations';
import { stockOf } from '../production/items';
import { productionRecords } from '../production/records';
import { foreignStore } from '../production/stores';
import { markdownLookup, priceChangeLookup } from './lookups';
import { barcodeFormats } from './markdown-codes';

const FIRST_REFERENCE = 70_001;

/** The markdowns that the app has reported. For `store.records`. */
const markdownActivities = (): MarkdownActivity[] => [];

export const labels: Operations<LabelOperations> = {
  'item/upc/markdown': markdownLookup,
  'item/upc/price-change': priceChangeLookup,
  'markdown/print-config': () => ({
    ...SUCCESS,
    data: { printInformationPositionUnit: 'cm', printInformation: { itemName: { show: true } } },
  }),
  'markdown/barcode-format': ({ barcodeType }, { store }) => ({
    ...SUCCESS,
    data: store.records(barcodeFormats)[barcodeType],
  }),
  'markdown/barcode-format/save': (format, { store }) => {
    const { fields, barcodeType } = format;
    const names = fields.map(({ name }) => name);
    // The lengths must be counts because the code reader builds its pattern from them, taking that
    // many characters for each field.
    if (!hasValidStructure(fields) || !fields.every(({ length }) => isCount(length)))
      return { msg: 'The format is not valid.' };
    // A set drops repeats, so it is smaller than the list as soon as one name occurs twice. Values
    // are later found by name, which would reach just the first of the two.
    if (new Set(names).size < names.length) return { msg: 'Each field can be used only once.' };
    // The code reader looks up exactly these two fields, and without either it finds no item and
    // price.
    if (!names.includes('UPC') || !names.includes('NewPrice'))
      return { msg: 'The tills need the fields UPC and NewPrice.' };
    store.records(barcodeFormats)[barcodeType] = format;
    return { ...SUCCESS, data: format };
  },
  'markdown/activity': (activity, context) => {
    const refusal = foreignStore(Number(activity.storeId), context);
    if (refusal) return refusal;
    // push returns the new length, so one less is the number of earlier reports: the first gets
    // 70001, the second 70002.
    const earlier = context.store.records(markdownActivities).push(activity) - 1;
    return { ...SUCCESS, mdReferenceId: FIRST_REFERENCE + earlier };
  },
  'item/record/submit-20': (record, context) => {
    const orgId = Number(record.orgId);
    const refusal = foreignStore(orgId, context);
    if (refusal) return refusal;
    // orgId is stored as a number, whatever form it was sent in, and matches the one used for the
    // stock below.
    context.store.records(productionRecords).finalized.push({ ...record, orgId });
    for (const item of record.recordList ?? []) {
      const stock = stockOf(context.store, orgId, item);
      // The amount is added to the stock and may be negative, but the result stops at zero: 3 on
      // hand with -5 gives 0. A missing amount changes nothing, and an item listed twice is
      // counted twice.
      stock.onHand = Math.max(0, stock.onHand + (item.inventory ?? 0));
    }
    return SUCCESS;
  },
};
