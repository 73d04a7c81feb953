import { toNumber } from '../summary';

type LabelValue = string | number | null;

/** The data of one case label, with the server's data about the product. */
export interface Gs1Extra {
  gtin?: string | null;
  serial?: LabelValue;
  establishment?: LabelValue;
  prodName?: string | null;
  prodDate?: LabelValue;
  weight?: LabelValue;
  /** "lb" or "kg". */
  unit?: string | null;
  ManufacturerSNCount?: number;
  noSaveManufacturer?: boolean;
  /** The weight is one of the fields that the labels of a case must supply. */
  isAnalyticalGS1BarcodeReturnWeight?: boolean;
}

export interface ImsGs1ItemInfo {
  itemId: number;
  orgTypeId?: number;
  extra?: Gs1Extra | null;
}

export const ITF = 'GS1-ITF';
export const PRIMARY_SCAN = 'primary-scan';
const POUNDS_PER_KG = 2.20462;

/** Empty where the label lacks the field, which the server may also say with the text "null". */
export function gs1Value(value: unknown): string {
  const text = String(value ?? '').trim();
  return text === 'null' ? '' : text;
}

/** The weight on the label in pounds; empty where it has none. */
export function labelWeight({ extra }: ImsGs1ItemInfo): number | '' {
  const weight = toNumber(extra?.weight);
  if (weight <= 0) return '';
  const isMetric = gs1Value(extra?.unit).toLowerCase() === 'kg';
  return isMetric ? Number((weight * POUNDS_PER_KG).toFixed(2)) : weight;
}
