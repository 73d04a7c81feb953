import { signal } from '@angular/core';
import type { Route, Router, Routes } from '@angular/router';

/** The router does not tell which routes it has loaded lazily. A signal: menus may be drawn before they arrive. */
const lazyRoutes = signal<Routes>([]);

export function registerLazyRoutes(routes: Routes): void {
  lazyRoutes.set(routes);
}

export function findRoute({ config }: Router, name: string): Route | undefined {
  const isIt = ({ path }: Route) => path === name;
  return name ? (config.find(isIt) ?? lazyRoutes().find(isIt)) : undefined;
}
