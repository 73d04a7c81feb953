/*
 * Answers lookups of case labels with the product that the label belongs to. A scanned text is
 * read by `readCaseLabel`, then `describe` finds the product by its GTIN and adds what the label
 * itself says. Cuts and manual entries take another way, through `lookUpCut`. A failed label
 * lookup returns just a `msg`, without the fields of `SUCCESS`.
 */
import { SAMPLE_GTINS } from '@app/device/simulated/sample-labels';
import type {
  CaseLabelOperations,
  LabelLookup,
} from '@app/domain/production/case-labels/operations';
import { CUT_SCAN, MANUALLY } from '@app/domain/production/yield/operations';
import { type LoggedInContext, type Operations, SUCCESS } from '../../operations';
import { MEAT_DEPARTMENT, type Org, type Store } from '../../store';
import { goods } from './goods';
import { type PrintedLabel, readCaseLabel } from './gs1';
import { lookUpCut } from './yield';

/** A product as the packer delivers it. */
export interface CaseProduct {
  gtin: string;
  itemId: number;
  name: string;
  /**
   * Missing for the trim, so callers must cope without it.
   */
  establishment?: string;
}

const PACKER = 'Prairie Ridge Packers';

/** For `store.records`. */
export function caseProducts(store: Store): CaseProduct[] {
  // Matches a case to the goods inside. Of a 14-digit GTIN the slice keeps 11 digits, leaving out
  // the first two and the check digit, which is calculated anew for a case and so differs from the
  // one on the item. Where several goods match, each gets a row and `describe` takes the first.
  const ofGoods = (gtin: string, establishment: string): CaseProduct[] =>
    store
      .records(goods)
      .filter(({ upc }) => upc.startsWith(gtin.slice(2, 13)))
      .map(({ itemId, name }) => ({ gtin, itemId, name, establishment }));
  return [
    ...ofGoods(SAMPLE_GTINS.groundBeef, '4107'),
    ...ofGoods(SAMPLE_GTINS.chuck, '2851B'),
    { gtin: SAMPLE_GTINS.trim, itemId: 9501, name: 'Beef trim 73/27' },
  ];
}

export const caseLabels: Operations<CaseLabelOperations> = {
  'store/select-and-all': (_request, { store, session }) => {
    // Used twice: for all stores under org 1, and for those under the org the user has in focus.
    const storesOf = (org: Org) =>
      store.storesOf(org).map(({ id, name }) => ({ orgId: id, orgName: name }));
    return { ...SUCCESS, allList: storesOf(store.org(1)), list: storesOf(session.focus.org) };
  },
  'item/info': (lookup, context) =>
    [CUT_SCAN, MANUALLY].includes(lookup.action ?? '')
      ? lookUpCut(lookup, context)
      : lookUpLabel(lookup, context, ({ serial, lot }) => serial ?? lot),
  'item/info/dual-barcode': lookUpLabel,
  'item/info/gtin': ({ codeText }, { store }) => describe(store, { gtin: codeText }),
};

/** The older lookup knows no second label: it gives the lot in place of a missing serial number. */
function lookUpLabel(
  { codeText }: LabelLookup,
  { store }: LoggedInContext,
  serialOf = ({ serial }: PrintedLabel) => serial,
) {
  // Checked before the product is looked up, so an unreadable code and an unknown GTIN get
  // different messages.
  const label = readCaseLabel(codeText);
  if (!label) return { msg: 'This barcode is not a case label.' };
  return describe(store, { ...label, serial: serialOf(label) });
}

/**
 * Takes the lot out so that it does not reach the reply; in the older lookup it may already have
 * become the serial number.
 */
function describe(store: Store, { lot: _lot, ...label }: PrintedLabel) {
  const product = store.records(caseProducts).find(({ gtin }) => gtin === label.gtin);
  if (!product) return { msg: `No item has the GTIN ${label.gtin}.` };
  const { itemId, name: prodName, establishment } = product;
  // The weight of 0 stands before the label's own values, so a weight on the label replaces it. A
  // lookup by GTIN alone brings none and keeps the 0.
  const extra = {
    weight: 0,
    ...label,
    prodName,
    establishment,
    vendor: PACKER,
    ManufacturerSNCount: 1,
    isAnalyticalGS1BarcodeReturnWeight: true,
  };
  return { ...SUCCESS, info: { itemId, orgTypeId: MEAT_DEPARTMENT, extra } };
}
