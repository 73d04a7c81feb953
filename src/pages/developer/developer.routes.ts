import { Routes } from '@angular/router';
import type { Contract } from '@app/providers/navigation/page-contracts';

declare module '@app/providers/navigation/page-contracts' {
  interface PageContracts {
    developer: Contract;
    'developer-stack': Contract<{ depth?: number }, number>;
  }
}

declare const ngDevMode: unknown;

/** Pages for developers, open without a login. A production build drops them with all that they show. */
export const developerRoutes: Routes = ngDevMode
  ? [
      { path: 'developer', loadComponent: () => import('./kit/kit.page').then((m) => m.KitPage) },
      {
        path: 'developer-stack',
        loadComponent: () => import('./stack/stack.page').then((m) => m.StackPage),
      },
    ]
  : [];
