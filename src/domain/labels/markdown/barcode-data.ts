/*
 * Builds the text that a label's barcode carries. Code 128 is composed from the item through a
 * fixed table of segments. The other symbologies follow the loaded format: the associate's
 * entries, completed with defaults, are joined by field name with values taken from the item and
 * the format, and then laid out at fixed widths or with a delimiter. The recorded item reuses the
 * same entries, so that the record agrees with the print.
 */
import { IDENTIFIER_VALUE } from '@app/domain/barcodes/markdown-barcode-layout';
import {
  CUSTOMER_VERSION_FIELD,
  IDENTIFIER_FIELD,
  type MarkdownBarcodeFormat,
} from './barcode-format';
import {
  composeBarcode,
  composeDelimited,
  composeFixed,
  type FieldValues,
  type Symbology,
  symbologyTable,
  usesOrderedBarcodeFormat,
} from './barcode-layout';
import { barcodeUpc, isSoldByWeight, markdownCents, type MarkdownItem } from './item';
import { toLabelDate } from './label-date';

/** Everything that a label's barcode is made of. */
export interface BarcodeSource {
  item: MarkdownItem;
  symbology: Symbology;
  /** The length of the code as it was scanned or typed. */
  scannedUpcLength: number;
  /** Undefined until the format has been loaded. */
  format?: MarkdownBarcodeFormat;
}

const DATE_FIELDS = ['ExpirationDate', 'MarkdownDateGeneration'];
/**
 * An entry under one of these names is ignored; the value comes from the item, the format or a
 * constant.
 */
const NOT_ENTERED = [IDENTIFIER_FIELD, 'UPC', 'NewPrice', CUSTOMER_VERSION_FIELD];

export function isDateField(name: string): boolean {
  return DATE_FIELDS.includes(name);
}

/** The fields that the associate fills in, each with what was entered or else with its default. */
export function enteredFields(
  item: MarkdownItem,
  { fields }: MarkdownBarcodeFormat,
): Map<string, string> {
  // A map finds just the item's own entries. On a plain object, a field named "toString" would
  // find the inherited method.
  const inputs = new Map(Object.entries(item.barcodeFieldInputs ?? {}));
  const valueOf = (name: string): string => {
    const input = inputs.get(name);
    // A cleared field stays empty, but a cleared date falls back to its default.
    const isMissing = input === undefined || (!input && isDateField(name));
    return isMissing ? defaultBarcodeFieldInput(item, name) : input;
  };
  const entered = fields.filter(({ name }) => !NOT_ENTERED.includes(name));
  return new Map(entered.map(({ name }) => [name, valueOf(name)]));
}

function defaultBarcodeFieldInput(item: MarkdownItem, name: string): string {
  switch (name) {
    case 'NewQuantity':
      // `||` also passes over 0, so a quantity of 0 gives way to `qty` and then to 1.
      return String(item.newQuantity || item.qty || 1);
    case 'ExpirationDate':
      return toLabelDate(item.expirationDate || Date.now());
    case 'MarkdownDateGeneration':
      return toLabelDate(item.markdownDateGeneration || Date.now());
    case 'MarkdownReasonCode':
      // A `reasonCode` of 0 is kept as "0", whereas a `markdownReasonCode` of 0 is passed over.
      return String(item.markdownReasonCode || (item.reasonCode ?? ''));
    case 'MarkdownID':
      return String(item.markdownId ?? '');
    default:
      return '';
  }
}

export function resolveOrderedFieldValues(
  item: MarkdownItem,
  format: MarkdownBarcodeFormat,
): FieldValues {
  return new Map([
    ...[...enteredFields(item, format)].map(([name, value]) => [name, value.trim()] as const),
    [IDENTIFIER_FIELD, IDENTIFIER_VALUE],
    ['UPC', barcodeUpc(item)],
    ['NewPrice', markdownCents(item)],
    [CUSTOMER_VERSION_FIELD, format.customerVersion.trim()],
  ]);
}

export function generateBarcodeData(source: BarcodeSource): string {
  const { item, symbology, scannedUpcLength, format } = source;
  if (!usesOrderedBarcodeFormat(symbology)) {
    return composeBarcode(symbologyTable[symbology], {
      upc: barcodeUpc(item),
      digit: String(item.digit ?? ''),
      price: markdownCents(item),
      scannedUpcLength,
      isWeight: isSoldByWeight(item),
    });
  }
  // Until the format has arrived the result is an empty text, so callers must not take it for a
  // finished barcode.
  if (!format) return '';
  const values = resolveOrderedFieldValues(item, format);
  return format.barcodeType === 'Fixed'
    ? composeFixed(format.fields, values)
    : composeDelimited(format.fields, values, format.delimiter);
}

/** The item as it is recorded: with the entries that its barcode carries, defaults included. */
export function printedItem({ item, symbology, format }: BarcodeSource): MarkdownItem {
  // Without ordered data the same object is returned, not a copy.
  if (!format || !usesOrderedBarcodeFormat(symbology)) return item;
  return { ...item, barcodeFieldInputs: Object.fromEntries(enteredFields(item, format)) };
}
