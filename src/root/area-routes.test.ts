/*
 * Checks the login and area routes together: no path may occur twice, and the code of each page
 * must load and yield a component.
 */
import { reflectComponentType, Type } from '@angular/core';
import { loginRoutes } from '@app/pages/session/session.routes';
import { areaRoutes } from './area-routes';

describe('the routes of all areas', () => {
  const routes = [...loginRoutes, ...areaRoutes];

  it('have no name twice', () => {
    const paths = routes.map(({ path }) => path);
    // The set drops repeats, so a, b, a would fail against a, b.
    expect(paths).toEqual([...new Set(paths)]);
  });

  it('each lead to a component', { timeout: 60_000 }, async () => {
    for (const { path, loadComponent } of routes) {
      const page = (await loadComponent?.()) as Type<unknown>;
      expect(reflectComponentType(page), path).not.toBeNull();
    }
  });
});
