import { Routes } from '@angular/router';

const perform = () => import('./perform/perform.page').then((m) => m.PerformPage);

export const taskRoutes: Routes = [
  {
    path: 'my-task-todo',
    loadComponent: () => import('./my-task-todo/my-task-todo.page').then((m) => m.MyTaskTodoPage),
  },
  {
    path: 'create-new-store-task',
    loadComponent: () =>
      import('./create-new-store-task/create-new-store-task.page').then(
        (m) => m.CreateNewStoreTaskPage,
      ),
  },
  {
    path: 'task-manage',
    loadComponent: () => import('./task-manage/task-manage.page').then((m) => m.TaskManagePage),
  },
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
