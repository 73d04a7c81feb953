import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Choice } from '@app/domain/session/choice';

/** Runs a report: one that is due at a time by its task, any other by its query. */
export interface ReportPerformRequest {
  credential: Credential;
  taskId?: number | null;
  queryCaseId?: number | null;
  /** False asks for the parameters first. */
  paramFilled?: boolean;
}

/**
 * A report that was run. It is sent back whole, including unknown fields, to run it with parameters or to claim,
 * complete or release its task.
 */
export interface ReportPerformReply extends PortalReply {
  /** The address of the finished report. Empty as long as parameters are missing. */
  reportUrl?: string | null;
  queryName?: string | null;
  params?: QueryReportParam[] | null;
  paramFilled?: boolean;
  canClaim?: boolean;
  canComplete?: boolean;
  canRelease?: boolean;

  /** A report on time and attendance asks for a store and its departments; with `isStore` the store is fixed. */
  isRelative?: boolean;
  isStore?: boolean;
  tempstoreOrgId?: Choice['value'] | null;
  tempstoreOrgName?: string | null;
  tempstoreItems?: Choice[] | null;
  /** A list if the portal accepts several departments. */
  tempdeptOrgIds?: Choice['value'] | Choice['value'][] | null;
  tempdeptItems?: Choice[] | null;
}

export interface QueryReportParam {
  name: string;
  /** The label of the parameter. */
  desc?: string | null;
  /** The type of control, see `paramControl`. */
  type?: number | string | null;
  userInput?: boolean;
  /** A date in the user's format, one value, or several values separated by commas. */
  value?: string | null;
  items?: Choice[] | null;

  /** Reports on time and attendance keep their values here, and several choices in one of the two lists. */
  taParamValue?: string | null;
  isNumeric?: boolean;
  generalLongList?: number[] | null;
  generalStringList?: string[] | null;
}

/** The user's reports, cut into pages by the portal. */
export interface ReportTaskListData extends PortalReply {
  pageNumList?: (number | string)[] | null;
  pageDateList?: (ReportTaskItem[] | null)[] | null;
  showStart?: boolean;
  showDue?: boolean;
}

export interface ReportTaskItem {
  id?: number | null;
  /** The id by which unscheduled reports and the portal's own pages know it. */
  taskid?: number | null;
  taskName?: string | null;
  /** The kind of an unscheduled report. */
  taskStatus?: number | string | null;
  /** Empty for an unscheduled report. */
  nodeType?: number | string | null;
  start?: string | null;
  due?: string | null;
}

export type ReportStep = 'claim' | 'complete' | 'release';

export const STEP_TEXTS: Record<ReportStep, string> = {
  claim: 'task.taskQuestionList.Claim',
  complete: 'common.Done',
  release: 'task.taskQuestionList.Release',
};

/** What the user is asked after reading the report of a task. */
export function reportSteps(reply: ReportPerformReply): ReportStep[] {
  if (reply.canClaim) return ['claim'];
  if (!reply.canComplete) return [];
  return reply.canRelease ? ['complete', 'release'] : ['complete'];
}

/** The actions in a parameter form, which are all that the portal allows. */
export function allowedSteps(reply: ReportPerformReply): ReportStep[] {
  const allowed = { claim: reply.canClaim, complete: reply.canComplete, release: reply.canRelease };
  return (['claim', 'complete', 'release'] as const).filter((step) => allowed[step]);
}
