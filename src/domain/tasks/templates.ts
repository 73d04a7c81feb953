import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { QuestionLog } from './question-log';

/** The tasks that a scanned code can start. */
export interface TaskTemplates extends PortalReply {
  templateList?: TaskTemplate[] | null;
}

export interface TaskTemplate {
  value: number | string;
  /** "lite" and "Failed" name templates that are started in ways of their own. */
  description: string;
}

/** The questions that a scanned item or a selected option adds to a task. */
export interface ResponseTemplates extends PortalReply {
  templates?: QuestionLog[] | null;
  upc?: string | null;
  /** The item's text, for a scan and for a chosen option. */
  upcItem?: string | null;
  ddsItem?: string | null;
}
