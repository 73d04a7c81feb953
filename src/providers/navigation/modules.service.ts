import { inject, Injectable, Injector, runInInjectionContext } from '@angular/core';
import { Router } from '@angular/router';
import { appState } from '@app/common/app-state';
import { accessContext } from '@app/domain/navigation/access';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { AREA_MODULES } from './all-modules';
import { findRoute } from './find-route';
import type { ModuleRow } from './module-row';
import { Pages } from './pages';

const ROWS = new Map(AREA_MODULES.flatMap((rows) => Object.entries(rows)));

/**
 * Everything that menus, footer, quick links and home cards lead to, by the key that they use for it. A new way into
 * the app is a new row in `providers/AREA/AREA.modules.ts`.
 */
@Injectable({ providedIn: 'root' })
export class Modules {
  private readonly appData = inject(AppDataService);
  private readonly injector = inject(Injector);
  private readonly pages = inject(Pages);
  private readonly router = inject(Router);

  /** Whether to show the user something that leads to the module. */
  isOffered(key: string): boolean {
    return this.exists(key) && this.allows(key);
  }

  /** Portals can name modules and pages that this app does not have. */
  exists(key: string): boolean {
    return ROWS.has(key) || !!findRoute(this.router, key);
  }

  /** Whether the user's permissions and the device admit the module. */
  allows(key: string): boolean {
    const { userInfo } = appState;
    const { access = () => true } = rowOf(key);
    return (
      !!userInfo && access(accessContext(userInfo, (area) => this.appData.moduleEnabled(area)))
    );
  }

  /** Resolves when the page that it opened has closed. */
  async open(key: string): Promise<void> {
    if (!this.exists(key)) return;
    const { page, open } = rowOf(key);
    if (open) await runInInjectionContext(this.injector, open);
    else if (page) await this.pages.openUnchecked(page);
  }
}

/** A key without a row is the name of a page, which portals put into the footer too. */
function rowOf(key: string): Omit<ModuleRow, 'page'> & { page?: string } {
  return ROWS.get(key) ?? { page: key };
}
