import { Routes } from '@angular/router';

/** Pages for people who are not logged in; settings serve the others too. */
export const sessionRoutes: Routes = [
  { path: 'login', loadComponent: () => import('./login/login.page').then((m) => m.LoginPage) },
  {
    path: 'settings',
    loadComponent: () => import('./settings/settings.page').then((m) => m.SettingsPage),
  },
];
