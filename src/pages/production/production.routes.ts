/*
 * Declares the parameters and answers of the production pages for the type checker and maps routes
 * to the modules that show them. Several routes lead to one shared page, so a route name says more
 * than the page behind it.
 */
import type { LinkParameters } from '@app/domain/production/store-list';
import type { SummaryAnswer } from '@app/domain/production/summary';
import { pageRoutes } from '@app/providers/navigation/page-routes';
import type { Contract, NoParameters } from '@app/providers/navigation/page-contracts';

/** A summary shows the open draft. */
type Summary = Contract<NoParameters, SummaryAnswer>;

/**
 * A contract does not imply a loader in the map below: 'order-view-main' is typed here but loaded
 * in orders.routes.ts.
 */
declare module '@app/providers/navigation/page-contracts' {
  // Merges with the interface of the same name in the other route files, so a key declared twice
  // must have the same type.
  interface PageContracts {
    'production-menu': Contract;
    'record-production': Contract<LinkParameters>;
    'record-inventory': Contract<LinkParameters>;
    'record-yield': Contract<LinkParameters>;
    'record-shrink': Contract<LinkParameters>;
    'record-grind': Contract<LinkParameters>;
    'record-conversion': Contract<LinkParameters>;
    'survey-shelf-location': Contract<LinkParameters>;
    'record-markdown': Contract<LinkParameters>;
    'record-cycle-counts': Contract<LinkParameters>;
    'manage-trim-bins': Contract<LinkParameters>;
    'record-grind-trim': Contract<LinkParameters>;
    'order-view-main': Contract<LinkParameters>;
    'grind-request-main': Contract<LinkParameters>;
    'over-printed-labels': Contract<LinkParameters>;
    'price-change-main': Contract<LinkParameters>;
    'record-production-summary': Summary;
    'record-inventory-summary': Summary;
    'record-shrink-summary': Summary;
    'record-conversion-summary': Summary;
    'record-cycle-counts-summary': Summary;
  }
}

/**
 * Serves four record routes, so a change to that page affects each of them.
 */
const recordItems = () => import('./record-items/record-items.page');
/**
 * Serves five summaries, including that of conversion, which has a record page of its own. The
 * conversion page reads `edit` in the answer as an index into the records of its draft.
 */
const recordSummary = () => import('./record-summary/record-summary.page');

export const productionRoutes = pageRoutes({
  'production-menu': () => import('./production-menu/production-menu.page'),
  'record-conversion': () => import('./record-conversion/record-conversion.page'),
  'record-yield': () => import('./record-yield/record-yield.page'),
  'record-production': recordItems,
  'record-inventory': recordItems,
  'record-shrink': recordItems,
  'record-cycle-counts': recordItems,
  'record-production-summary': recordSummary,
  'record-inventory-summary': recordSummary,
  'record-shrink-summary': recordSummary,
  'record-conversion-summary': recordSummary,
  'record-cycle-counts-summary': recordSummary,
});
