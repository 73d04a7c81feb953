import type { NewsPost } from '@app/domain/news/message-board';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Call } from '@app/domain/portal/services';
import type { Credential } from '@app/domain/session/credential';
import type { ComposeMessageData } from './compose';
import type { MailMessageDetail, MessageListData, SignInMails } from './mail';
import type { NotifyInfo } from './notify-info';

/** Mails, and the counts of what is unread. */
export interface MessageOperations {
  queryNotifyInfo: Call<Credential, NotifyInfo>;

  loadLoginPopupMessageListUI15: Call<Credential, SignInMails>;

  /** The boxes. `paramString2` is the time zone, 3 a search text, 4 and 5 the first and last day. */
  enterMessageListUI15: Call<Credential, MessageListData>;
  enterSendMessageListUI15: Call<Credential, MessageListData>;
  enterDeletedMessageListUI15: Call<Credential, MessageListData>;
  enterArchivedMessageListUI15: Call<Credential, MessageListData>;
  deleteMessagesReceive: Call<MessageListData, PortalReply>;
  archiveMessagesReceive: Call<MessageListData, PortalReply>;

  /** `paramLong1` is the mail, `paramString3` its color. */
  loadMessage: Call<Credential, MailMessageDetail>;
  /** `paramLong1` is the mail, `paramBool3` its new star. */
  updateStarStatus: Call<Credential, PortalReply>;
  deleteMessageSingle: Call<MailMessageDetail, PortalReply>;
  archiveMessageSingle: Call<MailMessageDetail, PortalReply>;
  retractMessageNewUI: Call<MailMessageDetail, PortalReply>;
  /** Sends the mail on as an e-mail; the portal knows the address. */
  forwardMessageSingle: Call<MailMessageDetail, PortalReply>;

  /** `paramString1` may name a file to attach. */
  enterComposeMessage: Call<Credential, ComposeMessageData>;
  createReplyMessage: Call<MailMessageDetail, ComposeMessageData>;
  createForwardMessage: Call<MailMessageDetail, ComposeMessageData>;
  createFeedbackMessage: Call<NewsPost & { credential: Credential }, ComposeMessageData>;
  /** The credential's `paramString5` is the search text. */
  getSearchingItemsForUI15: Call<ComposeMessageData, ComposeMessageData>;
  changeOrgLevelForOrg: Call<ComposeMessageData, ComposeMessageData>;
  changeOrgForUI15: Call<ComposeMessageData, ComposeMessageData>;
  goContactFromFilter: Call<ComposeMessageData, ComposeMessageData>;
  sendmessageUI15: Call<ComposeMessageData, PortalReply>;
  sendReplyMessage: Call<ComposeMessageData, PortalReply>;
  sendFeedBackMessage: Call<ComposeMessageData, PortalReply>;
}
