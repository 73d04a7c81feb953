import type { BarcodeEvent } from './barcode-event';
import { detectFormat } from './markdown-barcode-layout';

/** The formats that are recognized by the text alone, in the order of their tests. */
const TESTS: readonly [format: string, test: (text: string) => boolean][] = [
  ['GS1-ITF', isInterleaved2Of5Barcode],
  ['EAN_13', isEAN13Barcode],
  ['GS1-128-markdown', isValidMarkDownTotalPriceBarcodeString],
  ['GS1-128-markdown-no-totalPrice', isValidMarkDownNoTotalPriceBarcodeString],
];

export const CUSTOM_FORMATS = TESTS.map(([format]) => format);

/** Decides how a scanned or typed code is to be decoded. The text stays as it is. */
export function verifyBarcodeFormat({ text, format }: BarcodeEvent): BarcodeEvent {
  const code = text?.trim();
  if (!code) return { text, format: format || 'UNKNOWN' };
  if (isGS1128Barcode(code)) return { text, format };
  const known = TESTS.find(([, isOfFormat]) => isOfFormat(code))?.[0];
  return { text, format: known ?? detectFormat(code) ?? format };
}

/** A GTIN, followed by the start of the next element: a measure, a date, the lot or the serial number. */
const CASE_LABEL = /^01(\d{14})(?:3[1-6]\d{8}|1[123567]\d{6}|(?:10|21).)/s;

export function isGS1128Barcode(text: string): boolean {
  const [, gtin] = CASE_LABEL.exec(text) ?? [];
  return !!gtin && hasValidGtinCheckDigit(gtin);
}

export function hasValidGtinCheckDigit(gtin: string): boolean {
  if (!/^\d{14}$/.test(gtin)) return false;
  const sum = [...gtin].reduce((total, digit, place) => total + +digit * (place % 2 ? 1 : 3), 0);
  return sum % 10 === 0;
}

/** The case labels of some packers, which end in the pack date. */
export function isInterleaved2Of5Barcode(text: string): boolean {
  return text.length > 22 && /^01\d+$/.test(text) && isValidPackDate(text.slice(15, 21));
}

/** A date as MMDDYY. */
export function isValidPackDate(text: string): boolean {
  if (!/^\d{6}$/.test(text)) return false;
  const [month, day, year] = (text.match(/../g) ?? []).map(Number);
  const lastDay = new Date(2000 + year, month, 0).getDate();
  return month >= 1 && month <= 12 && day >= 1 && day <= lastDay;
}

export function isEAN13Barcode(text: string): boolean {
  return /^\d{13}$/.test(text);
}

export function isValidMarkDownTotalPriceBarcodeString(text: string): boolean {
  return validateMarkDownBarcode(text, '01002');
}

export function isValidMarkDownNoTotalPriceBarcodeString(text: string): boolean {
  return validateMarkDownBarcode(text, '01000');
}

/** Sixteen digits for the item, then the amount payable (GS1's 392, two decimals) in five. */
export function validateMarkDownBarcode(text: string, prefix: string): boolean {
  return text.startsWith(prefix) && /^\d{25}$/.test(text) && text.indexOf('3922') === 16;
}
