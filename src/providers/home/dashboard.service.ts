import { Injectable } from '@angular/core';
import type { DashboardData } from '@app/domain/home/dashboard';
import {
  isValidLanding,
  isValidLayout,
  isValidMonitorEntry,
  isValidSow2Data,
} from '@app/domain/home/dashboard-replies';
import type { HomeContext } from '@app/domain/home/widgets';
import type { Credential } from '@app/domain/session/credential';
import { PortalService, RECEIPT } from '@app/providers/portal/portal-service';

const LAYOUT = { isValid: isValidLayout };
const TASKS = { isValid: isValidSow2Data };
const MONITOR = { isValid: isValidMonitorEntry };

/** The client of the dashboard: the home's layout, and the data sets of its cards and of the screens behind them. */
@Injectable({ providedIn: 'root' })
export class DashboardService {
  private readonly service = new PortalService('/mobileDashBoardServer');

  readonly enterDashboard = this.service.read('enterDashboard', {
    isValid: (data) => isValidLayout(data) && isValidLanding(data.landing),
  });
  readonly findSow1Data = this.service.read('findSow1Data', RECEIPT);
  readonly findSow2Data = this.service.read('findSow2Data', TASKS);
  readonly findSow2MonitorData = this.service.read('findSow2MonitorData', TASKS);
  readonly findSow2MonitorTaskMainData = this.service.read('findSow2MonitorTaskMainData', MONITOR);
  readonly findSow2MonitorTaskMainDataMyTasks = this.service.read(
    'findSow2MonitorTaskMainDataMyTasks',
    MONITOR,
  );
  readonly findPulseDashboardUrl = this.service.read('findPulseDashboardUrl');
  readonly findPulseAnalyticsData = this.service.read('findPulseAnalyticsData', {
    reply: 'optional',
    lists: ['storeLevelOptions', 'orgOptions', 'orgTypeOptions', 'subOrgTypeOptions'],
  });
  readonly findKpiAnalyticsData = this.service.read('findKpiAnalyticsData', {
    reply: 'optional',
    lists: ['kpiCards', 'orgOptions', 'orgTypeOptions'],
  });
  readonly findTaskWorkflowListV15 = this.service.read('findTaskWorkflowListV15', TASKS);
  readonly findTaskWorkflowListForTeamV15 = this.service.read(
    'findTaskWorkflowListForTeamV15',
    TASKS,
  );
  readonly getUPCQtyData = this.service.read('getUPCQtyData');

  private readonly findLayout = this.service.read('loadingDashboard', LAYOUT);
  private readonly markAsRead = this.service.get('readMessage', { reply: 'any' });

  /** The home cards for both contexts, at work and away, and the context in which the portal sees the user. */
  loadingDashboard(credential: Credential, context: HomeContext): Promise<DashboardData> {
    const layout = { dashboardLayoutVariant: 'SOLLANT30', paramString4: context };
    return this.findLayout({ ...credential, ...layout });
  }

  /** Tells the portal that a news post was opened. Nobody waits for it, and a failure is ignored. */
  readMessage(msgId: number, associateId: number, focusId: number): void {
    const query = { msgId: `${msgId}`, ascId: `${associateId}`, focusId: `${focusId}` };
    this.markAsRead(query).catch(() => undefined);
  }
}
