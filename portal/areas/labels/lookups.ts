/*
 * Adds label data to an item lookup, once for markdowns and once for price changes. Both go
 * through packageOf, which sets the code to print and the price of the whole package, and then
 * work out their reduced prices from it. Amounts are rounded to cents as they are calculated.
 */
import type { MarkdownInfo } from '@app/domain/labels/markdown/item';
import type { PriceChangeInfo } from '@app/domain/labels/price-change/item';
import { type Item, withCheckDigit } from '../production/goods';
import { lookup } from '../production/items';

const MARKDOWN_PERCENT = 25;
const SHORT_DATED = '0012';
const DAYS_LEFT = 2;
const CARD_SHARE = 0.85;

export const markdownLookup = lookup(({ item, info }): Partial<MarkdownInfo> => {
  const { printUpc, totalPrice } = packageOf(item, Number(info.extra?.weight));
  const expiry = new Date();
  // setDate carries over the end of a month, so January 31 plus 2 becomes February 2.
  expiry.setDate(expiry.getDate() + DAYS_LEFT);
  return {
    printUpc,
    totalPrice,
    retailUom: unitCode(item),
    markdownPercent: MARKDOWN_PERCENT,
    markdownPrice: toCents(totalPrice * (1 - MARKDOWN_PERCENT / 100)),
    markdownReasonCode: SHORT_DATED,
    expirationDate: expiry.getTime(),
  };
});

/** Every other item has a card price this week. */
export const priceChangeLookup = lookup(({ item, info }): Partial<PriceChangeInfo> => {
  const { printUpc, totalPrice } = packageOf(item, Number(info.extra?.weight));
  // An odd itemId gets 85 percent, so 4.00 becomes 3.40. An even one gets 0, which makes both
  // scale prices 0.
  const share = item.itemId % 2 ? CARD_SHARE : 0;
  return {
    printUpc,
    totalPrice,
    retailUom: unitCode(item),
    regularPrice: item.price,
    scalePrice: toCents(item.price * share),
    totalScalePrice: toCents(totalPrice * share),
  };
});

/** An item sold by weight gets the code of a scale label, for one pound where the weight is missing. */
function packageOf({ unit, upc, price }: Item, weight: number) {
  if (unit !== 'Lb') return { printUpc: upc, totalPrice: price };
  // A missing weight arrives as NaN and, like 0, counts as one pound.
  const totalPrice = toCents(price * (weight || 1));
  // The price takes five digits, enough for 999.99. At 2.50 a pound, 1.5 pounds cost 3.75 and give
  // 00375, which follows the first six digits of the UPC ahead of the check digit.
  const cents = String(Math.round(totalPrice * 100)).padStart(5, '0');
  return { printUpc: withCheckDigit(upc.slice(0, 6) + cents), totalPrice };
}

function unitCode({ unit }: Item): string {
  return unit === 'Lb' ? 'b' : 'a';
}

function toCents(amount: number): number {
  // Rounding here removes the stray fractions of floating-point products before they reach a
  // label.
  return Math.round(amount * 100) / 100;
}
