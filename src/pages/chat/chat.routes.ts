/*
 * Makes the chat pages known twice: to the compiler, with the parameters that they take, and to
 * the running app, as functions that import them. The same keys stand in both places, so a rename
 * has to change both.
 */
import type { ChannelListData, ChatChannel } from '@app/domain/chat/channel';
import type { SharedMessage } from '@app/domain/chat/chat-message';
import type { ChatContentBlacklistItem } from '@app/domain/chat/outgoing-text';
import { pageRoutes } from '@app/providers/navigation/page-routes';
import type { Contract } from '@app/providers/navigation/page-contracts';

/**
 * Adds to the interface that other route files extend too; it has no effect at run time.
 */
declare module '@app/providers/navigation/page-contracts' {
  interface PageContracts {
    'channel-list': Contract<{ channelListData: ChannelListData }>;
    /** `shared` is a message from another page, which the room sends. */
    chat: Contract<{ channelData: ChatChannel; shared?: SharedMessage }>;
    'chat-content-blacklist': Contract;
    'chat-content-blacklist-add': Contract<{ editChatContent: ChatContentBlacklistItem }>;
  }
}

export const chatRoutes = pageRoutes({
  'channel-list': () => import('./channel-list/channel-list.page'),
  chat: () => import('./chat-room/chat.page'),
  'chat-content-blacklist': () => import('./chat-content-blacklist/chat-content-blacklist.page'),
  'chat-content-blacklist-add': () =>
    import('./chat-content-blacklist-add/chat-content-blacklist-add.page'),
});
