import type { OverPrintedLabelItem } from '@app/domain/labels/over-printed';
import type { PriceChangeItem } from '@app/domain/labels/price-change/item';
import { pageRoutes } from '@app/providers/navigation/page-routes';
import type { Contract, NoParameters } from '@app/providers/navigation/page-contracts';

// The pages that the production menu opens have their contracts in production.routes.ts.
declare module '@app/providers/navigation/page-contracts' {
  interface PageContracts {
    'price-config': Contract<{ itemInfo?: PriceChangeItem }>;
    'price-change-label-view': Contract;
    /** Shows the open draft. Answers with the item to show next: a listed one to edit, or one that was scanned. */
    'over-printed-labels-summary': Contract<
      NoParameters,
      { info: OverPrintedLabelItem; ifEditModel: boolean }
    >;
  }
}

export const labelRoutes = pageRoutes({
  'record-markdown': () => import('./record-markdown/record-markdown.page'),
  'price-change-main': () => import('./price-change-main/price-change-main.page'),
  'price-config': () => import('./price-config/price-config.page'),
  'price-change-label-view': () => import('./price-change-label-view/price-change-label-view.page'),
  'over-printed-labels': () => import('./over-printed-labels/over-printed-labels.page'),
  'over-printed-labels-summary': () =>
    import('./over-printed-labels-summary/over-printed-labels-summary.page'),
});
