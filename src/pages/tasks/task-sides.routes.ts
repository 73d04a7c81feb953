/*
 * Maps the paths of the side pages to their components, which are imported on demand instead of
 * together with this list. The paths are spelled like the page names in PageContracts, and no two
 * are equal, so their order does not matter to the router.
 */
import { Routes } from '@angular/router';

/** What can be asked, said and done about a task beside performing it, and what it asks for before it is saved. */
export const taskSideRoutes: Routes = [
  {
    path: 'audit-items',
    // The import resolves with the whole module, so the class has to be picked from it for the
    // router.
    loadComponent: () => import('./audit-items/audit-items.page').then((m) => m.AuditItemsPage),
  },
  {
    path: 'task-history',
    loadComponent: () => import('./task-history/task-history.page').then((m) => m.TaskHistoryPage),
  },
  {
    path: 'task-escalate',
    loadComponent: () =>
      import('./task-escalate/task-escalate.page').then((m) => m.TaskEscalatePage),
  },
  {
    path: 'task-request',
    loadComponent: () => import('./task-request/task-request.page').then((m) => m.TaskRequestPage),
  },
  {
    path: 'misassign',
    // The class is not named after its path here. Renaming the export means changing this line
    // too.
    loadComponent: () => import('./misassign/misassign.page').then((m) => m.TaskMisassignExPage),
  },
  {
    path: 'task-message',
    loadComponent: () => import('./task-message/task-message.page').then((m) => m.TaskMessagePage),
  },
  {
    path: 'task-feed-back-history',
    loadComponent: () =>
      import('./task-feed-back-history/task-feed-back-history.page').then(
        (m) => m.TaskFeedBackHistoryPage,
      ),
  },
  {
    path: 'task-review',
    loadComponent: () => import('./task-review/task-review.page').then((m) => m.TaskReviewPage),
  },
  {
    path: 'task-past-review',
    loadComponent: () =>
      import('./task-past-review/task-past-review.page').then((m) => m.TaskPastReviewPage),
  },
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
    // The routed component comes from number-pad-route.page, a module whose name differs from its
    // folder.
    loadComponent: () =>
      import('./number-pad/number-pad-route.page').then((m) => m.NumberPadRoutePage),
  },
];
