import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { syncClientNowFromApi } from '@app/common/dates/task-times';
import type { ScheduledListName } from '@app/domain/clipboard/task-groups';
import { buildTaskWorkflowRequest } from '@app/domain/clipboard/workflow-list';
import type { Landing, Sow2Data } from '@app/domain/home/dashboard';
import { buildToDoSow2Request } from '@app/domain/home/dashboard-requests';
import { DashboardService } from '@app/providers/home/dashboard.service';

type AnyLanding = Landing | null | undefined;

/** The requests for the lists of the clipboard. Every reply also sets the clock against which task times are shown. */
@Injectable({ providedIn: 'root' })
export class TaskListsService {
  private readonly dashboard = inject(DashboardService);

  /** For a page that was opened before the home page had loaded the landing. */
  async findLanding(): Promise<AnyLanding> {
    return (await this.dashboard.enterDashboard(requestCredential())).landing;
  }

  async findScheduled(list: ScheduledListName, landing: AnyLanding, containerId?: number) {
    const request = buildTaskWorkflowRequest(landing, requestCredential(), containerId);
    const { findTaskWorkflowListV15: own, findTaskWorkflowListForTeamV15: team } = this.dashboard;
    return withClock(await { own, team }[list](request));
  }

  async findOnDemand(landing: AnyLanding): Promise<Sow2Data> {
    const request = buildToDoSow2Request({ landing }, requestCredential());
    return withClock(await this.dashboard.findSow2Data(request));
  }
}

function withClock(reply: Sow2Data): Sow2Data {
  syncClientNowFromApi(reply.currentClientTimeMillis);
  return reply;
}
