import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';

/** Runs a report: one that is due at a time by its task, any other by its query. */
export interface ReportPerformRequest {
  credential: Credential;
  taskId?: number | null;
  queryCaseId?: number | null;
  /** False asks for the parameters first. */
  paramFilled?: boolean;
}

/** A report that was run. It goes back whole to be claimed, completed or released, with fields that the app ignores. */
export interface ReportPerformReply extends PortalReply {
  /** Where the finished report is; empty while its parameters are to be filled in. */
  reportUrl?: string | null;
  queryName?: string | null;
  canClaim?: boolean;
  canComplete?: boolean;
  canRelease?: boolean;
}

export type ReportStep = 'claim' | 'complete' | 'release';

/** What the user may do with the task of a report that was run. */
export function reportSteps(reply: ReportPerformReply): ReportStep[] {
  if (reply.canClaim) return ['claim'];
  if (!reply.canComplete) return [];
  return reply.canRelease ? ['complete', 'release'] : ['complete'];
}
