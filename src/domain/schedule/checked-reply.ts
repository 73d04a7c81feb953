import type { PortalReply } from '@app/domain/portal/portal-reply';

/** The reply to a save that the portal checks first. */
export interface CheckedReply extends PortalReply {
  /** The message is a question; after a yes the same is sent without the check. */
  needConfirm?: boolean;
  /** It is saved, and the message is only for information. */
  isSaveSuccess?: boolean;
}
