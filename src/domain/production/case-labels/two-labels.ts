import type { CaseField } from './case-fields';
import { type Gs1Extra, gs1Value } from './label-data';

/* Some packers spread the data of one case over two labels. */

export type DualBarcodePart = 'primary' | 'secondary';

const COMPARED = ['weight', 'serial', 'prodDate', 'establishment', 'prodName'] as const;
export type ComparedField = (typeof COMPARED)[number];

const GROUP_SEPARATOR = '\u001d';
const HALF = /^01\d{14}3[12]\d{8}(?:(?<primary>13\d{6}10.)|21.)/s;

/** After GTIN and weight, the primary half has pack date and lot, the secondary one the serial number. */
export function classifyDualBarcodePart(
  text: string | null | undefined,
): DualBarcodePart | undefined {
  const code = (text ?? '')
    .trim()
    .replace(/^\][a-z\d]{2}/i, '')
    .replace(/[()]/g, '')
    .replaceAll(GROUP_SEPARATOR, '');
  const half = HALF.exec(code);
  if (!half) return undefined;
  return half.groups?.['primary'] ? 'primary' : 'secondary';
}

/** What the labels of a case must supply, by the field of the form in which it can be typed. */
const REQUIRED = { gtin: 'gtin', serial: 'lot', prodDate: 'date', weight: 'weight' } as const;

export function hasMissingGs1Field(extra: Gs1Extra): boolean {
  return missingFields(extra).length > 0;
}

/** The user has typed all that the label lacks, so its case needs no second label. */
export function isCompleted(extra: Gs1Extra, typed: ReadonlySet<CaseField>): boolean {
  const missing = missingFields(extra);
  return missing.length > 0 && missing.every((field) => typed.has(REQUIRED[field]));
}

export function hasGtinConflict(first: Gs1Extra, second: Gs1Extra): boolean {
  return differ(first.gtin, second.gtin);
}

function isConflictingGs1Field(field: ComparedField, first: unknown, second: unknown): boolean {
  if (!differ(first, second)) return false;
  const numbers = [first, second].map(Number);
  return field !== 'weight' || !numbers.every(Number.isFinite) || numbers[0] !== numbers[1];
}

export function findConflictingGs1Field(
  first: Gs1Extra,
  second: Gs1Extra,
): ComparedField | undefined {
  return COMPARED.find((field) => isConflictingGs1Field(field, first[field], second[field]));
}

/** They are of one product, and one has something of the case that the other lacks. */
export function areComplementaryGs1(first: Gs1Extra, second: Gs1Extra): boolean {
  if (!gs1Value(first.gtin) || gs1Value(first.gtin) !== gs1Value(second.gtin)) return false;
  const fields = caseFields(second);
  // Weights are compared as numbers here too: "12.50" and "12.5" would otherwise keep the halves apart for ever.
  if (fields.some((field) => isConflictingGs1Field(field, first[field], second[field])))
    return false;
  return fields.some((field) => !gs1Value(first[field]) !== !gs1Value(second[field]));
}

/** The second label only fills the blanks of the first. */
export function mergeGs1Extra(first: Gs1Extra, second: Gs1Extra): Gs1Extra {
  const filling = Object.entries(second).filter(
    ([key, value]) => gs1Value(value) && !gs1Value(first[key as keyof Gs1Extra]),
  );
  return { ...first, ...Object.fromEntries(filling) };
}

/** Serial number and establishment are the secondary half's to tell. */
export function mergeDualBarcodeParts(primary: Gs1Extra, secondary: Gs1Extra): Gs1Extra {
  const merged = mergeGs1Extra(primary, secondary);
  for (const field of ['serial', 'establishment'] as const) {
    if (gs1Value(secondary[field])) merged[field] = secondary[field];
  }
  return merged;
}

/** What tells one case of a product from the next. */
function caseFields({ isAnalyticalGS1BarcodeReturnWeight }: Gs1Extra) {
  const fields = ['serial', 'prodDate', 'weight'] as const;
  return isAnalyticalGS1BarcodeReturnWeight === true ? fields : fields.slice(0, 2);
}

function missingFields(extra: Gs1Extra) {
  return (['gtin', ...caseFields(extra)] as const).filter((field) => !gs1Value(extra[field]));
}

function differ(first: unknown, second: unknown): boolean {
  const [one, other] = [gs1Value(first), gs1Value(second)];
  return !!one && !!other && one !== other;
}
