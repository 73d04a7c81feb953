/*
 * Supplies the module row that leads to the home page.
 */
import { inject } from '@angular/core';
import { EventsService } from '@app/providers/navigation/events.service';
import { HomeNavigation } from '@app/providers/navigation/home-navigation';
import { Pages } from '@app/providers/navigation/pages';
import type { ModuleRows } from '@app/providers/navigation/module-row';

export const homeModules: ModuleRows = {
  Home: { open: showHome },
};

/** Where the new home page is already shown, it only reloads. */
async function showHome(): Promise<void> {
  // `inject` needs an injection context, so the row must be opened within one and no `await` may
  // precede these calls.
  if (inject(Pages).current() !== 'widget-main')
    return inject(HomeNavigation).reloadHomeDashboard();
  inject(EventsService).publish('homeDashboardReload');
}
