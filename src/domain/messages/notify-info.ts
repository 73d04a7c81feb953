import type { PortalReply } from '@app/domain/portal/portal-reply';

/** How many messages the portal holds unread for a user. */
export interface NotifyInfo extends PortalReply {
  msgUnreadCount?: number | null;
  chatUnreadCount?: number | null;
}
