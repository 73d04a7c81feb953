import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';
import type { DetailedItem } from '../kinds/inventory';

type Amount = number | null;

/** What the lookup knows of an item: its line on the order, and the store's data. */
export interface OrderItemInfo {
  orderInfo: {
    itemId: number;
    itemName: string;
    upc: string;
    forecastedcase?: Amount;
    orderCase?: Amount;
  };
  baseInfo?: {
    casePack?: Amount;
    regularPrice?: { price?: Amount } | null;
    currentPrice?: { price?: Amount } | null;
    stockOnHand?: Amount;
    stockOnOrder?: Amount;
    fourWeekAvgSold?: Amount;
    shelfLocation?: { shelfCapacity?: Amount } | null;
  } | null;
}

/** One item of a review. Each UPC has only one. Saved reviews use these names, including the misspelt ones. */
export interface OrderReviewItem {
  itemId: number;
  itemName: string;
  upc: string;
  casePack: number;
  regularRetail: number;
  currentRetail: number;
  stockOnHand: number;
  stockOnOrder: number;
  avgDailyMovement: number;
  ShelfCapacity: number;
  forecastedCase: number;
  orderCase: number;
  BaseInfoSourceData: OrderItemInfo['baseInfo'];
  OrderInfoSouceData: OrderItemInfo['orderInfo'];
  /** The scanned or typed code. */
  barcode: string;
  format: string;
  timestamp: number;
  extra?: object;
}

/** The item for a review. If it is listed already, it keeps its reviewed quantity. */
export function reviewItem(
  { orderInfo, baseInfo }: OrderItemInfo,
  code: BarcodeEvent,
  listed: readonly OrderReviewItem[] = [],
): OrderReviewItem {
  const known = listed.find(({ upc }) => upc === orderInfo.upc);
  return {
    itemId: orderInfo.itemId,
    itemName: orderInfo.itemName,
    upc: orderInfo.upc,
    casePack: baseInfo?.casePack || 0,
    regularRetail: baseInfo?.regularPrice?.price || 0,
    currentRetail: baseInfo?.currentPrice?.price || 0,
    stockOnHand: baseInfo?.stockOnHand || 0,
    stockOnOrder: baseInfo?.stockOnOrder || 0,
    avgDailyMovement: baseInfo?.fourWeekAvgSold || 0,
    ShelfCapacity: baseInfo?.shelfLocation?.shelfCapacity || 0,
    forecastedCase: orderInfo.forecastedcase || 0,
    orderCase: known?.orderCase ?? (orderInfo.orderCase || 0),
    BaseInfoSourceData: baseInfo,
    OrderInfoSouceData: orderInfo,
    barcode: code.text,
    format: code.format,
    timestamp: Date.now(),
  };
}

/** The item as the details sheet reads it. */
export function itemDetails(item: OrderReviewItem): DetailedItem {
  return {
    ...item,
    regularPrice: item.regularRetail,
    currentPrice: item.currentRetail,
    '4WkAvgSold': item.avgDailyMovement,
    shelfCapacity: item.ShelfCapacity,
  };
}
