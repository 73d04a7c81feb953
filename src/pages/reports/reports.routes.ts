/*
 * Ties the names of the report pages to the parameters they take and to the modules that draw
 * them. The contracts exist only for the type checker, while the route table holds functions that
 * import a page's module when they are called.
 */
import type { Sow2Data } from '@app/domain/home/dashboard';
import type { ReportPerformReply, ReportTaskListData } from '@app/domain/reports/report';
import type { ReportSegment } from '@app/domain/reports/report-lists';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { pageRoutes } from '@app/providers/navigation/page-routes';
import type { Contract } from '@app/providers/navigation/page-contracts';

/**
 * Merges into the interface of that module instead of replacing it, so a name that is already
 * declared there cannot get a different type here.
 */
declare module '@app/providers/navigation/page-contracts' {
  interface PageContracts {
    'report-list': Contract<{
      /** If it is missing, the page loads it. */
      sow2data?: Sow2Data;
      /** What to list until the first reload, where that is not every scheduled report. */
      reportTaskArray?: TaskListItem[];
      currentSegment?: ReportSegment;
    }>;
    'report-task-list': Contract<{ reportTaskListData: ReportTaskListData }>;
    'report-param': Contract<{ queryReport: ReportPerformReply }>;
    'report-ta-param': Contract<{ queryReport: ReportPerformReply }>;
  }
}

/**
 * Two page names share this loader, so one component serves both and has to cope with either kind
 * of `queryReport`.
 */
const parameterForm = () => import('./report-param/report-param.page');

export const reportRoutes = pageRoutes({
  'report-list': () => import('./report-list/report-list.page'),
  'report-task-list': () => import('./report-task-list/report-task-list.page'),
  'report-param': parameterForm,
  'report-ta-param': parameterForm,
});
