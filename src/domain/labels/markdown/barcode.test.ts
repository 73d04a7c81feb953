/*
 * Follows markdown label data from an item to its barcode text, then through the checks before
 * printing, the editing of the ordered format and the test of the server version. The cases build
 * their input with a small helper over shared fixtures and change just the properties that matter.
 * Expected barcodes are written out in full, so a change of a prefix, a width or the padding shows
 * up here. Failed checks are compared by the last part of their message key.
 */
import { describe, expect, it } from 'vitest';
import { supportsAdvancedLabels } from './api-version';
import { type BarcodeSource, enteredFields, generateBarcodeData } from './barcode-data';
import {
  appliedFormat,
  defaultFormat,
  fieldEntryProblem,
  isSameFormat,
  type MarkdownBarcodeFormat,
  sentFormat,
  withEditedField,
  withMovedField,
  withNewField,
  withoutField,
} from './barcode-format';
import { composeBarcode, describeBarcode, fitToWidth, symbologyTable } from './barcode-layout';
import type { MarkdownItem } from './item';
import { markdownItem, orderedFormat } from './item.fixture';
import { fromLabelDate, toLabelDate } from './label-date';
import { validatePrintData } from './print-checks';

const DELIMITED = { barcodeType: 'Delimited' } as const;
const PRINTER = { macAddress: 'AC', name: 'Deli', status: true };

/**
 * The default length of 12 stands for a whole code, so cases about the check digit have to pass a
 * shorter one.
 */
function source(item: Partial<MarkdownItem>, more: Partial<BarcodeSource> = {}): BarcodeSource {
  return { item: markdownItem(item), symbology: 'Code128', scannedUpcLength: 12, ...more };
}

const names = ({ fields }: MarkdownBarcodeFormat) => fields.map(({ name }) => name).join();

describe('barcode data', () => {
  const short = { printUpc: '01234567890', digit: 5 };

  // The first two rows give the same text: "0100", the twelve digits, "3922" and "00399". In the
  // second, the eleven digits are completed by the check digit 5. Padding never cuts, so 129900
  // cents keep six digits. In floating point 4.35 * 100 falls just below 435, which would lose a
  // cent if it were cut off.
  it.each<[string, Partial<MarkdownItem>, number, string]>([
    ['a whole code', { digit: 5 }, 12, '0100012345678905392200399'],
    ['a short code and its check digit', short, 11, '0100012345678905392200399'],
    ['no check digit by weight', { ...short, retailUom: 'b' }, 11, '010001234567890392200399'],
    ['a long price whole', { markdownPrice: 1299 }, 12, '01000123456789053922129900'],
    ['exact cents', { markdownPrice: 4.35 }, 12, '0100012345678905392200435'],
  ])('Code 128 carries %s', (_name, item, scannedUpcLength, data) => {
    expect(generateBarcodeData(source(item, { scannedUpcLength }))).toBe(data);
  });

  it('pads and describes segments', () => {
    const values = {
      upc: '01234567890',
      digit: '5',
      price: '399',
      scannedUpcLength: 11,
      isWeight: false,
    };
    // The eleven digits are padded to 14 before the check digit is added, which makes 15 digits
    // between "010" and the semicolon.
    expect(composeBarcode(symbologyTable.QR, values)).toBe('010000012345678905;00399');
    expect(describeBarcode(symbologyTable.Code128)).toBe(
      '"0100" + upc <- printUpc + digit <- digit[short UPC] + "3922" + price(5, pad 0) <- markdownPrice',
    );
    // A value that is too long loses its beginning, a missing one becomes zeros, and a width of 0
    // leaves the value as it is.
    expect([fitToWidth('123456', 5), fitToWidth(undefined, 3), fitToWidth('7', 0)]).toEqual([
      '23456',
      '000',
      '7',
    ]);
  });

  // The fixed text is "010", the code padded to 14, "00399" and "00001" without separators; the
  // delimited one keeps the same widths. Without a format the text is empty.
  it.each([
    [undefined, ''],
    [orderedFormat(), '010000123456789010039900001'],
    [orderedFormat(undefined, DELIMITED), '010|00012345678901|00399|00001'],
  ])('QR carries the ordered format, and no entry changes the price', (format, data) => {
    const item = { printUpc: '12345678901', barcodeFieldInputs: { NewPrice: '1' } };
    expect(generateBarcodeData(source(item, { symbology: 'QR', format }))).toBe(data);
  });

  it('offers defaults, and keeps entries', () => {
    // The field "toString" guards against a lookup that finds inherited members of an object.
    const format = orderedFormat({
      UPC: 14,
      NewQuantity: 5,
      ExpirationDate: 6,
      MarkdownReasonCode: 4,
      MarkdownID: 4,
      toString: 2,
    });
    const item = markdownItem({
      expirationDate: '2027-03-05',
      reasonCode: 12,
      markdownId: 88,
      barcodeFieldInputs: { MarkdownID: '', ExpirationDate: '' },
    });
    // UPC is missing here because it is not entered by hand. The empty date falls back to the
    // item's, but the emptied MarkdownID stays empty despite the item's 88.
    expect([...enteredFields(item, format).values()]).toEqual(['1', '030527', '12', '', '']);
  });

  // Months count from 0 in the `Date` constructor, so 2 is March. The timestamp and the text
  // without a zone are both local time, which keeps the day the same in any time zone.
  it.each(['030527', '2027-03-05T10:00', '3/5/2027', new Date(2027, 2, 5).getTime()])(
    'reads the date %s',
    (value) => {
      expect(fromLabelDate(toLabelDate(value))).toBe('2027-03-05');
    },
  );
});

