import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';

/** What an associate can ask for where the right to do it is missing. */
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
  /** The portal spells it so. */
  reciever?: string | null;
}
