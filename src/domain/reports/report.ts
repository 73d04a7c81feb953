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
 * A report that was run. It goes back whole, with fields that the app ignores: with its parameters filled in, or to be
 * claimed, completed or released.
 */
export interface ReportPerformReply extends PortalReply {
  /** Where the finished report is; empty while its parameters are to be filled in. */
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
  /** A list where the portal takes several. */
  tempdeptOrgIds?: Choice['value'] | Choice['value'][] | null;
  tempdeptItems?: Choice[] | null;
}

export interface QueryReportParam {
  name: string;
  /** The label. */
  desc?: string | null;
  /** See `paramControl`. */
  type?: number | string | null;
  userInput?: boolean;
  /** A date as the user writes it, one item's value, or several with commas between them. */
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
  /** Of an unscheduled report its kind. */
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

/** A parameter form offers every step that the portal allows. */
export function allowedSteps(reply: ReportPerformReply): ReportStep[] {
  const allowed = { claim: reply.canClaim, complete: reply.canComplete, release: reply.canRelease };
  return (['claim', 'complete', 'release'] as const).filter((step) => allowed[step]);
}
