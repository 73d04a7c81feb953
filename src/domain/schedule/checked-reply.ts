import type { PortalReply } from '@app/domain/portal/portal-reply';

/** The reply to a save that the portal checks first. */
export interface CheckedReply extends PortalReply {
  /** Whether the message is a question. If the user agrees, the same data is sent again without the check. */
  needConfirm?: boolean;
  /** Whether the data was saved. The message is only informative then. */
  isSaveSuccess?: boolean;
}
