import { hasValidGtinCheckDigit, verifyBarcodeFormat } from '@app/domain/barcodes/barcode-format';
import { withCheckDigit } from './goods';

export interface PrintedLabel {
  gtin: string;
  weight?: number;
  unit?: 'lb' | 'kg';
  /** Year, month and day. */
  prodDate?: string;
  serial?: string;
  lot?: string;
}

const SEPARATOR = '\u001d';
/** An application identifier and its data: of fixed length, or up to the next separator. */
const ELEMENT = new RegExp(
  `${SEPARATOR}?(?:(01)(\\d{14})|(3[12]0\\d|1[13567])(\\d{6})|(10|21)([^${SEPARATOR}]{1,20}))`,
  'gy',
);

/** Reads a GS1-128 or ITF case label; undefined for any other code, a wrong check digit or an impossible date. */
export function readCaseLabel(text: string): PrintedLabel | undefined {
  const label = text.trim();
  if (verifyBarcodeFormat({ text: label, format: '' }).format === 'GS1-ITF') return readItf(label);
  const code = label
    .replace(/^\]\w\w/, '')
    .replaceAll('(', SEPARATOR)
    .replaceAll(')', '');
  const elements = [...code.matchAll(ELEMENT)];
  if (elements.map(([whole]) => whole).join('') !== code) return undefined;
  const data = new Map(
    elements.map((element) => element.slice(1).filter(Boolean) as [string, string]),
  );
  const [gtin = '', date] = [data.get('01'), data.get('13') ?? data.get('11')];
  const prodDate = date && isoDate(date);
  if (!hasValidGtinCheckDigit(gtin) || (date && !prodDate)) return undefined;
  return { gtin, prodDate, serial: data.get('21'), lot: data.get('10'), ...weightOf(data) };
}

/** 310n is in kilograms and 320n in pounds, with n decimals. */
function weightOf(data: Map<string, string>): Pick<PrintedLabel, 'weight' | 'unit'> {
  const [identifier, digits] = [...data].find(([key]) => key.length === 4) ?? [];
  if (!identifier) return {};
  return {
    weight: Number(digits) / 10 ** Number(identifier[3]),
    unit: identifier[1] === '2' ? 'lb' : 'kg',
  };
}

/** "01", the GTIN without its check digit, month, day and year, and hundredths of a pound. */
function readItf(text: string): PrintedLabel {
  const prodDate = isoDate(text.slice(19, 21) + text.slice(15, 19));
  return {
    gtin: withCheckDigit(text.slice(2, 15)),
    prodDate,
    weight: Number(text.slice(21)) / 100,
    unit: 'lb',
  };
}

function isoDate(digits: string): string | undefined {
  const text = digits.replace(/(..)(..)(..)/, '20$1-$2-$3');
  return new Date(text).toJSON()?.startsWith(text) ? text : undefined;
}
