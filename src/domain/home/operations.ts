import type { DashboardData, Sow1Data, Sow1Request, Sow2Data, Sow2Request } from './dashboard';
import type { KpiPayload, PulsePayload } from '@app/domain/analytics/payloads';
import type { UpcQuantities } from '@app/domain/analytics/upc-quantities';
import type { MonitorTaskEntry } from '@app/domain/monitor/monitor-entry';
import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Call } from '@app/domain/portal/services';

/** The home's layout and the data sets of its cards, of task lists, monitors and key figures. */
export interface DashboardOperations {
  enterDashboard: Call<Credential, DashboardData>;
  loadingDashboard: Call<Credential, DashboardData>;
  findSow1Data: Call<Sow1Request, Sow1Data>;
  findSow2Data: Call<Sow2Request, Sow2Data>;
  findSow2MonitorData: Call<Sow2Request, Sow2Data>;
  findSow2MonitorTaskMainData: Call<MonitorTaskEntry, MonitorTaskEntry>;
  findSow2MonitorTaskMainDataMyTasks: Call<MonitorTaskEntry, MonitorTaskEntry>;
  findPulseDashboardUrl: Call<Sow2Request, PulseDashboard>;
  findPulseAnalyticsData: Call<Credential, PulsePayload | null>;
  findKpiAnalyticsData: Call<Credential, KpiPayload | null>;
  findTaskWorkflowListV15: Call<Sow1Request, Sow2Data>;
  findTaskWorkflowListForTeamV15: Call<Sow1Request, Sow2Data>;
  getUPCQtyData: Call<UpcRequest, UpcQuantities>;
  /** A GET request with its arguments in the query. */
  readMessage: Call<{ msgId: string; ascId: string; focusId: string }, unknown>;
}

interface PulseDashboard extends PortalReply {
  /** An address that opens the dashboard without another login. */
  url?: string;
}

export interface UpcRequest extends Sow1Request {
  upc: string;
}
