import { isValidDelimiter, UPC_LENGTH } from '@app/domain/barcodes/markdown-barcode-layout';
import type { MarkdownBarcodeField } from './barcode-format';

export const SYMBOLOGIES = ['Code128', 'QR', 'PDF417'] as const;
export type Symbology = (typeof SYMBOLOGIES)[number];

export interface MarkdownBarcodeValues {
  upc: string;
  /** The check digit that completes a short code. */
  digit: string;
  /** The price in cents. */
  price: string;
  scannedUpcLength: number;
  isWeight: boolean;
}

interface MarkdownBarcodeSegment {
  separator: string;
  field: 'upc' | 'digit' | 'price';
  /** The item's field that the value comes from. */
  source: string;
  /** 0 leaves the value unpadded. */
  length: number;
  onlyWhenShortUpc?: boolean;
}

export interface MarkdownBarcodeSymbology {
  symbology: Symbology;
  zplCommand: '^BCN' | '^BQN' | '^B7';
  segments: MarkdownBarcodeSegment[];
}

/** Code 128 carries GS1's element strings 01 (the item) and 3922 (the amount payable). */
export const symbologyTable: Record<Symbology, MarkdownBarcodeSymbology> = {
  Code128: { symbology: 'Code128', zplCommand: '^BCN', segments: segments('0100', 0, '3922') },
  QR: { symbology: 'QR', zplCommand: '^BQN', segments: segments('010', 14, ';') },
  PDF417: { symbology: 'PDF417', zplCommand: '^B7', segments: segments('010', 14, '|') },
};

function segments(prefix: string, upcWidth: number, pricePrefix: string): MarkdownBarcodeSegment[] {
  return [
    { separator: prefix, field: 'upc', source: 'printUpc', length: upcWidth },
    { separator: '', field: 'digit', source: 'digit', length: 0, onlyWhenShortUpc: true },
    { separator: pricePrefix, field: 'price', source: 'markdownPrice', length: 5 },
  ];
}

/** Code 128 never uses the ordered data format: the barcode would be wider than the label. */
export function usesOrderedBarcodeFormat(symbology: Symbology): boolean {
  return symbology !== 'Code128';
}

export function composeBarcode(
  { segments }: MarkdownBarcodeSymbology,
  values: MarkdownBarcodeValues,
): string {
  const isShortUpc = !values.isWeight && values.scannedUpcLength < UPC_LENGTH;
  return segments
    .filter(({ onlyWhenShortUpc }) => isShortUpc || !onlyWhenShortUpc)
    .map(({ separator, field, length }) => separator + values[field].padStart(length, '0'))
    .join('');
}

export function describeBarcode({ segments }: MarkdownBarcodeSymbology): string {
  const describe = (segment: MarkdownBarcodeSegment) =>
    [
      segment.separator && `"${segment.separator}" + `,
      segment.field,
      segment.length ? `(${segment.length}, pad 0)` : '',
      ` <- ${segment.source}`,
      segment.onlyWhenShortUpc ? '[short UPC]' : '',
    ].join('');
  return segments.map(describe).join(' + ');
}

/** Pads a value with zeros on the left, or keeps only the end of a longer one. */
export function fitToWidth(value: string | undefined, width: number): string {
  const text = value ?? '';
  return width > 0 ? text.padStart(width, '0').slice(-width) : text;
}

type Fields = readonly MarkdownBarcodeField[];
/** The values by field name. */
export type FieldValues = ReadonlyMap<string, string>;

export function composeFixed(fields: Fields, values: FieldValues): string {
  return composeDelimited(fields, values, '');
}

export function composeDelimited(fields: Fields, values: FieldValues, delimiter: string): string {
  return fields
    .map(({ name, length }) => fitToWidth(values.get(name), length))
    .join(isValidDelimiter(delimiter) ? delimiter : '');
}
