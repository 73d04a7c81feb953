import type { ImsSurveyType } from './envelope';

/** A number, or the text of a quantity field. */
export type Quantity = number | string;

export interface UpcLookupRecord {
  surveyType: ImsSurveyType;
  orgId: number;
  upc: string;
  format: string;
  timestamp?: number;
}

/** One production run of an item on the current day. */
export interface ProductionBatch {
  offsetId?: number;
  offsetIdDesc?: string;
  ifShowTime?: boolean;
  /** What the server has recorded so far. */
  actualProduction?: number | null;
  /** The quantity entered on the device. */
  value?: Quantity | null;
  qty?: Quantity | null;
  storeId?: number | null;
  calendarId?: number | null;
  itemId?: number | null;
}

export interface ConversionTarget {
  targetId: number;
  conversionName: string;
  upc: string;
  department?: string;
  orgTypeId?: number;
}

export interface InventoryDetails {
  casePack?: number | null;
  regularPrice?: number | null;
  currentPrice?: number | null;
  stockOnHand?: number | null;
  stockOnOrder?: number | null;
  '4WkAvgSold'?: number | null;
  shelfCapacity?: number | null;
  inventoryTaskDetailsAvailable?: boolean;
}

interface ShrinkValue {
  totalPrice?: number | string | null;
  totalPriceFromBarcode?: boolean;
  /** Whether the quantity differs from the one on the label. */
  changeScanResult?: boolean;
}

/** For a lookup the data of the label, for a saved record the data that was sent with it. */
export interface ItemExtra extends InventoryDetails, ShrinkValue {
  retail?: number | null;
  weight?: Quantity | null;
  weightByRetail?: Quantity | null;
  batchProdList?: ProductionBatch[];
  itemExtra?: ShrinkValue;
}

/** The item that a UPC lookup returns; with the user's quantity it is a record. */
export interface ImsUpcInfo extends InventoryDetails, ShrinkValue {
  itemId: number;
  itemName: string;
  upc: string;
  /** "Ea" or "Lb". */
  unitOfSize: string;
  qty?: Quantity | null;
  /** The time of the lookup. */
  timestamp?: number;
  format?: string;
  extra?: ItemExtra | null;
  batchProdList?: ProductionBatch[] | null;
  retail?: number | null;
  /** "b" for what is sold by weight. */
  retailUom?: string;
  /** The department's name, which the server gives in either field. */
  orgType?: string;
  departName?: string;
  orgTypeId?: number;
  convertionTo?: ConversionTarget[] | null;
  inPickList?: boolean;
  reason?: number | string | null;
  reasonName?: string;
  showRetailUomStr?: string;
  /** The total price on the label. It applies again when the user restores the label's quantity. */
  labelPrice?: ShrinkValue['totalPrice'];
}
