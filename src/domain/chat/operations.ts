import type { AgentListReply } from './assistant';
import type { ChannelListData } from './channel';
import type { ChatHistory, ChatMessage } from './chat-message';
import type { VideoUpload } from './media';
import type { ChatContentBlacklist, ChatContentBlacklistItem } from './outgoing-text';
import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Call } from '@app/domain/portal/services';

type BlacklistEntry = ChatContentBlacklistItem & { credential: Credential };

interface FlaggedHistory extends PortalReply {
  oldFlagHistoryList?: ChatMessage[] | null;
  /** The number of messages between these and the ones that the caller already has. */
  midNumber?: number | null;
}

/**
 * The store chat and the assistant. Messages and all actions on them go over the socket: a message is sent with the
 * action's `ChatMessageType` ("9" undoes a delete, "11" flags, "12" unflags), and everybody in the room gets it back
 * changed. The sender may get a `ChatAnswer`. The moderation reasons and the flag threshold come with the history.
 */
export interface ChatOperations {
  /** `paramBool2` asks for all channels of the store, not only the user's own. */
  getMychannelList: Call<Credential, ChannelListData>;
  /** `paramLong1` the channel, `paramBool1` its `notificationEnabled` before the change. */
  muteAssociateChannel: Call<Credential, PortalReply & { success?: boolean }>;
  /** `paramLong1` the channel, `paramLong2` the flagged message, `paramLong3` the oldest message held after it. */
  pullOldFlagHistorys: Call<Credential, FlaggedHistory>;
  /** `paramLong1` the action, `paramLongs` the reasons, `paramString1` a typed one, `paramBool1` tell the author. */
  sendNotificationForDelete: Call<Credential, PortalReply & { saveSucess?: boolean }>;
  uploadVideoFile: Call<VideoUpload, PortalReply & { videoURL?: string }>;
  saveChatContentToBlacklist: Call<BlacklistEntry, PortalReply>;
  updateChatContentToBlacklist: Call<BlacklistEntry, PortalReply>;
  /** `paramLong1` the entry. */
  deleteChatContentFromBlacklist: Call<Credential, PortalReply>;
  /** `paramLong1` the channel, `paramLong2` the message before which the page ends, -1 for the newest page. */
  pullChatHistory: Call<Credential, ChatHistory>;
  /** `paramLong1` the channel. */
  clearChatHistoryByChannelId: Call<Credential, PortalReply>;
  /** `paramInt1` 1 for emojis, 2 for words, nothing for both. */
  getChatContentBlacklist: Call<Credential, ChatContentBlacklist>;
  getAiAgentList: Call<Credential, AgentListReply>;
}
