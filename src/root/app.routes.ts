import { CanActivateFn, Routes } from '@angular/router';
import { developerRoutes } from '@app/pages/developer/developer.routes';
import { footerMenuRoutes } from '@app/pages/home/footer-menu.routes';
import { homeRoutes } from '@app/pages/home/home.routes';
import { performRoutes } from '@app/pages/perform/perform.routes';
import { sessionRoutes } from '@app/pages/session/session.routes';
import { taskSideRoutes } from '@app/pages/tasks/task-sides.routes';
import { taskRoutes } from '@app/pages/tasks/tasks.routes';
import { loggedIn, started } from '@app/providers/navigation/guards';
import { stillOpen } from '@app/providers/navigation/pages';
import { StartupPage } from './startup.page';

function guarded(routes: Routes, ...guards: CanActivateFn[]): Routes {
  return routes.map((route) => ({ ...route, canActivate: [stillOpen, ...guards] }));
}

export const routes: Routes = [
  { path: '', pathMatch: 'full', component: StartupPage },
  ...guarded(sessionRoutes, started),
  ...guarded(
    [...homeRoutes, ...footerMenuRoutes, ...taskRoutes, ...taskSideRoutes, ...performRoutes],
    started,
    loggedIn,
  ),
  ...guarded(developerRoutes),
  { path: '**', redirectTo: '' },
];
