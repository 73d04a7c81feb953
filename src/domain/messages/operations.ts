import type { MessageListData } from './mail';
import type { NotifyInfo } from './notify-info';
import type { Credential } from '@app/domain/session/credential';
import type { Call } from '@app/domain/portal/services';

/** Mails, and the counts of what is unread. */
export interface MessageOperations {
  queryNotifyInfo: Call<Credential, NotifyInfo>;
  enterMessageListUI15: Call<Credential, MessageListData>;
}
