import { Injectable } from '@angular/core';
import { PortalService } from '@app/providers/portal/portal-service';

/** The client of the reports: running them, and the tasks that some of them are. */
@Injectable({ providedIn: 'root' })
export class ReportsTaskService {
  private readonly service = new PortalService('/mobileReportsTaskServer');

  readonly performTAReport = this.service.post('performTAReport');
  readonly performQueryReport = this.service.post('performQueryReport');
  readonly performSow1Report = this.service.post('performSow1Report');
  readonly claimReportTask = this.service.post('claimReportTask', { reply: 'optional' });
  readonly doneReportTask = this.service.post('doneReportTask', { reply: 'optional' });
  readonly releaseReportTask = this.service.post('releaseReportTask', { reply: 'optional' });
  readonly claimTask = this.service.post('claimTask', { reply: 'optional' });
  readonly saveTask = this.service.post('saveTask', { reply: 'optional' });
  readonly releaseTask = this.service.post('releaseTask', { reply: 'optional' });
}
