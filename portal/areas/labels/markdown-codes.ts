import { detectFormat } from '@app/domain/barcodes/markdown-barcode-layout';
import {
  type BarcodeType,
  defaultOrderedFields,
  type SentBarcodeFormat,
  standardFieldWidth,
} from '@app/domain/labels/markdown/barcode-format';
import type { Store } from '../../store';

/** The item and the amount payable in cents, as GS1 element strings. */
const CODE_128 = /^0100(\d{12})3922(\d{5,})$/;

/** The company's barcode formats. For `store.records`. */
export function barcodeFormats(): Record<BarcodeType, SentBarcodeFormat> {
  const [first, last] = defaultOrderedFields();
  const between = ['UPC', 'NewQuantity', 'NewPrice', 'ExpirationDate'].map((name, index) => ({
    id: String(index + 1),
    name,
    length: standardFieldWidth(name) ?? 0,
  }));
  const format = { customerVersion: '00001', fields: [first, ...between, last] };
  return {
    Fixed: { ...format, barcodeType: 'Fixed' },
    Delimited: { ...format, barcodeType: 'Delimited', delimiter: '|' },
  };
}

/** The item and the price in the code of a markdown label; undefined for any other code. */
export function readMarkdownCode(
  store: Store,
  code: string,
): { upc: string; price: number } | undefined {
  const [, upc, cents] = CODE_128.exec(code) ?? ['', ...orderedValues(store, code)];
  return upc && cents ? { upc: upc.slice(-12), price: Number(cents) / 100 } : undefined;
}

function orderedValues(store: Store, code: string): (string | undefined)[] {
  if (!detectFormat(code)) return [];
  const isFixed = /^\d+$/.test(code);
  const { fields } = store.records(barcodeFormats)[isFixed ? 'Fixed' : 'Delimited'];
  const pattern = fields.map(({ length }) => `(.{${length}})`).join(isFixed ? '' : '.');
  const values = new RegExp(`^${pattern}$`).exec(code)?.slice(1) ?? [];
  return ['UPC', 'NewPrice'].map(
    (wanted) => values[fields.findIndex(({ name }) => name === wanted)],
  );
}
