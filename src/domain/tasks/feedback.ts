import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';

/** A possible recipient of a message about a task. */
export interface TaskReceiver {
  idString: string;
  name: string;
  checked?: boolean;
}

/** A message about a task, with the earlier ones. */
export interface TaskFeedbackData extends PortalReply {
  credential?: Credential;
  messageType?: number | string | null;
  messageTypeList?: { id: number | string; name: string }[] | null;
  receiverList?: TaskReceiver[] | null;
  subject?: string | null;
  body?: string | null;
  historys?: { subject?: string; from?: string; sendTime?: string; body?: string }[] | null;
}
