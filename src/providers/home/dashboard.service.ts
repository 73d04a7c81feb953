import { Injectable } from '@angular/core';
import type {
  AnalyticsData,
  MonitorListData,
  PulseDashboard,
  UpcRequest,
} from '@app/domain/home/operations';
import type {
  DashboardData,
  Sow1Data,
  Sow1Request,
  Sow2Data,
  Sow2Request,
} from '@app/domain/home/dashboard';
import type { HomeContext } from '@app/domain/home/widgets';
import type { Credential } from '@app/domain/session/credential';
import { PortalClient } from '@app/providers/portal/portal-client';

/** The client of the dashboard: the home's layout, and the data sets of its cards and of the screens behind them. */
@Injectable({ providedIn: 'root' })
export class DashboardService extends PortalClient<'/mobileDashBoardServer'> {
  protected readonly path = '/mobileDashBoardServer';

  enterDashboard(credential: Credential): Promise<DashboardData> {
    return this.post('enterDashboard', credential);
  }

  /** The cards of both places, and the place where the portal takes the user to be. */
  loadingDashboard(credential: Credential, context: HomeContext): Promise<DashboardData> {
    const layout = { dashboardLayoutVariant: 'SOLLANT30', paramString4: context };
    return this.post('loadingDashboard', { ...credential, ...layout });
  }

  findSow1Data(request: Sow1Request): Promise<Sow1Data> {
    return this.post('findSow1Data', request);
  }

  findSow2Data(request: Sow2Request): Promise<Sow2Data> {
    return this.post('findSow2Data', request);
  }

  findSow2MonitorData(request: Sow2Request): Promise<Sow2Data> {
    return this.post('findSow2MonitorData', request);
  }

  findSow2MonitorTaskMainData(list: MonitorListData): Promise<MonitorListData> {
    return this.post('findSow2MonitorTaskMainData', list);
  }

  findSow2MonitorTaskMainDataMyTasks(list: MonitorListData): Promise<MonitorListData> {
    return this.post('findSow2MonitorTaskMainDataMyTasks', list);
  }

  findPulseDashboardUrl(request: Sow2Request): Promise<PulseDashboard> {
    return this.post('findPulseDashboardUrl', request);
  }

  findPulseAnalyticsData(credential: Credential): Promise<AnalyticsData> {
    return this.post('findPulseAnalyticsData', credential);
  }

  findKpiAnalyticsData(credential: Credential): Promise<AnalyticsData> {
    return this.post('findKpiAnalyticsData', credential);
  }

  findTaskWorkflowListV15(request: Sow1Request): Promise<Sow2Data> {
    return this.post('findTaskWorkflowListV15', request);
  }

  findTaskWorkflowListForTeamV15(request: Sow1Request): Promise<Sow2Data> {
    return this.post('findTaskWorkflowListForTeamV15', request);
  }

  getUPCQtyData(request: UpcRequest): Promise<AnalyticsData> {
    return this.post('getUPCQtyData', request);
  }

  /** Tells the portal that a news post was opened. Nobody waits for it, and nobody misses it. */
  readMessage(msgId: number, associateId: number, focusId: number): void {
    const query = `msgId=${msgId}&ascId=${associateId}&focusId=${focusId}`;
    this.http.get(`${this.serviceUrl()}/readMessage?${query}`).subscribe({
      next: () => console.log('read message.'),
      error: () => undefined,
    });
  }
}
