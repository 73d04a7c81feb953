import { Routes } from '@angular/router';
import { SOLLANT_WIDGET_CODE_VALUES } from '@app/domain/home/widgets';

export const homeRoutes: Routes = [
  {
    path: 'widget-main',
    loadComponent: () => import('./widget-main/widget-main.page').then((m) => m.WidgetMainPage),
  },
  ...SOLLANT_WIDGET_CODE_VALUES.map((code) => ({
    path: `widget-main/${code}`,
    loadComponent: () =>
      import('./widget-standalone/widget-standalone.page').then((m) => m.WidgetStandalonePage),
  })),
  {
    path: 'template-select',
    loadComponent: () =>
      import('./template-select/template-select.page').then((m) => m.TemplateSelectPage),
  },
  {
    path: 'dashboard-main',
    loadComponent: () =>
      import('./dashboard-main/dashboard-main.page').then((m) => m.DashboardMainPage),
  },
];
