import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';

/** The actions that an associate can request if they are not allowed to perform them. */
export const TaskRequestType = {
  REASSIGN: 1,
  ABANDON: 2,
  MISASSIGN: 3,
  ABANDON_ALL: 4,
  REASSIGN_ALL: 5,
} as const;

export interface TaskRequest extends PortalReply {
  credential?: Credential;
  requestType?: number | null;
  subject?: string | null;
  body?: string | null;
  reason?: string | null;
  /** The new assignee that a reassign request names. */
  misassignee?: string | null;
  /** The misspelt name is the portal's. */
  reciever?: string | null;
}
