/*
 * Prepares a looked-up item for its price label and makes the production record of it. The unit
 * "b" selects the total prices, while "a" selects the prices per unit; the choice is kept in the
 * `show` fields, from which both the label and the record take it.
 */
import { envelope, ImsSurveyType, type ImsTaskRecord } from '@app/domain/production/envelope';
import type { ImsUpcInfo } from '@app/domain/production/item';
import { readNumber, type Typed } from '../numbers';

/** The item of a price change lookup. A "scale" price is the price with the customer card. */
export interface PriceChangeInfo extends ImsUpcInfo {
  scalePrice?: Typed | null;
  totalScalePrice?: Typed | null;
  printUpc?: string | null;
}

/** The item that is being labeled. It goes into the production record whole. */
export interface PriceChangeItem extends PriceChangeInfo {
  timestamp: number;
  printCounts: Typed;
  showRetailUom: 'LB' | 'Ea';
  showRetailPrice: Typed;
  showScalePrice?: Typed;
  showBarcodeUpc?: string | null;
}

/**
 * A price of 0 counts as none, just as a blank or missing one does; the label then has a single
 * price.
 */
export function hasCardPrice({ scalePrice }: Pick<PriceChangeInfo, 'scalePrice'>): boolean {
  return !!readNumber(scalePrice);
}

export function priceChangeItem(info: PriceChangeInfo): PriceChangeItem {
  const unit = info.retailUom || 'a';
  // A unit other than "a" or "b" finds nothing here, and the label falls back to `scalePrice`.
  const cardPrices: Partial<Record<string, Typed>> = {
    a: info.scalePrice ?? 0,
    b: info.totalScalePrice ?? 0,
  };
  return {
    ...info,
    timestamp: Date.now(),
    printCounts: 1,
    showRetailUom: unit === 'b' ? 'LB' : 'Ea',
    showRetailPrice: (unit === 'b' ? info.totalPrice : info.regularPrice) || 0,
    showScalePrice: hasCardPrice(info) ? cardPrices[unit] : undefined,
    showBarcodeUpc: info.printUpc,
  };
}

export function priceChangeRecord(orgId: number, item: PriceChangeItem): ImsTaskRecord {
  const { retail, regularPrice, scalePrice, showRetailPrice, showScalePrice } = item;
  const printCounts = Number(item.printCounts);
  const extra = { retail, regularPrice, printCounts, scalePrice, showRetailPrice, showScalePrice };
  const recordList = [{ ...item, printCounts, extra }];
  return envelope(ImsSurveyType.priceChange, orgId, { action: 'finalize' as const, recordList });
}
