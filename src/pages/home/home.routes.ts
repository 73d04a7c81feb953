import { Routes } from '@angular/router';

const home = () => import('./home.page').then((m) => m.HomePage);

export const homeRoutes: Routes = [
  { path: 'widget-main', loadComponent: home },
  { path: 'dashboard-main', loadComponent: home },
];
