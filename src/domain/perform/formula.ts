import { isSameValue, textOf } from '@app/common/records';

/** The fields of a question that the formulas need. */
export interface FormulaQuestion<Option = FormulaOption> {
  formatType?: number | string | null;
  /** The first entry is a placeholder, so formula k belongs to entry k + 1. */
  optionList?: readonly Option[] | null;
  /** The conditions on the reading, one for each option, joined by "|". */
  formulaList?: string | null;
  /** The labels of the compliant options, joined by "|". */
  complianceCriteria?: string | null;
}

interface FormulaOption {
  label?: string | null;
}

/** A measured value; the portal sends its own as text. */
export type Reading = number | string | null | undefined;

/** A section of the gauge's dial, which begins where the previous one ends. */
export interface GaugeBand {
  /** The end as a share of the dial, from 0 to 1. */
  end: number;
  isCompliant: boolean | null;
}

interface Comparison {
  operator: string;
  limit: number;
}

const DROPDOWN = 2;

const NUMBER = String.raw`[+-]?(?:\d+\.?\d*|\.\d+)`;
const COMPARISON = new RegExp(`^(>=?|<=?|[=!]==?)(${NUMBER})$`);
const DECIMAL = new RegExp(`^${NUMBER}$`);

const HOLDS: Record<string, (reading: number, limit: number) => boolean> = {
  '>': (reading, limit) => reading > limit,
  '>=': (reading, limit) => reading >= limit,
  '<': (reading, limit) => reading < limit,
  '<=': (reading, limit) => reading <= limit,
  '==': (reading, limit) => reading === limit,
  '===': (reading, limit) => reading === limit,
  '!=': (reading, limit) => reading !== limit,
  '!==': (reading, limit) => reading !== limit,
};

const AND = ['AND', 'Y', '&&'];
const OR = ['OR', 'O'];

/** Whether the reading meets a formula such as ">= 35 AND <= 40"; null when the formula cannot be read. */
export function evaluateFormula(formula: string, reading: Reading): boolean | null {
  const alternatives = readFormula(formula);
  if (!alternatives) return null;
  const value = toNumber(reading);
  if (Number.isNaN(value)) return false;
  return alternatives.some((comparisons) =>
    comparisons.every(({ operator, limit }) => HOLDS[operator](value, limit)),
  );
}

/** The formula with the reading inserted, for messages: ">= 35 AND <= 41" with 38.5 becomes " 38.5>=35&& 38.5<=41". */
export function formulaExpression(formula: string, reading: Reading): string {
  const written = (token: string) =>
    OR.includes(token) ? '||' : AND.includes(token) ? '&&' : token;
  const tokens = formula.split(/\s+/).filter(Boolean);
  return tokens.map((token, at) => (at % 3 ? '' : ` ${reading}`) + written(token)).join('');
}

/** Whether the reading meets the question's formula at this index. No reading meets a blank formula. */
export function evaluateFormulaAtIndex(
  question: FormulaQuestion<unknown>,
  formulaIndex: number,
  reading: Reading,
): boolean {
  return evaluateFormula(formulasOf(question)[formulaIndex] ?? '', reading) ?? false;
}

export function getOptionForFormulaIndex<Option>(
  question: FormulaQuestion<Option>,
  formulaIndex: number,
): Option | null {
  return (formulaIndex >= 0 && question.optionList?.[formulaIndex + 1]) || null;
}

/** The index of the formula whose option the reading selects, or -1. */
export function getMatchedFormulaIndex(
  question: FormulaQuestion<unknown>,
  reading: Reading,
): number {
  return formulasOf(question).findLastIndex(
    (_, index) =>
      getOptionForFormulaIndex(question, index) && evaluateFormulaAtIndex(question, index, reading),
  );
}

/**
 * Whether the option that the reading selects is a compliant one; a reading that selects none is not compliant.
 * Null for questions whose answer is not judged by a reading.
 */
export function isCompliantReading(
  question: FormulaQuestion | null | undefined,
  reading: Reading,
): boolean | null {
  if (!isJudgedByReading(question)) return null;
  const option = getOptionForFormulaIndex(question, getMatchedFormulaIndex(question, reading));
  return !!option && isCompliantOption(question, option);
}

/** The formulas of the compliant options as one text, such as "(<= 41) OR (>= 135)"; null if there are none. */
export function getComplianceFormula(question: FormulaQuestion | null | undefined): string | null {
  if (!isJudgedByReading(question)) return null;
  const compliant = formulasOf(question).filter((formula, index) => {
    const option = getOptionForFormulaIndex(question, index);
    return !!formula.trim() && !!option && isCompliantOption(question, option);
  });
  return compliant.map((formula) => `(${formula})`).join(' OR ') || null;
}

/** The dial from its lowest to its highest temperature, cut where the verdict on a reading changes. */
export function gaugeBands(
  question: FormulaQuestion | null | undefined,
  lowest: number,
  highest: number,
): GaugeBand[] {
  const bands: GaugeBand[] = [];
  let start = lowest;
  for (const end of [...limitsBetween(question, lowest, highest), highest]) {
    const isCompliant = isCompliantReading(question, (start + end) / 2);
    if (bands.at(-1)?.isCompliant === isCompliant) bands.pop();
    bands.push({ end: (end - lowest) / (highest - lowest), isCompliant });
    start = end;
  }
  return bands;
}

/** Parses a formula into alternatives (OR) of comparisons (AND); null if the text is not a formula. */
function readFormula(formula: string): Comparison[][] | null {
  const tokens = formula.split(/\s+/).filter(Boolean);
  // Operator, number and joining word; the last comparison has no such word.
  if (tokens.length % 3 === 0) return null;
  let comparisons: Comparison[] = [];
  const alternatives = [comparisons];
  for (let at = 0; at < tokens.length; at += 3) {
    const [, operator, limit] = COMPARISON.exec(tokens.slice(at, at + 2).join('')) ?? [];
    if (!operator) return null;
    comparisons.push({ operator, limit: Number(limit) });
    const joint = tokens[at + 2];
    if (OR.includes(joint)) alternatives.push((comparisons = []));
    else if (joint !== undefined && !AND.includes(joint)) return null;
  }
  return alternatives;
}

function toNumber(reading: Reading): number {
  if (typeof reading === 'number') return reading;
  return DECIMAL.test(textOf(reading).trim()) ? Number(reading) : NaN;
}

function formulasOf({ formulaList }: FormulaQuestion<unknown>): string[] {
  return formulaList?.split('|') ?? [];
}

function isJudgedByReading(
  question: FormulaQuestion | null | undefined,
): question is FormulaQuestion {
  return (
    isSameValue(question?.formatType, DROPDOWN) &&
    !!question?.complianceCriteria &&
    formulasOf(question).some((formula) => formula.trim())
  );
}

function isCompliantOption(question: FormulaQuestion, { label }: FormulaOption): boolean {
  return `|${question.complianceCriteria}|`.includes(`|${label}|`);
}

function limitsBetween(
  question: FormulaQuestion | null | undefined,
  lowest: number,
  highest: number,
): number[] {
  const limits = formulasOf(question ?? {})
    .flatMap((formula) => readFormula(formula) ?? [])
    .flatMap((comparisons) => comparisons.map(({ limit }) => limit))
    .filter((limit) => lowest < limit && limit < highest);
  return [...new Set(limits)].sort((one, other) => one - other);
}
