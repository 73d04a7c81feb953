import type { DashboardOperations } from '@app/domain/home/operations';
import { DONE, type Operations } from '../../operations';
import { findDataSet, findWorkflowList, landingOf } from './data-sets';
import { loadHome } from './layouts';

export const dashboard: Operations<DashboardOperations> = {
  loadingDashboard: loadHome,
  enterDashboard: (_credential, { session }) => ({
    message: '',
    landing: landingOf(session.person),
  }),
  findSow1Data: () => DONE,
  findSow2Data: findDataSet,
  findSow2MonitorData: findDataSet,
  findSow2MonitorTaskMainData: (list) => list,
  findSow2MonitorTaskMainDataMyTasks: (list) => list,
  findPulseDashboardUrl: () => DONE,
  findPulseAnalyticsData: () => DONE,
  findKpiAnalyticsData: () => DONE,
  findTaskWorkflowListV15: findWorkflowList,
  findTaskWorkflowListForTeamV15: findWorkflowList,
  getUPCQtyData: () => DONE,
  readMessage: () => DONE,
};
