/*
 * Pins which format a code's text leads to, and the order of the tests. A GS1-128 label with a
 * valid check digit keeps the scanner's format; then come the fixed tests, the store's own layouts
 * and last the format as given. Smaller groups cover a camera's extra leading 0 and the length of
 * case labels.
 */
import { asPrinted, isGS1Code128 } from './barcode-event';
import { verifyBarcodeFormat } from './barcode-format';

const GTIN = '90200123000007';
/**
 * One digit short of the 25 that a markdown label needs, with 3922 at index 16. The pack date
 * test, which runs earlier, reads 139220 here and rejects month 13.
 */
const MARKDOWN = '010024118000010139220039';

describe('the format of a code', () => {
  // The pack date is read from index 15 to 20: 022924 is a leap day, 022923 is no date. In the two
  // labels with a wrong check digit that span begins with the GTIN's last digit, giving 612292 and
  // 012292, of which only the second is a date.
  it.each([
    // GS1-128 case labels keep the scanner's format.
    [`01${GTIN}3103001250`, 'CODE128', 'CODE128'],
    [`01${GTIN}13261226`, 'CODE128', 'CODE128'],
    [`01${GTIN}10A`, 'CODE128', 'CODE128'],
    [` 01${GTIN}21\u001d `, 'CODE128', 'CODE128'],
    // ITF case labels say month, day and year at their end.
    ['01123456789012302292412', 'ITF', 'GS1-ITF'],
    ['01123456789012302292312', 'ITF', 'ITF'],
    ['01123456789012313012412', 'ITF', 'ITF'],
    ['01123456789012304312412', 'ITF', 'ITF'],
    ['0112345678901230229241', 'ITF', 'ITF'],
    // With a wrong check digit in its GTIN, a label goes on to the later tests.
    ['0190200123000006122924123', 'CODE128', 'CODE128'],
    ['0190200123000000122924123', 'CODE128', 'GS1-ITF'],
    // Plain codes and markdown labels.
    ['4006381333931', 'x', 'EAN_13'],
    ['411800001010', 'UPC_A', 'UPC_A'],
    [`${MARKDOWN}9`, 'CODE128', 'GS1-128-markdown'],
    [`01000${MARKDOWN.slice(5)}9`, 'CODE128', 'GS1-128-markdown-no-totalPrice'],
    ['0100239220001013392203000', 'CODE128', 'CODE128'],
    ['010|12345|00001', 'QR_CODE', 'markdown_delimited'],
    ['010-5-12999', 'QR_CODE', 'markdown_delimited'],
    ['010|12|3;00001', 'QR_CODE', 'QR_CODE'],
    ['010||00001', 'QR_CODE', 'QR_CODE'],
    ['010|1|12000', 'QR_CODE', 'QR_CODE'],
    ['01000001', 'CODE128', 'markdown_fixed'],
    ['010000000001', 'CODE128', 'CODE128'],
    // Blank text without a format.
    ['  ', '', 'UNKNOWN'],
    ['  ', 'CODE128', 'CODE128'],
  ])('of "%s", read as "%s", is %s', (text, format, decided) => {
    expect(verifyBarcodeFormat({ text, format })).toEqual({ text, format: decided });
  });

  it.each([
    ['0411800001010', 'EAN_13', '411800001010', 'UPC_A'],
    ['0411800001010', 'UPC_A', '411800001010', 'UPC_A'],
    ['4006381333931', 'UPC_A', '4006381333931', 'EAN_13'],
    ['411800001010', 'UPC_A', '411800001010', 'UPC_A'],
    ['0411800001010', 'CODE_128', '0411800001010', 'CODE_128'],
  ])('of %s, which a camera calls %s, is as printed', (text, format, printed, name) => {
    expect(asPrinted({ text, format })).toEqual({ text: printed, format: name });
  });

  it('is a case label when the scanner says so of a long code', () => {
    const label = (length: number, codeType: string) =>
      isGS1Code128({ codeText: '0'.repeat(length), codeType });
    expect([label(41, 'CODE_128'), label(41, 'LABEL-TYPE-EAN128')]).toEqual([true, true]);
    // Exactly 40 characters are still too few, and "CODE" fails because a name must match whole,
    // between its bars.
    expect([label(40, 'CODE_128'), label(41, ''), label(41, 'CODE')]).toEqual(Array(3).fill(false));
  });
});
