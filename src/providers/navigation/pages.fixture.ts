import type { Provider } from '@angular/core';
import { ActivatedRoute, convertToParamMap } from '@angular/router';
import { Pages } from './pages';

/** `Pages` with some methods replaced. `loadAndOpen` still asks the portal, and then calls the given `open`. */
export function providePages(methods: Partial<Record<keyof Pages, unknown>>): Provider {
  return { provide: Pages, useFactory: () => Object.assign(new Pages(), methods) };
}

/** Lets a page under test find these parameters. `close` is called when it closes, with its answer if it gives one. */
export function provideCurrentPage(
  parameters: object,
  close: (answer?: unknown) => unknown = () => undefined,
): Provider[] {
  return [
    { provide: ActivatedRoute, useValue: { snapshot: { paramMap: convertToParamMap({}) } } },
    providePages({ pageOf: () => ({ parameters, close }) }),
  ];
}
