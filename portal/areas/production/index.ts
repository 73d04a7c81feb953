/*
 * Answers the general production requests: stores, UPC lookups, the pick list, saved and submitted
 * records, and shrink reasons. Lookups and record keeping are handed to the neighbouring modules,
 * while the pick list flag is set here on the shared stock. For saved and submitted records
 * `foreignStore` is asked first, and its refusal, if there is one, is the reply.
 */
import { ImsSurveyType } from '@app/domain/production/envelope';
import type {
  ImsReply,
  PickListRequest,
  ProductionOperations,
} from '@app/domain/production/operations';
import { type LoggedInContext, type Operations, SUCCESS } from '../../operations';
import { generalLookup, inventoryLookup, productionLookup, shrinkLookup, stockOf } from './items';
import { savedRecords, submit } from './records';
import { shelfLookup } from './shelf-surveys';
import { foreignStore } from './stores';

/**
 * A reason's code is its position counted from 1, so new reasons belong at the end. Codes are
 * given before "Donated" (5) is filtered out for other stores, so the rest keep theirs.
 */
const REASONS = ['Expired', 'Damaged', 'Spoiled', 'Store use', 'Donated'];
/** Only this store gives to a food bank. */
const DONATING_STORE = 118;

/**
 * 'item/upc' serves several surveys: the shelf location survey gets its own lookup, and other
 * types get the general one.
 */
export const production: Operations<ProductionOperations> = {
  'store/list': (_user, { store, session }) => ({
    ...SUCCESS,
    list: store.storesOf(session.focus.org).map(({ id, name }) => ({ orgId: id, orgName: name })),
  }),
  properties: () => ({
    ...SUCCESS,
    properties: {
      'lastest.git.version': 'Release.ims.v2.12.0',
      'custom.keyboard.unsupported.devices': 'ZEBRA:MC3300',
    },
  }),
  'item/upc': (request, context) =>
    Number(request.surveyType) === ImsSurveyType.shelfLocation
      ? shelfLookup(request, context)
      : generalLookup(request, context),
  'item/upc/production': productionLookup,
  'item/upc/shrink': shrinkLookup,
  'item/upc/inventory': inventoryLookup,
  'item/pick-list/add': setPickList(true),
  'item/pick-list/remove': setPickList(false),
  'item/record/saved': ({ orgId, surveyType }, context) =>
    foreignStore(orgId, context) ?? {
      ...SUCCESS,
      list: savedRecords(context.store, orgId, surveyType),
    },
  'item/record/submit': (record, context) => {
    // A refused record is not stored, and the refusal itself becomes the reply.
    const refusal = foreignStore(record.orgId, context);
    if (!refusal) submit(context.store, record);
    return refusal ?? SUCCESS;
  },
  'shrink/store-reasons': ({ orgId }) => ({
    ...SUCCESS,
    list: REASONS.map((displayName, index) => ({ code: index + 1, displayName })).filter(
      ({ displayName }) => displayName !== 'Donated' || orgId === DONATING_STORE,
    ),
  }),
  'shrink/reasons': () => ({
    ...SUCCESS,
    list: REASONS.map((dicDetailName, index) => ({ dicDetailCode: index + 1, dicDetailName })),
  }),
};

/**
 * Makes the handlers for both adding and removing.
 */
function setPickList(inPickList: boolean) {
  return (request: PickListRequest, { store }: LoggedInContext): ImsReply => {
    // The request can stand for the item because `stockOf` needs only its `itemId`.
    const stock = stockOf(store, request.orgId, request);
    // A second add is refused with code 1 and changes nothing. Removing an item that is not on the
    // list succeeds.
    if (inPickList && stock.inPickList)
      return { msg: 'The item is already on the pick list.', code: 1 };
    stock.inPickList = inPickList;
    return { ...SUCCESS, code: 0 };
  };
}
