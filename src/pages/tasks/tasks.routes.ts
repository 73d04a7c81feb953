import { Routes } from '@angular/router';

const perform = () => import('./perform/perform.page').then((m) => m.PerformPage);

export const taskRoutes: Routes = [
  {
    path: 'my-task-todo',
    loadComponent: () => import('./my-task-todo/my-task-todo.page').then((m) => m.MyTaskTodoPage),
  },
  { path: 'task-question-list-v30', loadComponent: perform },
  { path: 'task-question-list', loadComponent: perform },
  { path: 'task-lite', loadComponent: perform },
];
