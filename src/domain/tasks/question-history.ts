/*
 * Types the portal's reply with a question's past answers; each field declared here may be missing
 * or null.
 */
import type { PortalReply } from '@app/domain/portal/portal-reply';

/** The earlier answers of a question. */
export interface QuestionHistory extends PortalReply {
  auditOrgName?: string | null;
  historyData?: PastAnswer[] | null;
}

interface PastAnswer {
  startTime?: string | null;
  response?: string | null;
  score?: number | string | null;
  compliance?: string | null;
  additionalInfo?: string | null;
}
