/*
 * Pairs request and reply for '/mobileMessageServer': the three operations all send a Credential
 * and differ only in what comes back.
 */
import type { MessageListData } from '@app/domain/messages/mail';
import type { MessageBoardData } from '@app/domain/news/message-board';
import type { NotifyInfo } from '@app/domain/notifications/notify-info';
import type { Credential } from '@app/domain/session/credential';
import type { Call } from '../portal-paths';

/** Mails, news and what of them is unread. */
export interface MessageOperations {
  queryNotifyInfo: Call<Credential, NotifyInfo>;
  /**
   * Renaming this key changes the `PortalPath` that callers must use.
   */
  enterMessageListUI15: Call<Credential, MessageListData>;
  loadMessageBoard: Call<Credential, MessageBoardData>;
}
