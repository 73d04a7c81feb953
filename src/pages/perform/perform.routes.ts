import { Routes } from '@angular/router';

const perform = () => import('./perform/perform.page').then((m) => m.PerformPage);

export const performRoutes: Routes = [
  { path: 'task-question-list-v30', loadComponent: perform },
  { path: 'task-question-list', loadComponent: perform },
  { path: 'task-lite', loadComponent: perform },
  {
    path: 'upc-response-template',
    loadComponent: () =>
      import('./upc-response-template/upc-response-template.page').then(
        (m) => m.UpcResponseTemplatePage,
      ),
  },
];
