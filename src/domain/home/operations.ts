import type { DashboardData, Sow1Data, Sow1Request, Sow2Data, Sow2Request } from './dashboard';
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
  findSow2MonitorTaskMainData: Call<MonitorListData, MonitorListData>;
  findSow2MonitorTaskMainDataMyTasks: Call<MonitorListData, MonitorListData>;
  findPulseDashboardUrl: Call<Sow2Request, PulseDashboard>;
  findPulseAnalyticsData: Call<Credential, AnalyticsData>;
  findKpiAnalyticsData: Call<Credential, AnalyticsData>;
  findTaskWorkflowListV15: Call<Sow1Request, Sow2Data>;
  findTaskWorkflowListForTeamV15: Call<Sow1Request, Sow2Data>;
  getUPCQtyData: Call<UpcRequest, AnalyticsData>;
  /** A GET: its arguments stand in the query. */
  readMessage: Call<{ msgId: string; ascId: string; focusId: string }, unknown>;
}

/** The monitored tasks of one container; later screens know their fields. */
export interface MonitorListData extends PortalReply {
  credential?: Credential;
  isRefresh?: boolean;
  [field: string]: unknown;
}

export interface PulseDashboard extends PortalReply {
  /** Lets the user into the dashboard without another login. */
  url?: string;
}

export interface AnalyticsData extends PortalReply {
  [field: string]: unknown;
}

export interface UpcRequest extends Sow1Request {
  upc: string;
}