describe('the checks before printing', () => {
  // Undefined means that the data passed the checks.
  const problem = (of: BarcodeSource) => validatePrintData(of, PRINTER)?.[0].split('.').at(-1);

  it('needs an item first, then a ready printer', () => {
    expect(validatePrintData(undefined, undefined)?.[0]).toMatch(/itemRequired$/);
    expect(validatePrintData(source({}), { ...PRINTER, status: false })?.[0]).toMatch(
      /printerRequired$/,
    );
  });

  it.each<[Partial<MarkdownItem>, string | undefined]>([
    [{ printCounts: '3' }, undefined],
    [{ printCounts: '2.5' }, 'quantityInvalid'],
    [{ printCounts: '' }, 'quantityInvalid'],
    [{ markdownPrice: null }, 'priceInvalid'],
    [{ showRetailPrice: -1 }, 'regularPriceInvalid'],
    [{ showRetailPrice: 0, retailUom: 'b' }, 'regularPriceInvalid'],
    [{ printUpc: ' ' }, 'fieldRequired'],
  ])('of the item %o', (item, key) => {
    expect(problem(source(item))).toBe(key);
  });

  // "1234" is refused at width 3, because composing would silently keep just "234". The entry for
  // NewPrice is ignored, so the item's own price is what exceeds two characters. "023027" has the
  // right length but names 30 February.
  it.each<[string, number, string, object, string | undefined]>([
    ['Lot', 3, ' ', {}, 'fieldRequired'],
    ['Lot', 0, '1', {}, 'fieldLengthInvalid'],
    ['Lot', 3, '1234', {}, 'fieldTooLong'],
    ['Lot', 3, 'A1', {}, 'fixedDigitsOnly'],
    ['Lot', 3, 'A1', DELIMITED, undefined],
    ['Lot', 3, 'A|1', DELIMITED, 'delimiterConflict'],
    ['ExpirationDate', 6, '023027', {}, 'dateInvalid'],
    ['NewQuantity', 5, '0', {}, 'fieldValueInvalid'],
    ['NewPrice', 2, '', {}, 'fieldTooLong'],
    ['Identifier', 3, '', {}, 'formatInvalid'],
  ])('of the field %s (%i) with "%s" %o', (name, width, value, more, key) => {
    const format = orderedFormat({ [name]: width }, more);
    expect(
      problem(source({ barcodeFieldInputs: { [name]: value } }, { symbology: 'QR', format })),
    ).toBe(key);
  });
});

