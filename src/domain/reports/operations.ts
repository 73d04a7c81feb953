import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Call, NoArguments } from '@app/domain/portal/services';
import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';
import type { ReportPerformReply, ReportPerformRequest, ReportTaskListData } from './report';
import type { ReportCard } from './report-card';

/** Running reports, and what is done with the tasks that some of them are. */
export interface ReportOperations {
  getReportsTaskList: Call<Credential, ReportTaskListData>;
  performTAReport: Perform;
  performQueryReport: Perform;
  performSow1Report: Perform;
  /** The departments of the store that the record names. */
  findDeptsForStoreTemp: Call<ReportPerformReply, ReportPerformReply>;
  /** The task of a report on time and attendance. */
  claimReportTask: ReportTaskStep;
  doneReportTask: ReportTaskStep;
  releaseReportTask: ReportTaskStep;
  /** The task of any other report, and of every parameter form. */
  claimTask: ReportTaskStep;
  saveTask: ReportTaskStep;
  releaseTask: ReportTaskStep;
  /** `paramString1` and `paramString2` are the first and the last day, `paramLong1` is the category. */
  getReportCardList: Call<Credential, PortalReply & { reportCardList?: ReportCard[] | null }>;
  getCategorySelection: Call<NoArguments, PortalReply & { categorySelectItems?: Choice[] | null }>;
}

/** Sent again with the filled-in reply where that asked for parameters. */
type Perform = Call<ReportPerformRequest | ReportPerformReply, ReportPerformReply>;

/** Sent with the report as it was run. Nothing comes back where the task is gone. */
type ReportTaskStep = Call<ReportPerformReply, PortalReply | null>;
