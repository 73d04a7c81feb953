import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Call } from '@app/domain/portal/services';
import type { Credential } from '@app/domain/session/credential';
import type { ManagedPost, ManageNewsListData, ManageNewsListReply } from './manage-news';
import type { MessageBoardData, NewsPost } from './message-board';

/** The news board and its management. */
export interface NewsOperations {
  /** `paramString2` the device's time zone. */
  loadMessageBoard: Call<Credential, MessageBoardData>;
  /** `paramLong1` the post. */
  loadMessageFromMessageBoard: Call<Credential, NewsPost>;
  /** `paramLong1` the question, `paramLong2` the answer. The reply's `message` can be thanks as well as a refusal. */
  answerPollQuestion: Call<Credential, PortalReply>;
  /** The post with the user's new `reactionId`. */
  changeReactionType: Call<NewsPost, NewsPost>;
  /** The first of the posts that the user is to see after the login; its `targetMessageIdList` names them all. */
  loadTargetMessage: Call<Credential, Partial<NewsPost>>;

  /** `paramString2` the device's time zone. */
  enterMessageBoard: Call<Credential, ManageNewsListData>;
  findAllMessageList: Call<ManageNewsListData, ManageNewsListReply>;
  /** The query with `messageId`. */
  loadMessageForMessageBoard: Call<ManageNewsListData, ManagedPost>;
  approveMessage: Call<ManagedPost, PortalReply>;
  denyMessage: Call<ManagedPost, PortalReply>;
  retractMessage: Call<ManagedPost, PortalReply>;
  /** To the company's social network. */
  postMessage: Call<ManagedPost, PortalReply>;
  loadRecipients: Call<ManagedPost, ManagedPost>;
  saveMessageForEdit: Call<ManagedPost, ManagedPost>;
}
