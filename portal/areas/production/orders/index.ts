/*
 * Answers the requests for vendor orders: the open orders of a store, the forecast for one item,
 * and the saving and submitting of reviews. Orders are not stored but worked out from `VENDORS` on
 * each request, leaving out those with a submitted review. Submitting a review is therefore what
 * closes an order, and from then on `findOrder` no longer finds it.
 */
import type { OrderOperations } from '@app/domain/production/orders/operations';
import type { ImsOrder, OrderReviewRecord } from '@app/domain/production/orders/review';
import { dateTimeText, HOUR_MS } from '../../../dates';
import { type LoggedInContext, type Operations, SUCCESS } from '../../../operations';
import { findItem } from '../goods';
import { stockDetails, stockOf } from '../items';
import { foreignStore } from '../stores';

/**
 * Also the reply when the order number is not one of this store's orders.
 */
const TRANSMITTED = { msg: 'This order has been transmitted already.' };

/** Each department orders from one vendor. Its order is sent tomorrow at this hour. */
const VENDORS = [
  [2, 'Clover Valley Dairy', 6],
  [3, 'Green Acre Growers', 4.5],
  [4, 'Prairie Ridge Packers', 10],
  [5, 'Millstone Bakery Supply', 14],
] as const;

/** An order has one saved review until a review is submitted, which closes the order. For `store.records`. */
export const orderReviews = () => ({
  saved: new Map<number, OrderReviewRecord>(),
  submitted: new Map<number, OrderReviewRecord>(),
});

export const orders: Operations<OrderOperations> = {
  'order/list': ({ orgId }, context) =>
    foreignStore(orgId, context) ?? { ...SUCCESS, data: openOrders(context, orgId) },
  'order/saved': ({ orgId }, context) =>
    foreignStore(orgId, context) ?? {
      ...SUCCESS,
      data: [...context.store.records(orderReviews).saved.values()]
        .filter((record) => record.orgId === Number(orgId))
        .map((record) => ({ ...stored(record), recordList: record.recordList.map(stored) })),
    },
  'order/item': ({ codeText, orgId, orderNo }, context) => {
    const { store } = context;
    // Searches the open orders only, so a submitted order comes back undefined.
    const order = findOrder(context, orgId, orderNo);
    const { item } = findItem(store, codeText) ?? {};
    // Comes before the item checks, so a closed order gives the same reply whatever code was
    // scanned.
    if (!order) return TRANSMITTED;
    if (!item) return { msg: `No item has the UPC ${codeText}.` };
    // An order covers one department, and its `orgTypeId` is that department's id.
    if (item.department !== order.orgTypeId) return { msg: `${item.name} is not on this order.` };
    const details = stockDetails(item, stockOf(store, orgId, item));
    const { casePack, stockOnHand, stockOnOrder, shelfCapacity, '4WkAvgSold': perDay } = details;
    // A week's sales in whole cases, rounded up: 4.5 a day is 31.5 a week, which at 6 to a case is
    // 5.25 and so 6 cases.
    const forecastedcase = Math.ceil((perDay * 7) / casePack);
    return {
      ...SUCCESS,
      orderInfo: {
        itemId: item.itemId,
        itemName: item.name,
        upc: item.upc,
        forecastedcase,
        orderCase: forecastedcase,
      },
      baseInfo: {
        casePack,
        stockOnHand,
        stockOnOrder,
        fourWeekAvgSold: perDay,
        regularPrice: { price: details.regularPrice },
        currentPrice: { price: details.currentPrice },
        shelfLocation: { shelfCapacity },
      },
    };
  },
  'order/save': storeAs('saved'),
  'order/submit': storeAs('submitted'),
};

/**
 * Makes the handlers for saving and submitting, which differ only in the map that receives the
 * review.
 */
function storeAs(state: 'saved' | 'submitted') {
  return (record: OrderReviewRecord, context: LoggedInContext) => {
    const { orderNo } = record.extra.selectedOrder;
    const refusal = foreignStore(record.orgId, context);
    if (refusal) return refusal;
    // Must run before the review is stored. It stops a submitted order from being saved or
    // submitted again.
    if (!findOrder(context, record.orgId, orderNo)) return TRANSMITTED;
    const reviews = context.store.records(orderReviews);
    // Removes the earlier draft in both cases, so a submitted order no longer appears among the
    // saved ones.
    reviews.saved.delete(orderNo);
    reviews[state].set(orderNo, record);
    return SUCCESS;
  };
}

/**
 * The order number joins store and department: store 118 and department 4 give 118004. The hour
 * may be a fraction, so 4.5 means four and a half hours after `store.day(1)`.
 */
function openOrders({ store, session }: LoggedInContext, orgId: number): ImsOrder[] {
  return VENDORS.map(([orgTypeId, vendorName, hour]) => ({
    orderNo: Number(orgId) * 1000 + orgTypeId,
    orgTypeId,
    orgTypeName: store.company.departments.find(({ id }) => id === orgTypeId)?.name ?? '',
    vendorId: String(7100 + orgTypeId),
    vendorName,
    transmissionTime: dateTimeText(
      new Date(store.day(1).getTime() + hour * HOUR_MS),
      session.person,
    ),
  })).filter(({ orderNo }) => !store.records(orderReviews).submitted.has(orderNo));
}

/**
 * Accepts the order number as text or as a number.
 */
function findOrder(context: LoggedInContext, orgId: number, orderNo: number): ImsOrder | undefined {
  return openOrders(context, orgId).find((order) => order.orderNo === Number(orderNo));
}

/**
 * Wraps `extra` as JSON text under `value`. 'order/saved' uses it for the review and again for
 * each entry in it.
 */
function stored({ extra }: { extra?: object }) {
  return { extra: { value: JSON.stringify(extra) } };
}
