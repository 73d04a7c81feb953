/*
 * Declares the page of the classic home, which takes no parameters here, and imports its code on
 * demand.
 */
import { pageRoutes } from '@app/providers/navigation/page-routes';
import type { Contract } from '@app/providers/navigation/page-contracts';

declare module '@app/providers/navigation/page-contracts' {
  interface PageContracts {
    'dashboard-main': Contract;
  }
}

export const classicHomeRoutes = pageRoutes({
  'dashboard-main': () => import('./dashboard-main/dashboard-main.page'),
});
