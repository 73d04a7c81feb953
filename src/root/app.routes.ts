import { CanActivateFn, Routes } from '@angular/router';
import { appState } from '@app/common/app-state';
import { developerRoutes } from '@app/pages/developer/developer.routes';
import { loginRoutes } from '@app/pages/session/session.routes';
import { loggedIn, started } from '@app/providers/navigation/guards';
import { registerLazyRoutes } from '@app/providers/navigation/has-page';
import { stillOpen } from '@app/providers/navigation/pages';
import { StartupPage } from './startup.page';

function guarded(routes: Routes, ...guards: CanActivateFn[]): Routes {
  return routes.map((route) => ({ ...route, canActivate: [stillOpen, ...guards] }));
}

async function loadAreas(): Promise<Routes> {
  const { areaRoutes } = await import('./area-routes');
  registerLazyRoutes(areaRoutes);
  return guarded(areaRoutes, started, loggedIn);
}

export const routes: Routes = [
  { path: '', pathMatch: 'full', component: StartupPage },
  ...guarded(loginRoutes, started),
  ...guarded(developerRoutes),
  { path: '', canMatch: [() => !!appState.userInfo], loadChildren: loadAreas },
  { path: '**', redirectTo: '' },
];
