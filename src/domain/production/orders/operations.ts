import type { Call } from '@app/domain/portal/services';
import type { ImsReply } from '../operations';
import type { OrderItemInfo } from './order-item';
import type { ImsOrder, OrderReviewRecord, OrderReviewSavedRecord } from './review';

/** The operations for order reviews; their paths are below "/mob". */
export interface OrderOperations {
  'order/list': Call<{ orgId: number }, ImsReply & { data?: ImsOrder[] | null }>;
  'order/saved': Call<{ orgId: number }, ImsReply & { data?: OrderReviewSavedRecord[] | null }>;
  'order/item': Call<
    { codeText: string; codeType: string; orgId: number; orderNo: number },
    ImsReply & OrderItemInfo
  >;
  'order/save': Call<OrderReviewRecord, ImsReply>;
  'order/submit': Call<OrderReviewRecord, ImsReply>;
}
