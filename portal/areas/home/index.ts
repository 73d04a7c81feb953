import type { DashboardOperations } from '@app/domain/home/operations';
import { DONE, type Operations } from '../../operations';
import { findKpiAnalyticsData } from '../analytics/kpi';
import { findPulseAnalyticsData } from '../analytics/pulse';
import { schedulingChartData } from '../analytics/scheduling-alerts';
import { refreshedSummary } from '../monitor';
import { readMessage } from '../news/board';
import { payTypeChart } from '../time/weekly-timesheet';
import { findDataSet, findWorkflowList, landingOf } from './data-sets';
import { loadHome } from './layouts';

export const dashboard: Operations<DashboardOperations> = {
  loadingDashboard: loadHome,
  enterDashboard: (_credential, { session }) => ({
    message: '',
    landing: landingOf(session.person),
  }),
  findSow1Data: (_request, context) => ({
    message: '',
    taChartData: payTypeChart(context),
    schedulingChartData,
  }),
  findSow2Data: findDataSet,
  findSow2MonitorData: findDataSet,
  findSow2MonitorTaskMainData: refreshedSummary,
  findSow2MonitorTaskMainDataMyTasks: refreshedSummary,
  findPulseDashboardUrl: () => DONE,
  findPulseAnalyticsData,
  findKpiAnalyticsData,
  findTaskWorkflowListV15: findWorkflowList,
  findTaskWorkflowListForTeamV15: findWorkflowList,
  getUPCQtyData: () => DONE,
  readMessage,
};
