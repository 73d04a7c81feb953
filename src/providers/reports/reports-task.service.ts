import { Injectable } from '@angular/core';
import { PortalService, RECEIPT } from '@app/providers/portal/portal-service';

const STEP = { reply: 'optional' } as const;

const isListOrNone = (value: unknown) => Array.isArray(value ?? []);

/** The client of the reports: running them, and the tasks that some of them are. */
@Injectable({ providedIn: 'root' })
export class ReportsTaskService {
  private readonly service = new PortalService('/mobileReportsTaskServer');

  readonly getReportsTaskList = this.service.read('getReportsTaskList', {
    isValid: ({ pageDateList, pageNumList }) =>
      [pageDateList, pageNumList].every(isListOrNone) && (pageDateList ?? []).every(isListOrNone),
  });
  // A report that has neither an address nor parameters is answered with nothing but its message.
  readonly performTAReport = this.service.read('performTAReport', RECEIPT);
  readonly performQueryReport = this.service.read('performQueryReport', RECEIPT);
  readonly performSow1Report = this.service.read('performSow1Report', RECEIPT);
  readonly findDeptsForStoreTemp = this.service.read('findDeptsForStoreTemp');
  readonly claimReportTask = this.service.set('claimReportTask', STEP);
  readonly doneReportTask = this.service.change('doneReportTask', STEP);
  readonly releaseReportTask = this.service.takeBack('releaseReportTask', STEP);
  readonly claimTask = this.service.set('claimTask', STEP);
  readonly saveTask = this.service.change('saveTask', STEP);
  readonly releaseTask = this.service.takeBack('releaseTask', STEP);
  readonly getReportCardList = this.service.read('getReportCardList');
  readonly getCategorySelection = this.service.read('getCategorySelection');
}
