import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Call, NoArguments } from '@app/domain/portal/services';
import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';
import type { ReportPerformReply, ReportPerformRequest, ReportTaskListData } from './report';
import type { ReportCard } from './report-card';

/** The operations for running reports. Some reports belong to a task, which can be claimed, completed and released. */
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
  /** Claims the task of any other report. */
  claimTask: ReportTaskStep;
  saveTask: ReportTaskStep;
  releaseTask: ReportTaskStep;
  /** `paramString1` and `paramString2` are the first and the last day, `paramLong1` is the category. */
  getReportCardList: Call<Credential, PortalReply & { reportCardList?: ReportCard[] | null }>;
  getCategorySelection: Call<NoArguments, PortalReply & { categorySelectItems?: Choice[] | null }>;
}

/** If the reply asks for parameters, it is filled in and sent again. */
type Perform = Call<ReportPerformRequest | ReportPerformReply, ReportPerformReply>;

/** Sends the report that was run. The reply is null if its task no longer exists. */
type ReportTaskStep = Call<ReportPerformReply, PortalReply | null>;
