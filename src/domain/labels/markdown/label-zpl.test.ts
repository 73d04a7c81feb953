/*
 * Pins the exact ZPL of both label layouts and the fitting of wrapped text. `lines` normalizes a
 * partial `printInformation` in centimeters over the defaults and splits the result into lines.
 * The first four lines open the label, so content starts at index 4, and a case that reads a fixed
 * index depends on the blocks printed before it.
 */
import { describe, expect, it } from 'vitest';
import { generateMultiCopyZPL } from '../zpl';
import { markdownItem } from './item.fixture';
import {
  generateConfigurableLabelZPL,
  generateLegacyLabelZPL,
  type MarkdownLabel,
} from './label-zpl';
import { normalizePrintConfig } from './normalize-config';
import { defaultPrintConfig } from './print-config';
import { buildWrappedTextZpl } from './text-zpl';

const LABEL: MarkdownLabel = { item: markdownItem(), symbology: 'Code128', data: '0123' };
const ON = { show: true };

function lines(printInformation: object, label: Partial<MarkdownLabel> = {}): string[] {
  const config = normalizePrintConfig({ printInformationPositionUnit: 'cm', printInformation });
  return generateConfigurableLabelZPL(config, { ...LABEL, ...label }).split('\n');
}

describe('the configurable layout', () => {
  it('prints the defaults', () => {
    expect(lines({})).toEqual([
      '^XA',
      '^PW400',
      '^LL424',
      '^PON',
      '^FO60,140^A0N,20,20^FDOriginal Price^FS',
      '^FO70,168^A0N,36,36^FD$5.49^FS',
      '^FO220,140^A0N,20,20^FDReduced Price^FS',
      '^FO230,168^A0N,36,36^FD$3.99^FS',
      '^FO45,240^BY1,2,100^BCN,100,N,N,N^FD0123^FS',
      '^FO115,360^A0N,16,16^FD0123^FS',
      '^XZ',
    ]);
  });

  it('leaves out what is off, and a barcode without data', () => {
    const off = { show: false };
    expect(
      lines({ originalPrice: off, reducedPrice: { showTitle: false } }, { data: '' }).slice(4),
    ).toEqual(['^FO230,168^A0N,36,36^FD$3.99^FS', '^XZ']);
  });

  // First row: 7.5 / 10 = 0.75, so 25% is saved and 5.00 becomes 3.75. Second: a regular price of
  // 0 means no saving. Third: the missing `retail` gives way to the regular price. Last: 1.85 / 2
  // saves 7.5%, which must round up to 8%.
  it.each([
    [
      { showRetailPrice: 10, markdownPrice: 7.5, retail: 5, retailUom: 'b' },
      ['25%', '$5.00/LB', '$3.75/LB'],
    ],
    [{ showRetailPrice: 0, markdownPrice: 1, retail: 5 }, ['0%', '$5.00/EA', '$5.00/EA']],
    [{ showRetailPrice: 2, markdownPrice: 3, retail: null }, ['0%', '$2.00/EA', '$3.00/EA']],
    [{ showRetailPrice: 2, markdownPrice: 1.85, retail: 4 }, ['8%', '$4.00/EA', '$3.70/EA']],
  ])('works out the saving and the unit prices of %o', (item, values) => {
    const printed = lines(
      { youSave: ON, regularPricePerPound: ON, reducedPricePerPound: ON },
      { item: markdownItem(item) },
    );
    // Four opening lines and two lines for each of the two default price blocks come before. From
    // here titles and values alternate, which puts the values at 9, 11 and 13.
    expect(printed[8]).toBe('^FO50,175^A0N,22,22^FB176,2,0,L,0^FDYOU SAVE^FS');
    expect([9, 11, 13].map((line) => /\^FD(.*)\^FS/.exec(printed[line])?.[1])).toEqual(values);
  });

  // The unreadable magnification gives 6, the generator's fallback, and not the 4 of the default
  // layout.
  it.each([
    ['QR', {}, '^FO130,220^BQN,2,4^FDLA,0123^FS'],
    ['QR', { qr: { magnification: 'x' } }, '^FO130,220^BQN,2,6^FDLA,0123^FS'],
    ['PDF417', {}, '^FO70,240^B7N,3,5,,,N^FD0123^FS'],
    ['Code128', { code128: { height: 40000 } }, '^FO45,240^BY1,2,32000^BCN,32000,N,N,N^FD0123^FS'],
  ] as const)('writes %s with %o', (symbology, barcode, line) => {
    expect(lines({ barcode }, { symbology })[8]).toBe(line);
  });

  // In turn: the font shrinks until two lines suffice; at the minimum size the rest is cut; a
  // single long word is cut too, and 0 lines count as one; an unreadable line count becomes 3.
  it.each([
    ['SAVE ON THIS ITEM TODAY ONLY HERE', 2, /\^A0N,(19|20|21),\1\^FB176,2,.*HERE\^FS$/],
    ['word '.repeat(30), 2, /\^A0N,18,18\^FB176,2,.*\S\.\.\.\^FS$/],
    ['x'.repeat(60), 0, /\^FB176,1,0,L,0\^FDx{15,20}\.\.\.\^FS$/],
    ['Jalapeño', 'many', /\^FB176,3,0,L,0\^FDJalapeno\^FS$/],
  ])('fits "%s" into %s lines', (text, maxLines, line) => {
    const wrap = { maxWidth: 2.2, maxLines, alignment: 'L', minFontSize: 18 };
    expect(buildWrappedTextZpl(text, { x: 0, y: 0, fontSize: 22 }, wrap)).toMatch(line);
  });
});

// One copy leaves the ZPL unchanged, while three add ^PQ3 right after ^XA.
it('the legacy layout is exact to the blank', () => {
  const zpl = generateLegacyLabelZPL(
    { ...defaultPrintConfig(), printOrientation: 'Inverted' },
    LABEL,
  );
  expect(generateMultiCopyZPL(zpl, 1)).toBe(zpl);
  expect(generateMultiCopyZPL(zpl, 3)).toBe(`^XA
^PQ3
^PW400
^LL424
^CF0,20
^POI
! ================= PRICE AREA =================
! Position 1 - Original Price Label
^FO60, 140^A0,20,20^FDOriginal Price^FS
! Position 2 - Original Price Value
^FO70, 168^A0,36,36^FD$5.49^FS

! Position 3 - Markdown Price Label
^FO220, 140^A0,20,20^FDMarkdown Price^FS
! Position 4 - Markdown Price Value
^FO230, 168^A0,36,36^CI0^FD$3.99^FS^CI

! ================= BARCODE AREA =================
^FO45, 240^BY1,1,100^BCN,100,N,N,N^FD0123^FS
^FO115, 360^A0,16,16^FD0123^FS
^XZ`);
});

it.each([generateConfigurableLabelZPL, generateLegacyLabelZPL])(
  'no value becomes a command',
  (layout) => {
    // Holds both characters that begin a ZPL command, the caret and the tilde.
    const bad = '1^JUS~JR';
    const config = normalizePrintConfig({
      barcodeLeft: bad,
      barcodeHeight: bad,
      barcodeFontType: bad,
      labelWidth: bad,
      printInformation: { itemName: ON, originalPrice: { title: bad } },
    });
    const item = markdownItem({ itemName: bad, showRetailPrice: bad, markdownPrice: bad });
    for (const symbology of ['Code128', 'QR', 'PDF417'] as const)
      expect(layout(config, { item, symbology, data: bad })).not.toMatch(/\^JUS|~/);
  },
);
