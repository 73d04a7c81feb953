/*
 * Checks two helpers of label printing by their results: the reading of a printer's status text
 * into an availability with details, and the building of ZPL label texts. The status cases feed a
 * text in and compare the answer field by field, while the label cases compare whole texts or
 * single lines, so the order of the lines counts as well.
 */
import { availabilityFrom, unavailable } from './printer-status';
import { formatZpl, formatZPLCommand, generateProductLabelZPL, generateTextLabelZPL } from './zpl';

// The third column lists just the details that matter to a text, since `toMatchObject` ignores
// properties that are not named. "NotReady" and "Already printing" contain "ready" and still must
// not count as ready.
it.each([
  ['ReadyToPrint', true, { isOnline: true, hasPaper: true, hasErrors: false }],
  ['PrinterReady', true, {}],
  ['Not ready', false, { isOnline: false }],
  ['NotReady', false, { isOnline: false }],
  ['NOT_CONNECTED', false, { isOnline: false }],
  ['Connected, already in use', false, { isOnline: false }],
  ['Already printing', false, { isOnline: false }],
  ['Disconnected', false, { isOnline: false }],
  ['READY, PAPER OUT', false, { isOnline: true, hasPaper: false, hasErrors: false }],
  ['Paper Empty', false, { isOnline: false, hasPaper: false }],
  ['Connected. Head Open', false, { isOnline: true, hasErrors: true }],
  ['online; ribbon out', false, { hasErrors: true }],
  ['', false, { isOnline: false, hasPaper: true, hasErrors: false }],
])('a printer that says %j is available: %j', (text, available, details) => {
  // `reachable` is true even for "Disconnected": some text came back.
  const answer = availabilityFrom(text);
  expect(answer).toMatchObject({ available, status: text, paired: true, reachable: true, details });
  expect(answer.details.isReady).toBe(available);
});

it('a printer that does not answer is not reachable', () => {
  expect(unavailable('no answer')).toMatchObject({
    available: false,
    status: 'Error: no answer',
    reachable: false,
  });
});

describe('a label', () => {
  // Missing marks are added one by one: a label that already starts with `^XA` gets just its
  // `^XZ`.
  it.each([
    ['^FO1,1^FDx^FS', '^XA\n^FO1,1^FDx^FS\n^XZ'],
    ['  ^XA^FDx^FS^XZ \n', '^XA^FDx^FS^XZ'],
    ['^XA^FDx^FS', '^XA^FDx^FS\n^XZ'],
  ])('%j is completed to %j', (zpl, label) => {
    expect(formatZPLCommand(zpl)).toBe(label);
  });

  it.each([
    [' \r\n ', '^XA^FO50,50^A0N,50,50^FDEMPTY^FS^XZ'],
    [undefined, '^XA^FO50,50^A0N,50,50^FDEMPTY^FS^XZ'],
    ['^XA\r\n^FDx^FS\r\n^XZ', '^XA\n^FDx^FS\n^XZ'],
  ])('%j is drawn as %j', (zpl, label) => {
    expect(formatZpl(zpl)).toBe(label);
  });

  it('is made of a title, a subtitle and a barcode', () => {
    expect(generateTextLabelZPL('Milk', 'Cold room 2').split('\n')).toEqual([
      '^XA',
      '^FO20,20^A0N,25,25^FDMilk^FS',
      '^FO20,60^A0N,20,20^FDCold room 2^FS',
      '',
      '^XZ',
    ]);
    // With an empty subtitle the barcode still stands at index 3.
    expect(generateTextLabelZPL('Milk', '', '123').split('\n')[3]).toBe(
      '^FO20,100^BY2^BCN,60,Y,N,N^FD123^FS',
    );
  });

  it('is made of a product', () => {
    const product = { name: 'Brie', price: 4.5, sku: 'B-1', barcode: '0123' };
    expect(generateProductLabelZPL(product).split('\n')).toEqual([
      '^XA',
      '^FO20,20^A0N,25,25^FDProduct:^FS',
      '^FO120,20^A0N,25,25^FDBrie^FS',
      '^FO20,60^A0N,25,25^FDPrice:^FS',
      '^FO120,60^A0N,25,25^FD$4.50^FS',
      '^FO20,100^A0N,25,25^FDSKU:^FS',
      '^FO120,100^A0N,25,25^FDB-1^FS',
      '^FO20,140^BY2^BCN,80,Y,N,N^FD0123^FS',
      '^XZ',
    ]);
  });

  it('prints the marks of commands as they are', () => {
    // `^` and `~` start commands, so a title with them is written in hexadecimal after `^FH`, and
    // its underscore becomes `_5F`. The subtitle has neither mark and keeps its underscore.
    const [, title, subtitle] = generateTextLabelZPL('A^XZ~B_C', 'D_E').split('\n');
    expect(title).toBe('^FO20,20^A0N,25,25^FH^FDA_5EXZ_7EB_5FC^FS');
    expect(subtitle).toBe('^FO20,60^A0N,20,20^FDD_E^FS');
  });
});
