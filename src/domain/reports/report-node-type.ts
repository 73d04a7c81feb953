import { isNullOrEmpty } from '@app/common/records';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import type { ReportPerformRequest, ReportTaskItem } from './report';

/** The two families of operations that claim, complete and release the task of a report. */
export type StepFamily = 'timeAndAttendance' | 'query';

interface Rule {
  operation: 'performTAReport' | 'performQueryReport' | 'performSow1Report';
  /** The page that asks for the parameters, where the report has any. */
  form?: 'report-param' | 'report-ta-param';
  steps?: StepFamily;
}

export interface ReportRun extends Rule {
  request: Omit<ReportPerformRequest, 'credential'>;
}

/** The app runs a report, or leaves it to the portal's own page. */
export type ReportOpening = ReportRun | { portalTaskId: TaskListItem['id'] };

type Code = number | string | null | undefined;

const SOW1_TASK = '28';
const SOW1 = '0';

/** Reports that are due at a time, by their node type. */
const SCHEDULED: Partial<Record<string, Rule>> = {
  27: { operation: 'performTAReport', form: 'report-param', steps: 'timeAndAttendance' },
  29: { operation: 'performQueryReport', form: 'report-param', steps: 'query' },
};

/** The rules for reports without a due time, by kind. */
const UNSCHEDULED: Partial<Record<string, Rule>> = {
  [SOW1]: { operation: 'performSow1Report', form: 'report-param' },
  1: { operation: 'performTAReport', form: 'report-ta-param' },
  2: { operation: 'performQueryReport', form: 'report-param' },
};

/** How to open a report from the dashboard's data. */
export function openingOfCard({ id, desc2, desc3 }: TaskListItem): ReportOpening {
  return opening(desc3, desc2, { taskId: id, queryCaseId: id });
}

/** How to open a report from the report task list. Only this list has the id that runs a scheduled SOW1 report. */
export function openingOfListRow(row: ReportTaskItem): ReportOpening {
  const { id, taskid, nodeType, taskStatus } = row;
  if (String(nodeType) === SOW1_TASK)
    return { operation: 'performSow1Report', request: { taskId: taskid } };
  return opening(nodeType, taskStatus, { taskId: id, queryCaseId: taskid });
}

function opening(
  nodeType: Code,
  kind: Code,
  { taskId, queryCaseId }: ReportRun['request'],
): ReportOpening {
  const scheduled = SCHEDULED[String(nodeType)];
  if (scheduled) return { ...scheduled, request: { taskId } };
  const unscheduled = isNullOrEmpty(nodeType) && UNSCHEDULED[String(kind)];
  if (!unscheduled) return { portalTaskId: queryCaseId };
  const request = String(kind) === SOW1 ? { queryCaseId } : { queryCaseId, paramFilled: false };
  return { ...unscheduled, request };
}
