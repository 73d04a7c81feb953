import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { requestCredential } from '@app/common/credential';
import { canShowClipboardTeamView } from '@app/common/home-routes';
import { clipboardListRoute } from '@app/common/task-routes';
import type { DashboardData, Sow1Request, Sow2Data } from '@app/domain/home/dashboard';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { DashboardService } from '@app/providers/home/dashboard.service';
import { hasPage } from '@app/providers/navigation/has-page';
import { Pages } from '@app/providers/navigation/pages';

/** Shows the tasks of every status; any other filter is the code of one. */
export const ALL_TASKS = 0;

/** The way to the clipboard, the list of all tasks with a fixed time. */
@Injectable({ providedIn: 'root' })
export class ClipboardOpener {
  private readonly appData = inject(AppDataService);
  private readonly dashboard = inject(DashboardService);
  private readonly pages = inject(Pages);
  private readonly router = inject(Router);

  hasList(): boolean {
    return hasPage(this.router, clipboardListRoute(this.appData));
  }

  async open(dashboardData: DashboardData, filter: number): Promise<void> {
    const request = { ...dashboardData, credential: requestCredential() };
    const withTeam = filter === ALL_TASKS && canShowClipboardTeamView();
    await this.pages.loadAndOpen(
      clipboardListRoute(this.appData),
      () => this.findTasks(request, withTeam),
      (data) => ({ data, dashboardData: request, filter }),
    );
  }

  private async findTasks(request: Sow1Request, withTeam: boolean): Promise<Sow2Data> {
    const own = await this.dashboard.findTaskWorkflowListV15(request);
    if (!withTeam) return own;
    const team = await this.dashboard.findTaskWorkflowListForTeamV15(request);
    const { regularTasksSolutionArrayTeam, regularTaskArrayTeam } = team;
    return { ...own, regularTasksSolutionArrayTeam, regularTaskArrayTeam };
  }
}
