import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import type { ChannelListData, ChatChannel } from '@app/domain/chat/channel';
import type { SharedMessage } from '@app/domain/chat/chat-message';
import { NotificationService } from '@app/providers/messages/notification.service';
import { Pages } from '@app/providers/navigation/pages';
import { ChatService } from './chat.service';

/** The ways into the store chat. Each resolves when its page has closed. */
@Injectable({ providedIn: 'root' })
export class ChatPages {
  private readonly chatService = inject(ChatService);
  private readonly notifications = inject(NotificationService);
  private readonly pages = inject(Pages);
  /**
   * Channels whose unread messages were already subtracted from the bell's count. A card shows its old record, and can
   * be tapped again, until it reloads.
   */
  private readonly opened = new WeakSet<ChatChannel>();

  /** The bare request, for `portal.call` or a `ListLoad`. */
  findChannels({ allChannels = false } = {}): Promise<ChannelListData> {
    return this.chatService.getMychannelList(
      requestCredential({ paramBool1: false, paramBool2: allChannels }),
    );
  }

  /** Loads the channels first, unless the caller has them. */
  openChannelList(channelListData?: ChannelListData): Promise<unknown> {
    if (channelListData) return this.pages.open('channel-list', { channelListData });
    return this.pages.loadAndOpen(
      'channel-list',
      () => this.findChannels(),
      (channelListData) => ({ channelListData }),
    );
  }

  /** Opens the room and subtracts its unread messages from the bell's count. */
  openRoom(channel: ChatChannel, shared?: SharedMessage): Promise<unknown> {
    if (!this.opened.has(channel)) this.notifications.reduceChatUnread(channel.unReadMessageCount);
    this.opened.add(channel);
    return this.pages.open('chat', { channelData: { ...channel, unReadMessageCount: 0 }, shared });
  }

  /** Posts a message from outside a room and opens that room. Without a connection the user is told so, and stays. */
  async share(channel: ChatChannel, message: SharedMessage): Promise<void> {
    if (this.chatService.checkConnection()) await this.openRoom(channel, message);
  }
}

export const openChannelList = () => inject(ChatPages).openChannelList();
