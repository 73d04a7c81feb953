import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import type { DashboardData, MonitorTaskEntry } from '@app/domain/home/dashboard';
import { hasPage } from '@app/providers/navigation/has-page';
import { Pages } from '@app/providers/navigation/pages';

export interface MonitorListNav {
  dashboardData: DashboardData;
  /** What the portal counts for the container. */
  monitorTasksData: MonitorTaskEntry;
  containerId: number;
}

/** The figures of all stores. */
const CORPORATE = 'monitor-task-store';
/** The user's own tasks. */
const OWN = 'monitor-task';

/** The ways to the monitored tasks. */
@Injectable({ providedIn: 'root' })
export class MonitorNavService {
  private readonly pages = inject(Pages);
  private readonly router = inject(Router);

  hasList(isCorporate: boolean): boolean {
    return hasPage(this.router, isCorporate ? CORPORATE : OWN);
  }

  async openList(nav: MonitorListNav): Promise<void> {
    await this.pages.open(CORPORATE, nav);
  }

  async openOwn(nav: MonitorListNav & { data: DashboardData; name: string }): Promise<void> {
    await this.pages.open(OWN, nav);
  }
}
