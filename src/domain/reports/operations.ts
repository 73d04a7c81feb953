import type { ReportPerformReply, ReportPerformRequest } from './report';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Call } from '@app/domain/portal/services';

/** Running reports, and what is done with the tasks that some of them are. */
export interface ReportOperations {
  performTAReport: Call<ReportPerformRequest, ReportPerformReply>;
  performQueryReport: Call<ReportPerformRequest, ReportPerformReply>;
  performSow1Report: Call<ReportPerformRequest, ReportPerformReply>;
  /** The task of a report on time and attendance. */
  claimReportTask: ReportTaskStep;
  doneReportTask: ReportTaskStep;
  releaseReportTask: ReportTaskStep;
  /** The task of any other report. */
  claimTask: ReportTaskStep;
  saveTask: ReportTaskStep;
  releaseTask: ReportTaskStep;
}

/** Sent with the report as it was run. Nothing comes back where the task is gone. */
type ReportTaskStep = Call<ReportPerformReply, PortalReply | null>;
