/*
 * Connects the dashboard's requests to the modules that compute their answers. Entering returns
 * the landing, and the data requests then fill its containers. Several request names share one
 * handler, so a change to that handler affects them all.
 */
import type { DashboardOperations } from '@app/domain/home/operations';
import { DONE, type Operations } from '../../operations';
import { keyFigures } from '../analytics/key-figures';
import { findKpiAnalyticsData } from '../analytics/kpi';
import { findPulseAnalyticsData } from '../analytics/pulse';
import { salesRankings, upcQuantities } from '../analytics/sales-ranking';
import { schedulingChartData } from '../analytics/scheduling-alerts';
import { landingOf } from '../classic-home/landing';
import { refreshedSummary } from '../monitor';
import { readMessage } from '../news/board';
import { payTypeChart } from '../time/weekly-timesheet';
import { findDataSet, findWorkflowList } from './data-sets';
import { loadHome } from './layouts';

export const dashboard: Operations<DashboardOperations> = {
  loadingDashboard: loadHome,
  // The landing is worked out from the person on each call, so changed permissions or a changed
  // position show on the next entry.
  enterDashboard: (_credential, { session }) => ({
    message: '',
    landing: landingOf(session.person),
  }),
  // The scheduling chart is a ready value, while the other figures are computed for each request.
  findSow1Data: (request, context) => ({
    message: '',
    taChartData: payTypeChart(context),
    schedulingChartData,
    ...keyFigures(request, context),
    ...salesRankings(context),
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
  getUPCQtyData: upcQuantities,
  readMessage,
};
