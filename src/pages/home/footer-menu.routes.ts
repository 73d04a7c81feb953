/*
 * Leads `footer-menu` to its page.
 */
import { Routes } from '@angular/router';

export const footerMenuRoutes: Routes = [
  {
    path: 'footer-menu',
    // The import runs on first use of the route.
    loadComponent: () => import('./footer-menu/footer-menu.page').then((m) => m.FooterMenuPage),
  },
];
