import type { MessageListData } from './mail';
import type { MessageBoardData } from '@app/domain/news/message-board';
import type { NotifyInfo } from './notify-info';
import type { Credential } from '@app/domain/session/credential';
import type { Call } from '@app/domain/portal/services';

/** Mails, news and what of them is unread. */
export interface MessageOperations {
  queryNotifyInfo: Call<Credential, NotifyInfo>;
  enterMessageListUI15: Call<Credential, MessageListData>;
  loadMessageBoard: Call<Credential, MessageBoardData>;
}
