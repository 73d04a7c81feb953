import type { CaseField } from './case-fields';
import { type Gs1Extra, gs1Value } from './label-data';

/* Some packers spread the data of one case over two labels. */

export type DualBarcodePart = 'primary' | 'secondary';

const COMPARED = ['weight', 'serial', 'prodDate', 'establishment', 'prodName'] as const;
export type ComparedField = (typeof COMPARED)[number];

const GROUP_SEPARATOR = '\u001d';
const HALF = /^01\d{14}3[12]\d{8}(?:(?<primary>13\d{6}10.)|21.)/s;

/**
 * Tells the two halves of a pair apart. After GTIN and weight, the primary one has the pack date and the lot, the
 * secondary one the serial number.
 */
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

/** The fields that the labels of a case must provide, with the form field in which each can be typed instead. */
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
  return isConflictingGs1Field('gtin', first, second);
}

function isConflictingGs1Field(
  field: ComparedField | 'gtin',
  first: Gs1Extra,
  second: Gs1Extra,
): boolean {
  const [one, other] = [first, second].map((extra) => knownValue(extra, field));
  if (!one || !other || one === other) return false;
  // Weights are compared as numbers, or "12.50" and "12.5" would never match.
  return field !== 'weight' || Number(one) !== Number(other);
}

/** Empty where the label lacks the field. Without a weight, it can come with the weight 0. */
function knownValue(extra: Gs1Extra, field: ComparedField | 'gtin'): string {
  const value = gs1Value(extra[field]);
  return field === 'weight' && Number(value) === 0 ? '' : value;
}

export function findConflictingGs1Field(
  first: Gs1Extra,
  second: Gs1Extra,
): ComparedField | undefined {
  return COMPARED.find((field) => isConflictingGs1Field(field, first, second));
}

/** Whether two labels belong to one case: they have the same product, and one has data that the other lacks. */
export function areComplementaryGs1(first: Gs1Extra, second: Gs1Extra): boolean {
  if (!gs1Value(first.gtin) || gs1Value(first.gtin) !== gs1Value(second.gtin)) return false;
  const fields = caseFields(second);
  if (fields.some((field) => isConflictingGs1Field(field, first, second))) return false;
  return fields.some((field) => !knownValue(first, field) !== !knownValue(second, field));
}

/** Fills in the fields that the first label lacks. */
export function mergeGs1Extra(first: Gs1Extra, second: Gs1Extra): Gs1Extra {
  // A weight comes with its own unit.
  const known = knownValue(first, 'weight') ? first : { ...first, weight: null, unit: null };
  const filling = Object.entries(second).filter(
    ([key, value]) => gs1Value(value) && !gs1Value(known[key as keyof Gs1Extra]),
  );
  return { ...first, ...Object.fromEntries(filling) };
}

/** Merges the two halves of a pair. The secondary label decides the serial number and the establishment. */
export function mergeDualBarcodeParts(primary: Gs1Extra, secondary: Gs1Extra): Gs1Extra {
  const merged = mergeGs1Extra(primary, secondary);
  for (const field of ['serial', 'establishment'] as const) {
    if (gs1Value(secondary[field])) merged[field] = secondary[field];
  }
  return merged;
}

/** The fields that distinguish two cases of one product. */
function caseFields({ isAnalyticalGS1BarcodeReturnWeight }: Gs1Extra) {
  const fields = ['serial', 'prodDate', 'weight'] as const;
  return isAnalyticalGS1BarcodeReturnWeight === true ? fields : fields.slice(0, 2);
}

function missingFields(extra: Gs1Extra) {
  return (['gtin', ...caseFields(extra)] as const).filter((field) => !gs1Value(extra[field]));
}
