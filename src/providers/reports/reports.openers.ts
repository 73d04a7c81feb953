/*
 * Loads the report tasks and opens their list page with the reply; both `inject` calls run before
 * any waiting, so call it in an injection context.
 */
import { inject } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { Pages } from '@app/providers/navigation/pages';
import { ReportsTaskService } from './reports-task.service';

export function openReportTaskList(): Promise<unknown> {
  const reports = inject(ReportsTaskService);
  return inject(Pages).loadAndOpen(
    'report-task-list',
    () => reports.getReportsTaskList(requestCredential()),
    (reportTaskListData) => ({ reportTaskListData }),
  );
}
