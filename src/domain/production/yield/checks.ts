import { gs1Value } from '../case-labels/label-data';
import { toNumber } from '../summary';
import { totalWeight } from './cuts';
import { isWeight, type YieldCut, type YieldRecord } from './record';

/* Each check returns the key of the first error, or undefined. */

type Rule<Subject> = readonly [holds: (subject: Subject) => unknown, problem: string];

const HEAVIEST_PRIMAL = 130;

function check<Subject>(...rules: Rule<Subject>[]): (subject: Subject) => string | undefined {
  return (subject) => rules.find(([holds]) => !holds(subject))?.[1];
}

function filled<Subject>(field: keyof Subject, problem: string): Rule<Subject> {
  return [(subject) => gs1Value(subject[field]), problem];
}

const GTIN = filled<YieldRecord>('upc', 'record.yield.invalid.gtin');
const VENDOR = filled<YieldRecord>('vendor', 'record.yield.invalid.vendor');
const PRODUCT = filled<YieldRecord>('itemName', 'record.yield.invalid.product');
const EST = filled<YieldRecord>('establishmentNumber', 'record.yield.invalid.est');
const ESTABLISHMENT: Rule<YieldRecord> = [EST[0], 'record.yield.invalid.establishment'];
const WEIGHT: Rule<{ weight: unknown }> = [
  ({ weight }) => isWeight(weight),
  'record.yield.invalid.weight',
];
const LIMIT: Rule<YieldRecord> = [
  ({ weight }) => toNumber(weight) <= HEAVIEST_PRIMAL,
  'record.yield.invalid.maxWeight',
];

const checkScanned = check<YieldRecord>(
  LIMIT,
  GTIN,
  filled('lot', 'record.yield.invalid.lot'),
  ESTABLISHMENT,
  PRODUCT,
  filled('date', 'record.yield.invalid.date'),
  WEIGHT,
);
const checkTyped = check<YieldRecord>(GTIN, VENDOR, ESTABLISHMENT, PRODUCT, WEIGHT, LIMIT);

/**
 * Checks a primal by how it was entered, not by its step: a typed one has no serial number, even after it is reopened.
 */
export function checkPrimal(record: YieldRecord): string | undefined {
  return record.ifManually ? checkTyped(record) : checkScanned(record);
}

/** Before a cut is added, and before the cuts are listed. */
export const checkReadyForCuts = check<YieldRecord>(GTIN, VENDOR, PRODUCT, EST, WEIGHT);

export const checkTypedCut = check<YieldCut>(
  filled('upc', 'record.yield.invalid.upc'),
  filled('name', 'record.yield.invalid.product'),
  WEIGHT,
);

/** Checks the whole test before its totals are shown. */
export const checkComplete = check<YieldRecord>(
  GTIN,
  ESTABLISHMENT,
  PRODUCT,
  WEIGHT,
  [({ taskCutDatas }) => taskCutDatas?.length, 'record.yield.invalid.noCuts'],
  [
    ({ taskCutDatas }) => taskCutDatas?.every(({ weight }) => isWeight(weight)),
    'record.yield.invalid.cutWeight',
  ],
);

export const checkYield = check<YieldRecord>([
  (record) => totalWeight(record) <= toNumber(record.weight),
  'record.yield.invalid.yield',
]);

/** The choices under which a test is stored. */
export interface YieldSelection {
  orgId?: number;
  departmentId?: string;
  isMeat: boolean;
  species?: string;
  /** The item, for departments other than meat. */
  subprimalId?: string;
}

export const checkSelection = check<YieldSelection>(
  [({ orgId }) => orgId, 'ImsTask.Store.Invalid'],
  filled('departmentId', 'record.yield.invalid.department'),
  [({ isMeat, species }) => !isMeat || species, 'record.yield.invalid.species'],
  [({ isMeat, subprimalId }) => !isMeat || subprimalId, 'record.yield.invalid.subprimal'],
  filled('subprimalId', 'record.yield.invalid.item'),
);
