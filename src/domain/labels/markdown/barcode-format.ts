import { IDENTIFIER_VALUE, isValidDelimiter } from '@app/domain/barcodes/markdown-barcode-layout';
import { isCount, readNumber } from '../numbers';

export type BarcodeType = 'Fixed' | 'Delimited';

export interface MarkdownBarcodeField {
  id: string;
  name: string;
  /** The number of characters. */
  length: number;
  locked?: 'first' | 'last';
}

/** The fields that a QR or PDF417 barcode carries, in their order. The company has one format of each type. */
export interface MarkdownBarcodeFormat {
  barcodeType: BarcodeType;
  delimiter: string;
  customerVersion: string;
  fields: readonly MarkdownBarcodeField[];
}

export type SentBarcodeFormat = Omit<MarkdownBarcodeFormat, 'delimiter'> & { delimiter?: string };

/** The input of the field editor. */
export interface FieldEntry {
  name: string;
  length: string;
}

export const IDENTIFIER_FIELD = 'Identifier';
export const CUSTOMER_VERSION_FIELD = 'CustomerVersion';

const DEFAULT_DELIMITER = '|';
/** The width of a custom field in a delimited format, where the editor does not ask for one. */
const CUSTOM_FIELD_WIDTH = 10;
const STANDARD_FIELD_WIDTHS = new Map([
  ['UPC', 14],
  ['NewQuantity', 5],
  ['NewPrice', 5],
  ['ExpirationDate', 6],
  ['MarkdownReasonCode', 4],
  ['MarkdownID', 4],
  ['MarkdownDateGeneration', 6],
]);

export function standardFieldWidth(name: string): number | undefined {
  return STANDARD_FIELD_WIDTHS.get(name);
}

export function defaultOrderedFields(): MarkdownBarcodeField[] {
  return [
    { id: 'identifier', name: IDENTIFIER_FIELD, length: IDENTIFIER_VALUE.length, locked: 'first' },
    { id: 'customer-version', name: CUSTOMER_VERSION_FIELD, length: 5, locked: 'last' },
  ];
}

export function defaultFormat(): MarkdownBarcodeFormat {
  return {
    barcodeType: 'Fixed',
    delimiter: DEFAULT_DELIMITER,
    customerVersion: '',
    fields: defaultOrderedFields(),
  };
}

type Received = Partial<SentBarcodeFormat> | null | undefined;

export function hasFields(received: Received): received is SentBarcodeFormat {
  return Array.isArray(received?.fields) && received.fields.length >= 2;
}

/** Replaces the current format with the server's. If that has no fields, only its customer version is taken over. */
export function appliedFormat(
  held: MarkdownBarcodeFormat,
  received: Received,
): MarkdownBarcodeFormat {
  const customerVersion = String(received?.customerVersion ?? '') || held.customerVersion;
  if (!hasFields(received)) return { ...held, customerVersion };
  return {
    barcodeType: received.barcodeType === 'Delimited' ? 'Delimited' : 'Fixed',
    delimiter: isValidDelimiter(received.delimiter) ? received.delimiter : DEFAULT_DELIMITER,
    customerVersion,
    fields: received.fields.map(({ id, name, length, locked }) => ({
      id: String(id ?? ''),
      name: String(name ?? ''),
      length: readNumber(length) ?? 0,
      ...((locked === 'first' || locked === 'last') && { locked }),
    })),
  };
}

export function sentFormat({ delimiter, ...format }: MarkdownBarcodeFormat): SentBarcodeFormat {
  return format.barcodeType === 'Delimited' ? { ...format, delimiter } : format;
}

export function isSameFormat(one: MarkdownBarcodeFormat, other: MarkdownBarcodeFormat): boolean {
  const key = ({ barcodeType, delimiter, fields }: MarkdownBarcodeFormat) =>
    JSON.stringify([
      barcodeType,
      delimiter,
      fields.map(({ id, name, length, locked }) => [id, name, length, locked]),
    ]);
  return key(one) === key(other);
}

/** A scanned barcode is recognized by its first and its last field. */
export function hasValidStructure(fields: readonly MarkdownBarcodeField[]): boolean {
  return (
    fields.at(0)?.name === IDENTIFIER_FIELD &&
    fields.at(-1)?.name === CUSTOMER_VERSION_FIELD &&
    fields.slice(1, -1).every(({ name }) => name.trim() && !isReserved(name))
  );
}

/** The key of the message that says why the input is not a valid field; undefined if it is valid. */
export function fieldEntryProblem(entry: FieldEntry, type: BarcodeType): string | undefined {
  const name = entry.name.trim();
  if (type === 'Fixed' && !(name && isCount(entry.length)))
    return 'ImsTask.Markdown.PrintConfig.fieldEditorRequired';
  if (!name) return 'ImsTask.Markdown.PrintConfig.fieldNameRequired';
  return isReserved(name) ? 'ImsTask.Markdown.PrintConfig.fieldNameReserved' : undefined;
}

export function withNewField(
  format: MarkdownBarcodeFormat,
  entry: FieldEntry,
): MarkdownBarcodeFormat {
  const name = entry.name.trim();
  const length =
    format.barcodeType === 'Fixed'
      ? Number(entry.length)
      : (standardFieldWidth(name) ?? CUSTOM_FIELD_WIDTH);
  const fields = [...format.fields];
  const last = fields.findIndex(({ locked }) => locked === 'last');
  fields.splice(last < 0 ? fields.length : last, 0, { id: `field-${Date.now()}`, name, length });
  return { ...format, fields };
}

export function withEditedField(
  format: MarkdownBarcodeFormat,
  edited: MarkdownBarcodeField,
  entry: FieldEntry,
): MarkdownBarcodeFormat {
  const length = format.barcodeType === 'Fixed' ? Number(entry.length) : edited.length;
  const fields = format.fields.map((field) =>
    field === edited && !field.locked ? { ...field, name: entry.name.trim(), length } : field,
  );
  return { ...format, fields };
}

export function withoutField(
  format: MarkdownBarcodeFormat,
  removed: MarkdownBarcodeField,
): MarkdownBarcodeFormat {
  return { ...format, fields: format.fields.filter((field) => field !== removed || field.locked) };
}

/** The fields after a move. Locked fields keep their positions; the others fill the places between them. */
export function withMovedField(
  format: MarkdownBarcodeFormat,
  from: number,
  to: number,
): MarkdownBarcodeFormat {
  const moved = [...format.fields];
  if (moved[from].locked) return format;
  moved.splice(Math.max(0, to), 0, ...moved.splice(from, 1));
  const free = moved.filter(({ locked }) => !locked);
  let next = 0;
  return { ...format, fields: format.fields.map((field) => (field.locked ? field : free[next++])) };
}

function isReserved(name: string): boolean {
  return name === IDENTIFIER_FIELD || name === CUSTOMER_VERSION_FIELD;
}
