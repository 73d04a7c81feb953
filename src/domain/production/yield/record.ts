import type { Gs1Extra, ImsGs1ItemInfo } from '../case-labels/label-data';
import type { Quantity } from '../item';
import { toNumber } from '../summary';

/** The steps of the page. Their values reach the server in `sourcePage`. */
export const YieldStep = {
  /** The choices and the pending tests. */
  FIRST: 'FIRST',
  /** A scanned or reopened primal. */
  SECOND: 'SECOND',
  /** The list of cuts. */
  FOUR: 'FOUR',
  /** A typed primal. */
  FIFTH: 'FIFTH',
  /** The form of a typed cut. */
  SIXTH: 'SIXTH',
} as const;
export type YieldStep = (typeof YieldStep)[keyof typeof YieldStep];

/** A retail cut. Weights are in pounds. */
export interface YieldCut {
  /** The scanned barcode; empty for a typed cut. */
  text: string;
  name: string;
  weight: Quantity;
  upc: string;
  itemId: number | '';
  orgTypeId?: number | '';
  /** The id of the cut within its test. */
  timestamp: number;
  ifModifyWeight: boolean;
  ifModifyUPC?: boolean;
  ifModifyName?: boolean;
  /** For a typed cut the step to return to. */
  sourcePage?: YieldStep;
}

/**
 * One cutting test, which consists of the primal and its cuts. It is sent whole, so the field names are the server's.
 */
export interface YieldRecord {
  /** The GTIN of the primal. */
  upc: string;
  itemName: string;
  lot: string;
  itemId: number | '';
  text: string;
  vendor: string;
  establishmentNumber: string;
  date?: string;
  weight: Quantity;
  format: string;
  /** The id of the test. */
  timestamp: number;
  retailCutMap: Record<string, object> | '';
  orgTypeId?: number | '';
  sourcePage: YieldStep;
  /** Newest first. */
  taskCutDatas: YieldCut[] | null;
  ifManually: boolean;
  ifModifyGtin?: boolean;
  ifModifyVendor?: boolean;
  ifModifyItemName?: boolean;
  ifModifyEstablishmentNumber?: boolean;
  ifModifyWeight?: boolean;
  ifModifyLot?: boolean;
  ifModifyDate?: boolean;
}

/** What a lookup says of a primal, or of a cut. */
export interface YieldItemInfo extends ImsGs1ItemInfo {
  extra?: (Gs1Extra & { vendor?: string | null }) | null;
  retailCut?: { itemId: number }[] | null;
  canModifyWeight?: boolean | null;
  itemName?: string | null;
  upc?: string | null;
}

export function isWeight(weight: unknown): boolean {
  return toNumber(weight) > 0;
}
