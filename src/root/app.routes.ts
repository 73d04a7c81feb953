/*
 * Builds the route table, which the router tries from the top: start page, login and developer
 * pages, areas, catch-all. The areas load lazily once a user is known, and get their guards before
 * they are grouped.
 */
import { CanActivateFn, Routes } from '@angular/router';
import { appState } from '@app/common/app-state';
import { paging } from '@app/common/records';
import { developerRoutes } from '@app/pages/developer/developer.routes';
import { loginRoutes } from '@app/pages/session/session.routes';
import { loggedIn, started } from '@app/providers/navigation/guards';
import { registerLazyRoutes } from '@app/providers/navigation/find-route';
import { mayClose, stillOpen } from '@app/providers/navigation/pages';
import { StartupPage } from './startup.page';

const ROUTES_IN_GROUP = 16;

/**
 * Guards that a route brings itself are replaced, since both properties follow the spread.
 */
function guarded(routes: Routes, ...guards: CanActivateFn[]): Routes {
  return routes.map((route) => ({
    ...route,
    canActivate: [stillOpen, ...guards],
    canDeactivate: [mayClose],
  }));
}

/** Lets the router skip a whole group with one test: it tries one route after the other, and each miss is slow. */
function grouped(routes: Routes): Routes {
  return paging(routes, ROUTES_IN_GROUP).map((children) => {
    // Compared literally: 'a/:id' is found under 'a', but a path that begins with a parameter
    // would not be.
    const names = new Set(children.map(({ path }) => path?.split('/')[0]));
    // Consuming nothing leaves the whole address for the children to match.
    return { matcher: ([first]) => (names.has(first?.path) ? { consumed: [] } : null), children };
  });
}

async function loadAreas(): Promise<Routes> {
  const { areaRoutes } = await import('./area-routes');
  registerLazyRoutes(areaRoutes);
  return grouped(guarded(areaRoutes, started, loggedIn));
}

/**
 * Without a user the areas are skipped, and their addresses fall through to the catch-all, which
 * must stay last.
 */
export const routes: Routes = [
  { path: '', pathMatch: 'full', component: StartupPage },
  ...guarded(loginRoutes, started),
  ...guarded(developerRoutes),
  { path: '', canMatch: [() => !!appState.userInfo], loadChildren: loadAreas },
  { path: '**', redirectTo: '' },
];
