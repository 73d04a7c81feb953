/** The fields of a case, in the order of its form. */
export const CASE_FIELDS = [
  'gtin',
  'lot',
  'establishmentNumber',
  'prodName',
  'date',
  'weight',
] as const;
export type CaseField = (typeof CASE_FIELDS)[number];

/** A case as its form shows it. What the label gave is not editable. */
export type CaseForm = Record<CaseField, { label: string; value: string; isEditable: boolean }>;

export const GTIN_LENGTH = 14;
const ESTABLISHMENT_LENGTH = 6;

const digits = (text: string) => text.replace(/\D/g, '');
const words = (text: string) => text.replace(/[^\w\s,]/g, '');

/** Keeps the leading number, with two decimals at most. */
export function weightInput(text: string): string {
  return /^\d+(\.\d{0,2})?/.exec(text)?.[0] ?? '';
}

/** What each field keeps of a text while it is typed. */
export const WHILE_TYPING: Record<CaseField, (text: string) => string> = {
  gtin: (text) => digits(text).slice(0, GTIN_LENGTH),
  lot: digits,
  establishmentNumber: words,
  prodName: words,
  date: (text) => text,
  weight: weightInput,
};

/** What a field keeps once the user is done with it. */
export function finishedText(field: CaseField, text: string): string {
  return field === 'establishmentNumber' ? text.trim().slice(0, ESTABLISHMENT_LENGTH) : text.trim();
}

/** Where Enter leads. From the product name it skips the pack date, which always has a value. */
export function nextField(form: CaseForm, current: CaseField): CaseField {
  if (current === 'prodName') return 'weight';
  return (
    CASE_FIELDS.slice(CASE_FIELDS.indexOf(current) + 1).find((field) => form[field].isEditable) ??
    'weight'
  );
}
