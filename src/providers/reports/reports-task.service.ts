import { Injectable } from '@angular/core';
import { PortalService, RECEIPT } from '@app/providers/portal/portal-service';

const STEP = { reply: 'optional' } as const;

const isListOrNone = (value: unknown) => Array.isArray(value ?? []);

/** The client of the reports: running them, and the tasks that some of them are. */
@Injectable({ providedIn: 'root' })
export class ReportsTaskService {
  private readonly service = new PortalService('/mobileReportsTaskServer');

  readonly getReportsTaskList = this.service.post('getReportsTaskList', {
    isValid: ({ pageDateList, pageNumList }) =>
      [pageDateList, pageNumList].every(isListOrNone) && (pageDateList ?? []).every(isListOrNone),
  });
  // A report that has neither an address nor parameters is answered with nothing but its message.
  readonly performTAReport = this.service.post('performTAReport', RECEIPT);
  readonly performQueryReport = this.service.post('performQueryReport', RECEIPT);
  readonly performSow1Report = this.service.post('performSow1Report', RECEIPT);
  readonly findDeptsForStoreTemp = this.service.post('findDeptsForStoreTemp');
  readonly claimReportTask = this.service.post('claimReportTask', STEP);
  readonly doneReportTask = this.service.post('doneReportTask', STEP);
  readonly releaseReportTask = this.service.post('releaseReportTask', STEP);
  readonly claimTask = this.service.post('claimTask', STEP);
  readonly saveTask = this.service.post('saveTask', STEP);
  readonly releaseTask = this.service.post('releaseTask', STEP);
  readonly getReportCardList = this.service.post('getReportCardList');
  readonly getCategorySelection = this.service.post('getCategorySelection');
}
