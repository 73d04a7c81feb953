/*
 * Maps two module names to what they open: a lazily imported opener behind an access check, and a
 * plain page.
 */
import { lazy, type ModuleRows } from '@app/providers/navigation/module-row';

export const reportModules: ModuleRows = {
  Reports: {
    access: ({ may, has }) => may('MODULE_GH4', 'EEM_PERFORM_REPORT_TASK') && has('report'),
    open: lazy(() => import('./reports.openers'), 'openReportTaskList'),
  },
  'report-card-list': { page: 'report-card-list' },
};
