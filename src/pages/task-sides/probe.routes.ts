import { Routes } from '@angular/router';

/** What a task asks for before it is saved, and the number pad as a page. */
export const probeRoutes: Routes = [
  {
    path: 'task-signature',
    loadComponent: () =>
      import('./task-signature/task-signature.page').then((m) => m.TaskSignaturePage),
  },
  {
    path: 'task-percentage',
    loadComponent: () =>
      import('./task-percentage/task-percentage.page').then((m) => m.TaskPercentagePage),
  },
  {
    path: 'number-pad',
    loadComponent: () =>
      import('./number-pad/number-pad-route.page').then((m) => m.NumberPadRoutePage),
  },
];
