import type { AgentListReply } from './assistant';
import type { ChatHistory } from './chat-message';
import type { ChatContentBlacklist } from './outgoing-text';
import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Call } from '@app/domain/portal/services';

/** The store chat and the assistant. What is said at this moment travels on the socket. */
export interface ChatOperations {
  /** `paramLong1` the channel, `paramLong2` the message before which the page ends, -1 for the newest page. */
  pullChatHistory: Call<Credential, ChatHistory>;
  /** `paramLong1` the channel. */
  clearChatHistoryByChannelId: Call<Credential, PortalReply>;
  /** `paramInt1` 1 for emojis, 2 for words, nothing for both. */
  getChatContentBlacklist: Call<Credential, ChatContentBlacklist>;
  getAiAgentList: Call<Credential, AgentListReply>;
}
