/*
 * Maps the request list's module to a lazily imported opener behind a permission check.
 */
import { lazy, type ModuleRows } from '@app/providers/navigation/module-row';

export const requestModules: ModuleRows = {
  'review-requests': {
    access: ({ may }) => may('MODULE_LS', 'DDS_REQUESTS_VIEW_REQ_LIST'),
    open: lazy(() => import('./requests.openers'), 'openOwnRequests'),
  },
};
