import type { PortalReply } from '@app/domain/portal/portal-reply';

/** The portal's counts of a user's unread messages. */
export interface NotifyInfo extends PortalReply {
  msgUnreadCount?: number | null;
  chatUnreadCount?: number | null;
}
