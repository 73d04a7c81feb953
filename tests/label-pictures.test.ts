/*
 * Proves that barcodes on generated labels can be scanned: the ZPL is drawn to a picture by one
 * library and decoded by another, and the result is compared with the data that went in. Markdown
 * labels are tried in two layouts with several symbologies, price change labels with codes of
 * different length. Since neither library shares code with the generators, a mistake in size,
 * position or escaping shows up as an unreadable or different code.
 */
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { beforeAll, describe, expect, it } from 'vitest';
import { ready } from 'zpl-renderer-js';
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader';
import { generateBarcodeData } from '@app/domain/labels/markdown/barcode-data';
import { markdownItem, orderedFormat } from '@app/domain/labels/markdown/item.fixture';
import {
  generateConfigurableLabelZPL,
  generateLegacyLabelZPL,
} from '@app/domain/labels/markdown/label-zpl';
import { normalizePrintConfig } from '@app/domain/labels/markdown/normalize-config';
import { priceLabelZpl, withPlaceholders } from '@app/domain/labels/price-change/label-zpl';
import { completePrintConfig } from '@app/domain/labels/price-change/print-config';
import { generateMultiCopyZPL } from '@app/domain/labels/zpl';

/**
 * ZPL measures in dots while the renderer takes millimetres: at 8 dots per mm, a ^PW of 400
 * becomes 50 mm.
 */
const DOTS_PER_MM = 8;
const LAYOUTS = { configurable: generateConfigurableLabelZPL, legacy: generateLegacyLabelZPL };

/** Draws the label at its own size with an independent renderer, and reads the picture as a till would. */
async function readBack(zpl: string): Promise<string[][]> {
  // The label must state both its width and its length, as a missing command gives NaN here.
  const [width, height] = [/\^PW(\d+)/, /\^LL(\d+)/].map(
    (size) => Number(size.exec(zpl)?.[1]) / DOTS_PER_MM,
  );
  const { api } = await ready;
  const picture = Buffer.from(
    await api.zplToBase64Async(zpl, width, height, DOTS_PER_MM),
    'base64',
  );
  // Plain text keeps the content as encoded, without rewriting GS1 data for human readers.
  const codes = await readBarcodes(new Uint8Array(picture), { textMode: 'Plain' });
  return codes.map(({ format, text }) => [format, text]);
}

beforeAll(() => {
  // The reader's WebAssembly is taken from the installed package, so that the tests need no
  // network for it.
  const wasm = createRequire(import.meta.url).resolve('zxing-wasm/reader/zxing_reader.wasm');
  prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(readFileSync(wasm)).buffer } });
});

describe('a printed label can be read', () => {
  const fixed = orderedFormat();
  const delimited = orderedFormat({ UPC: 14, NewPrice: 5, Lot: 4 }, { barcodeType: 'Delimited' });

  // The Code128 text is 01, the UPC padded to 14 digits, 3922 for a price with two decimals, and
  // 00399 for 3.99. The fixed format joins 010, the same 14 digits, 00399 and 00001 without
  // separators, and the delimited one puts a bar between its fields.
  it.each([
    ['configurable', 'Code128', fixed, 'Code128', '0100012345678905392200399'],
    ['configurable', 'QR', fixed, 'QRCode', '010000123456789050039900001'],
    ['configurable', 'QR', delimited, 'QRCode', '010|00012345678905|00399|^X~_|00001'],
    ['configurable', 'PDF417', fixed, 'PDF417', '010000123456789050039900001'],
    ['configurable', 'PDF417', delimited, 'PDF417', '010|00012345678905|00399|^X~_|00001'],
    ['legacy', 'Code128', fixed, 'Code128', '0100012345678905392200399'],
    ['legacy', 'QR', fixed, 'QRCode', '010000123456789050039900001'],
    ['legacy', 'PDF417', fixed, 'PDF417', '010000123456789050039900001'],
  ] as const)('markdown, %s layout, %s', async (layout, symbology, format, kind, text) => {
    // In ZPL ^ and ~ start commands and _ is the usual escape sign, so this lot is readable only
    // if it was escaped properly. It appears in the delimited rows, whose format has a Lot field.
    const item = markdownItem({ barcodeFieldInputs: { Lot: '^X~_' } });
    const data = generateBarcodeData({ item, symbology, format, scannedUpcLength: 12 });
    // The legacy defaults suit Code 128: its height serves for each PDF417 row, and its text line would cross a QR code.
    const legacy = symbology === 'Code128' ? {} : { barcodeHeight: 3, barcodeTextTop: 5 };
    const config = normalizePrintConfig({ showItemName: true, ...legacy });
    expect(await readBack(LAYOUTS[layout](config, { item, symbology, data }))).toEqual([
      [kind, text],
    ]);
  });

  it.each([
    ['two prices', 2.99, '411800001010'],
    ['one price', 0, '411800001010'],
    ['11 digits', 0, '41180000101'],
    ['13 digits', 0, '4006381333931'],
  ])('price change, %s', async (_name, scalePrice, printUpc) => {
    const zpl = priceLabelZpl(completePrintConfig(), withPlaceholders({ scalePrice, printUpc }));
    // The copies are a print quantity and not repeated drawings, so a single code is found. Its
    // digits must be those given, neither padded nor cut.
    expect(await readBack(generateMultiCopyZPL(zpl, 3))).toEqual([['Code128', printUpc]]);
  });
});
