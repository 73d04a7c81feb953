import type { Type } from '@angular/core';
import type { Routes } from '@angular/router';
import type { PageName } from './page-contracts';

/**
 * The routes of an area, one line for each page: `'task-history': () => import('./task-history/task-history.page')`.
 * The file exports one class whose name ends in "Page".
 */
export function pageRoutes<Name extends PageName>(
  pages: Record<Name, () => Promise<object>>,
): Routes {
  return Object.entries<() => Promise<object>>(pages).map(([path, load]) => ({
    path,
    loadComponent: async () => pageClass(path, await load()),
  }));
}

function pageClass(path: string, file: object): Type<unknown> {
  const found = Object.entries(file).filter(([name]) => /^[A-Z]\w*Page$/.test(name));
  if (found.length !== 1) throw new Error(`The file of "${path}" must export one page class.`);
  return found[0][1];
}
