/*
 * Connects the names of the grind pages with the modules that hold them, and declares which
 * parameters some of these pages take. The dynamic imports sit in functions, so registering the
 * routes does not load the pages.
 */
import type {
  GrindCustomerRequestData,
  GrindRequestBaseInfo,
} from '@app/domain/production/grind/requests';
import { pageRoutes } from '@app/providers/navigation/page-routes';
import type { Contract } from '@app/providers/navigation/page-contracts';

interface RequestParameters {
  baseInfo: GrindRequestBaseInfo;
}

/**
 * Merges into the shared interface and exists for the type checker only. `currentPage` is called
 * with such a name to get at `baseInfo`.
 */
declare module '@app/providers/navigation/page-contracts' {
  interface PageContracts {
    'grind-customer-request': Contract<RequestParameters>;
    'grind-customer-request-summary': Contract<
      RequestParameters & { currentData: GrindCustomerRequestData }
    >;
    'grind-request-primal-item': Contract<RequestParameters>;
    /** Shows the primals of the open draft. */
    'grind-request-primal-summary': Contract<RequestParameters>;
  }
}

/**
 * Both recording routes open the same page; `GrindLog` chooses its profile by the path in the URL.
 */
const recordGrind = () => import('./record-grind/record-grind.page');

export const grindRoutes = pageRoutes({
  'record-grind': recordGrind,
  'record-grind-trim': recordGrind,
  'grind-request-main': () => import('./grind-request-main/grind-request-main.page'),
  'grind-customer-request': () => import('./grind-customer-request/grind-customer-request.page'),
  'grind-customer-request-summary': () =>
    import('./grind-customer-request-summary/grind-customer-request-summary.page'),
  'grind-request-primal-item': () =>
    import('./grind-request-primal-item/grind-request-primal-item.page'),
  'grind-request-primal-summary': () =>
    import('./grind-request-primal-summary/grind-request-primal-summary.page'),
});