describe('the data format', () => {
  it('takes only the customer version of a format with one field', () => {
    const received = orderedFormat({}, { ...DELIMITED, customerVersion: '00007' });
    // One field is too few for a usable format, so type, delimiter and fields stay as they were
    // held.
    expect(
      appliedFormat(defaultFormat(), { ...received, fields: received.fields.slice(1) }),
    ).toEqual({
      ...defaultFormat(),
      customerVersion: '00007',
    });
  });

  it('repairs what the server sends', () => {
    const fields = [
      { id: 1, name: 'A', length: '3', locked: 'yes' },
      { id: 2, name: 'B', length: 'x', locked: 'last' },
    ];
    const format = appliedFormat(defaultFormat(), {
      barcodeType: 'Other',
      delimiter: 'a',
      fields,
    } as never);
    // Checked before sending, as a fixed format is sent without its delimiter.
    expect(format.delimiter).toBe('|');
    // `toStrictEqual` also fails on a key that holds undefined, so the unknown lock must be gone
    // altogether.
    expect(sentFormat(format)).toStrictEqual({
      barcodeType: 'Fixed',
      customerVersion: '',
      fields: [
        { id: '1', name: 'A', length: 3 },
        { id: '2', name: 'B', length: 0, locked: 'last' },
      ],
    });
  });

  it('keeps its locked fields in place', () => {
    const format = withNewField(orderedFormat(), { name: ' Lot ', length: '4' });
    expect(names(format)).toBe('Identifier,UPC,NewPrice,Lot,CustomerVersion');
    expect(names(withMovedField(format, 3, 0))).toBe('Identifier,Lot,UPC,NewPrice,CustomerVersion');
    // The target 4 lies behind the locked last field. UPC becomes the last of the free fields, and
    // these refill the places between the locked ones.
    expect(names(withMovedField(format, 1, 4))).toBe('Identifier,NewPrice,Lot,UPC,CustomerVersion');
    expect(withoutField(format, format.fields[0])).toEqual(format);
  });

  it('is the same again when an edit is undone', () => {
    const format = orderedFormat();
    const edited = withEditedField(format, format.fields[1], { name: 'UPC', length: '12' });
    // The field must be taken from `edited`: fields are matched by identity, and the first edit
    // replaced the object.
    const undone = withEditedField(edited, edited.fields[1], { name: 'UPC', length: '14' });
    expect([isSameFormat(format, edited), isSameFormat(format, undone)]).toEqual([false, true]);
  });

  // A width is required just for the fixed type; "1.5" is not a whole number of characters.
  it.each([
    ['Lot', '1.5', 'Fixed', 'fieldEditorRequired'],
    [' ', '', 'Delimited', 'fieldNameRequired'],
    ['CustomerVersion', '5', 'Fixed', 'fieldNameReserved'],
    ['Lot', '', 'Delimited', undefined],
  ] as const)('judges the field "%s" of width "%s" when %s', (name, length, type, key) => {
    expect(fieldEntryProblem({ name, length }, type)?.split('.').at(-1)).toBe(key);
  });
});

// Versions are compared number by number, not as text: 10 is above 2, and 9 is below 12. A missing
// third number counts as 0.
it.each([
  ['Release.ims.v2.12.0', true],
  ['Release.ims.v2.12', true],
  ['Release.ims.v10.0.0', true],
  ['Release.ims.v2.9.30', false],
  [undefined, false],
])('server version %s offers the newer labels: %s', (version, isOffered) => {
  expect(supportsAdvancedLabels(version)).toBe(isOffered);
});
