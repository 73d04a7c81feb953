/*
 * Declares which parameters the trim bin pages take and maps each page name to a module that is
 * loaded on demand.
 */
import type { TrimBin } from '@app/domain/production/grind/envelopes';
import type { ImsStore } from '@app/domain/production/store-list';
import { pageRoutes } from '@app/providers/navigation/page-routes';
import type { Contract } from '@app/providers/navigation/page-contracts';

/**
 * Merges these entries into the shared `PageContracts` interface, so that page names and
 * parameters are checked by type.
 */
declare module '@app/providers/navigation/page-contracts' {
  interface PageContracts {
    'manage-add-bin': Contract<{ store: ImsStore }>;
    'manage-bin-detail': Contract<{ store: ImsStore; bin: TrimBin }>;
    /** These two pages show the bin that is being filled. */
    'manage-bin-item': Contract;
    'manage-bin-summary': Contract;
  }
}

/**
 * Serves two routes: the page creates a new bin if its parameters have no `bin`.
 */
const manageBin = () => import('./manage-bin/manage-bin.page');

export const trimBinRoutes = pageRoutes({
  'manage-trim-bins': () => import('./manage-trim-bins/manage-trim-bins.page'),
  'manage-add-bin': manageBin,
  'manage-bin-detail': manageBin,
  'manage-bin-item': () => import('./manage-bin-item/manage-bin-item.page'),
  'manage-bin-summary': () => import('./manage-bin-summary/manage-bin-summary.page'),
});
