import { isSameValue } from '@app/common/records';
import { envelope, ImsSurveyType, type ImsTaskRecord } from '../envelope';
import { readRecord, type StoredExtra } from '../stored-extra';
import { type ListRules, toNumber } from '../summary';
import type { OrderReviewItem } from './order-item';

export interface ImsOrder {
  orderNo: number;
  /** The id of the department. */
  orgTypeId: number;
  orgTypeName: string;
  vendorId: string;
  vendorName: string;
  transmissionTime: string;
}

/** The order that is being reviewed, and its store. */
export interface OrderReviewBaseInfo {
  selectedOrder: ImsOrder;
  selectedOrgId: number;
  selectedOrgName: string;
}

export interface OrderReviewRecord extends ImsTaskRecord<OrderReviewItem> {
  extra: OrderReviewBaseInfo;
  recordList: OrderReviewItem[];
}

/** A saved review. The server returns only the `extra` of its envelope and of its entries. */
export interface OrderReviewSavedRecord extends StoredExtra {
  recordList?: StoredExtra[] | null;
}

/** The items that were saved for the order, in the order of the records and their entries. */
export function savedItems(
  records: readonly OrderReviewSavedRecord[],
  { orderNo }: ImsOrder,
): OrderReviewItem[] {
  return records
    .filter(({ extra }) =>
      isSameValue(
        readRecord<Partial<OrderReviewBaseInfo>>(extra?.value)?.selectedOrder?.orderNo,
        orderNo,
      ),
    )
    .flatMap(({ recordList }) => recordList ?? [])
    .flatMap(({ extra }) => readRecord<OrderReviewItem>(extra?.value) ?? []);
}

/**
 * The envelope for saving or submitting a review. Each item is repeated in its `extra`, which is all that the server
 * returns.
 */
export function reviewEnvelope(
  baseInfo: OrderReviewBaseInfo,
  items: readonly OrderReviewItem[],
): OrderReviewRecord {
  return envelope(ImsSurveyType.orderReview, baseInfo.selectedOrgId, {
    extra: baseInfo,
    recordList: items.map(({ extra: _earlier, ...fields }) => ({ ...fields, extra: fields })),
  });
}

/** For merging a review with what colleagues have saved. Users change only the quantity of an item. */
export const reviewRules: ListRules<OrderReviewItem> = {
  isSame: (one, other) => one.upc === other.upc,
  content: ({ orderCase }) => [toNumber(orderCase)],
  lines: ({ itemName, orderCase }) => [
    {
      name: itemName,
      qty: orderCase,
      qtyLabel: 'ImsTask.Order.Review.Quantity.label',
      unit: '',
      facts: [],
    },
  ],
};

export function totalCases(items: readonly OrderReviewItem[]): string {
  return items.reduce((sum, { orderCase }) => sum + toNumber(orderCase), 0).toFixed(2);
}
