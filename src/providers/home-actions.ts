import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { AppDataService } from './app-data.service';

/**
 * What header, home, menus and cards start alike. Each action is offered only where its screen stands, the portal
 * wants it and the device may do it.
 */
@Injectable({ providedIn: 'root' })
export class HomeActions {
  private readonly appData = inject(AppDataService);
  private readonly router = inject(Router);

  /** Whether to show the button that scans a code and opens its task. */
  canScan(): boolean {
    return (
      this.appData.moduleTaskEnabled &&
      this.appData.getBoolean('UPC_TASK_ENABLE') &&
      this.hasPage('task-question-list-v30')
    );
  }

  async scanToTask(): Promise<void> {
    await Promise.resolve();
  }

  /** Whether to show the button that opens the web clock. */
  canOpenClock(): boolean {
    return this.appData.moduleClockEnabled && this.hasPage('clock');
  }

  async openClock(): Promise<void> {
    await Promise.resolve();
  }

  /** Screens that are still to come have no route, and nothing leads to them. */
  private hasPage(name: string): boolean {
    return this.router.config.some(({ path }) => path === name);
  }
}
