/*
 * Pins the exact ZPL of price labels in both layouts, the completion of typed layout settings, and
 * the items that the print check refuses. Label texts come either from placeholders or from an
 * item that goes through priceChangeItem and printedValues before priceLabelZpl lays them out.
 * Whole labels are compared as strings, so a changed space or blank line in the template fails
 * here just as a changed number does.
 */
import { describe, expect, it } from 'vitest';
import { type PriceChangeInfo, priceChangeItem } from './item';
import { priceLabelZpl, printedValues, withPlaceholders } from './label-zpl';
import { completePrintConfig } from './print-config';
import { priceLabelProblem } from './print-checks';

const CONFIG = completePrintConfig();
/**
 * The default size in inches appears here in dots, which fits 203 per inch, rounded: 2.25 gives
 * 456.75, so 457, and 2.125 gives 431.375, so 431.
 */
const OPENING = '^XA\n^PW457\n^LL431\n^LS0\n\n^PON\n\n^FO30,170^GB390,2,2^FS\n';
/**
 * The prefix >; starts Code 128 in subset C, which packs digits in pairs. The barcode's own text
 * line is off, so the digits follow as a separate field.
 */
const CLOSING = `^BY2,2.5,60
^FT130,380^BCN,60,N,N,Y,N
^FD>;282454023006^FS
^FO180, 390^A0,16,16^FD282454023006^FS

^XZ`;

describe('the price label', () => {
  it('has two prices for an item with a card price', () => {
    expect(priceLabelZpl(CONFIG, withPlaceholders())).toBe(`${OPENING}
^FT70,220^A0N,20,20^FH^FDTotal - Price^FS
^FT70,250^A0N,26,26^FH^FD$21.61^FS
^FT70,280^A0N,20,20^FH^FD$6.49/LB^FS

^FO230,190^GB2,100,2^FS

^FT250,220^A0N,20,20^FH^FDSales - Price^FS
^FT250,250^A0N,26,26^FH^FD$18.28^FS
^FT250,280^A0N,20,20^FH^FD$5.49/LB^FS
^FO30,300^GB390,2,2^FS

${CLOSING}`);
  });

  // An empty unit still prints as LB, whereas the 0 must survive: a fallback that tests for falsy
  // values would bring the placeholder price back.
  it('has one price for any other, and prints 0 in place of its placeholder', () => {
    expect(
      priceLabelZpl(CONFIG, withPlaceholders({ scalePrice: 0, totalPrice: 0, showRetailUom: '' })),
    ).toBe(`${OPENING}
^FT70,220^A0N,30,30^FH^FDYou--Pay^FS
^FT70,260^A0N,20,20^FH^FDUnit Price^FS

^FO250,190^GB2,90,2^FS

^FT300,220^A0N,30,30^FH^FD$0^FS
^FT300,260^A0N,20,20^FH^FD$4.98/LB^FS

^FO30,290^GB390,2,2^FS

${CLOSING}`);
  });

  it('takes typed measures as numbers, and the default for what is none', () => {
    const config = completePrintConfig({
      labelWidth: '1.5',
      labelHeight: '',
      PriceCardAreaTop: '100',
      darkness: 9,
    });
    expect(config).toMatchObject({ darkness: 9 });
    // The second row is 30 dots below the top. If '100' stayed text, adding 30 would give 10030
    // instead of 130.
    expect(priceLabelZpl(config, withPlaceholders())).toMatch(/\^PW305\n\^LL431\n.*\^FT70,130\^/s);
  });

  it('lets no value become a command', () => {
    const bad = '1^JUS~JR';
    const config = completePrintConfig({ barcodeFontType: bad, barcodeLeft: bad });
    // The font type is not a measure, so completion passes it on unchanged and the label builder
    // has to strip its marks. The remaining letters may still print.
    expect(priceLabelZpl(config, { totalPrice: bad, printUpc: bad })).not.toMatch(/\^JUS|~/);
  });
});

it.each([
  [{ retailUom: 'b' }, ['LB', 10, 8]],
  [{}, ['Ea', 5, 4]],
  [{ retailUom: 'c' }, ['Ea', 5, undefined]],
  [{ scalePrice: 0, regularPrice: null }, ['Ea', 0, undefined]],
])('an item with %o shows %o', (fields, shown) => {
  // Four different amounts reveal which field was read: 'b' takes the totals 10 and 8, the other
  // rows the prices 5 and 4. Each row overrides only what it names.
  const info = { regularPrice: 5, totalPrice: 10, scalePrice: 4, totalScalePrice: 8, ...fields };
  const item = priceChangeItem(info as PriceChangeInfo);
  expect([item.showRetailUom, item.showRetailPrice, item.showScalePrice]).toEqual(shown);
});

describe('a label with one price', () => {
  const PRICE = 'regularPriceInvalid';
  // Each row has the item's fields, the price on the label and the last part of the problem's key,
  // empty if printing is allowed. A total of 0 stops a package by weight, but a piece still prints
  // its regular price.
  it.each([
    ['a package by weight', { retailUom: 'b', totalPrice: 7.57 }, '$7.57', ''],
    ['a typed code of a package by weight', { retailUom: 'b', totalPrice: 0 }, '$0', PRICE],
    ['a piece', { regularPrice: '5' }, '$5', ''],
    ['a piece with a total of 0', { regularPrice: 5, totalPrice: 0 }, '$5', ''],
    ['an item without a price', {}, '$0', PRICE],
    ['an item without a UPC', { regularPrice: 5, printUpc: '' }, '$5', 'fieldRequired'],
  ])('of %s', (_name, info, price, problem) => {
    const item = priceChangeItem({ printUpc: '411800001010', ...info } as PriceChangeInfo);
    // The ^FS marks the end of the field, so that $5 cannot match a longer price such as $5.49.
    expect(priceLabelZpl(CONFIG, printedValues(item))).toContain(`${price}^FS`);
    expect(priceLabelProblem(item)?.[0].split('.').at(-1) ?? '').toBe(problem);
  });

  it('needs both prices where there is one with the card', () => {
    // The scalePrice of 4 calls for two prices, but totalScalePrice, which a package by weight
    // needs, is absent.
    const info = { retailUom: 'b', totalPrice: 7.57, scalePrice: 4, printUpc: '411800001010' };
    expect(priceLabelProblem(priceChangeItem(info as PriceChangeInfo))).toBeTruthy();
  });
});
