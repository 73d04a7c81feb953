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

interface ShownField {
  label: string;
  value: string;
  isEditable: boolean;
}

/** A case as its form shows it. What the label gave is not editable. The cases of a trim bin show no weight. */
export type CaseForm = Record<Exclude<CaseField, 'weight'>, ShownField> & { weight?: ShownField };

export const GTIN_LENGTH = 14;
const ESTABLISHMENT_LENGTH = 6;

const digits = (text: string) => text.replace(/\D/g, '');
const words = (text: string) => text.replace(/[^\p{L}\p{M}\d_\s,]/gu, '');

/**
 * Keeps the leading number, with two decimals at most. Some number keyboards have a comma instead of a point. Leading
 * zeros stay until the field is left: of 102, the first digit may just be corrected.
 */
export function weightInput(text: string): string {
  const typed = text.trimStart().replace(',', '.').replace(/^\./, '0.');
  return /^\d+(\.\d{0,2})?/.exec(typed)?.[0] ?? '';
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

/** Cleans the text of a field when the user leaves it. */
export function finishedText(field: CaseField, text: string): string {
  const finished = text.trim();
  if (field === 'weight') return finished.replace(/^0+(?=\d)/, '');
  return field === 'establishmentNumber' ? finished.slice(0, ESTABLISHMENT_LENGTH) : finished;
}

/**
 * The field to which Enter moves, or undefined if it completes the form. With a weight, that is the last field, and the
 * pack date is skipped since it always has a value. Without a weight, Enter cycles through the editable fields.
 */
export function nextField(form: CaseForm, current: CaseField): CaseField | undefined {
  const position = CASE_FIELDS.indexOf(current);
  const later = CASE_FIELDS.slice(position + 1);
  const isEditable = (field: CaseField) => form[field]?.isEditable;
  if (!form.weight) return [...later, ...CASE_FIELDS.slice(0, position)].find(isEditable);
  if (current === 'weight') return undefined;
  return current === 'prodName' ? 'weight' : (later.find(isEditable) ?? 'weight');
}
