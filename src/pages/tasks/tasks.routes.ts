import { Routes } from '@angular/router';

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
];
