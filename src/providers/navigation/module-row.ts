import { inject, Injector, runInInjectionContext } from '@angular/core';
import type { Access } from '@app/domain/navigation/access';
import type { PlainPageName } from './page-contracts';

/** Opens a module. It may call `inject` before its first `await`. */
export type Opener = () => Promise<unknown>;

/** One way into an area: a page that opens with no parameters, or an opener. */
export type ModuleRow = {
  /** Who is offered the module; without a rule, everybody. */
  access?: Access;
} & ({ page: PlainPageName; open?: never } | { page?: never; open: Opener });

/** The rows of `providers/AREA/AREA.modules.ts`, by the key that menus, footer and quick links use. */
export type ModuleRows = Record<string, ModuleRow>;

/**
 * An opener that is downloaded, with its area's client, when the row is first opened:
 * `lazy(() => import('./news.openers'), 'openNews')`. All rows load with the home page, so they import no client.
 */
export function lazy<Name extends string>(
  load: () => Promise<Record<NoInfer<Name>, Opener>>,
  name: Name,
): Opener {
  let isLoading = false;
  return async () => {
    // No overlay blocks a second tap yet.
    if (isLoading) return;
    const injector = inject(Injector);
    isLoading = true;
    const openers = await load().finally(() => (isLoading = false));
    return runInInjectionContext(injector, openers[name]);
  };
}
