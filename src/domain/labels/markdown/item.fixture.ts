/*
 * Builds a markdown item and a fixed barcode format for tests. Both spread the caller's fields
 * last, so an override beats the preset value even when it is null or undefined.
 */
import { defaultOrderedFields, type MarkdownBarcodeFormat } from './barcode-format';
import type { MarkdownItem } from './item';

export function markdownItem(fields: Partial<MarkdownItem> = {}): MarkdownItem {
  return {
    itemId: 7,
    itemName: 'Whole milk',
    upc: '012345678905',
    printUpc: '012345678905',
    unitOfSize: 'Ea',
    retail: 5.49,
    showRetailPrice: 5.49,
    markdownPrice: 3.99,
    printCounts: 1,
    timestamp: 0,
    startTime: '',
    ...fields,
  };
}

/** A fixed format with these fields and widths between the two locked ones. */
export function orderedFormat(
  widths: Record<string, number> = { UPC: 14, NewPrice: 5 },
  more: Partial<MarkdownBarcodeFormat> = {},
): MarkdownBarcodeFormat {
  const [first, last] = defaultOrderedFields();
  // The fields follow the key order of `widths`: by default UPC comes before NewPrice.
  const between = Object.entries(widths).map(([name, length]) => ({ id: name, name, length }));
  const fields = [first, ...between, last];
  return { barcodeType: 'Fixed', delimiter: '|', customerVersion: '00001', fields, ...more };
}
