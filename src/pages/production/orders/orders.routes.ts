/*
 * Declares which parameters the scan and summary pages of an order take and how the order pages
 * are loaded. The contracts exist only for the type checker; the map below is what remains at run
 * time.
 */
import type { OrderReviewItem } from '@app/domain/production/orders/order-item';
import type { OrderReviewBaseInfo } from '@app/domain/production/orders/review';
import { pageRoutes } from '@app/providers/navigation/page-routes';
import type { Contract } from '@app/providers/navigation/page-contracts';

declare module '@app/providers/navigation/page-contracts' {
  /** Both pages work on the items of the open draft. */
  interface PageContracts {
    'order-view-scan': Contract<{ orderInfo: OrderReviewBaseInfo; editItem?: OrderReviewItem }>;
    'order-view-summary': Contract<{ orderInfo: OrderReviewBaseInfo }>;
  }
}

/**
 * Each page is imported when its function is called, not at start. The contract of
 * 'order-view-main' stands in production.routes.ts.
 */
export const orderRoutes = pageRoutes({
  'order-view-main': () => import('./order-view-main/order-view-main.page'),
  'order-view-scan': () => import('./order-view-scan/order-view-scan.page'),
  'order-view-summary': () => import('./order-view-summary/order-view-summary.page'),
});
