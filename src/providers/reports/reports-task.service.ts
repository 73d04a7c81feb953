import { Injectable } from '@angular/core';
import { TaskServer } from '@app/providers/tasks/task-server';

/** The client of the reports: running them, and the tasks that some of them are. */
@Injectable({ providedIn: 'root' })
export class ReportsTaskService {
  private readonly reports = new TaskServer('/mobileReportsTaskServer');

  readonly performTAReport = this.reports.operation('performTAReport');
  readonly performQueryReport = this.reports.operation('performQueryReport');
  readonly performSow1Report = this.reports.operation('performSow1Report');
  readonly claimReportTask = this.reports.operation('claimReportTask');
  readonly doneReportTask = this.reports.operation('doneReportTask');
  readonly releaseReportTask = this.reports.operation('releaseReportTask');
  readonly claimTask = this.reports.operation('claimTask');
  readonly saveTask = this.reports.operation('saveTask');
  readonly releaseTask = this.reports.operation('releaseTask');
}
