/*
 * Makes the analytics pages known twice under the same names: as types that say what a page is
 * opened with and what it answers, and as routes that load its code. A new page needs an entry in
 * both.
 */
import type { KpiFilter } from '@app/domain/analytics/kpi-filter';
import type { PulseFilter } from '@app/domain/analytics/pulse-filter';
import type { ReportCardFilter } from '@app/domain/analytics/report-card-filter';
import type { DashboardData, Sow1Data } from '@app/domain/home/dashboard';
import type { Choice } from '@app/domain/session/choice';
import { pageRoutes } from '@app/providers/navigation/page-routes';
import type { Contract } from '@app/providers/navigation/page-contracts';

declare module '@app/providers/navigation/page-contracts' {
  // Merged into the interface of that module, not a replacement for it. The first type argument is
  // what the opener hands over, the second is the answer, as when the KPI dashboard opens
  // 'kpi-filter' with a filter and gets one back.
  interface PageContracts {
    'kpi-dashboard': Contract;
    'kpi-filter': Contract<{ filter: KpiFilter }, KpiFilter>;
    'pulse-dashboard': Contract;
    'pulse-filter': Contract<{ filter: PulseFilter }, PulseFilter>;
    'report-card-list': Contract;
    'report-card-list-filter': Contract<
      { filterConditions: ReportCardFilter; categorySelectItems: Choice[] },
      ReportCardFilter
    >;
    /** `name` is the title of the card that opens it. */
    scheduling: Contract<{ data: Sow1Data; name: string; dashboardData: DashboardData }>;
  }
}

/**
 * The imports are wrapped in functions, so the code of a page is requested only when its function
 * is called.
 */
export const analyticsRoutes = pageRoutes({
  'kpi-dashboard': () => import('./kpi-dashboard/kpi-dashboard.page'),
  'kpi-filter': () => import('./kpi-filter/kpi-filter.page'),
  'pulse-dashboard': () => import('./pulse-dashboard/pulse-dashboard.page'),
  'pulse-filter': () => import('./pulse-filter/pulse-filter.page'),
  'report-card-list': () => import('./report-card-list/report-card-list.page'),
  'report-card-list-filter': () => import('./report-card-list-filter/report-card-list-filter.page'),
  scheduling: () => import('./scheduling/scheduling.page'),
});
