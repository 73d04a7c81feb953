/*
 * Keeps the channel rows of the list page, and the conditions for their order and filter, in
 * signals. The rows pass through one sorting step at the start, after a change of the sort and
 * after a reload. Opening a channel, switching its notifications and hearing a new message patch
 * the held rows instead and skip that step. Socket messages are counted while the page is shown,
 * and a return to the page loads the list again if there is a connection.
 */
import { inject, Injectable, signal } from '@angular/core';
import { appState, hasPermission } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { channelsOf, type ChatChannel } from '@app/domain/chat/channel';
import {
  type ChannelConditions,
  ChannelFilter,
  ChannelSort,
  orderedChannels,
  withChannel,
  withNewMessage,
} from '@app/domain/chat/channel-list';
import { CHANNEL_MESSAGE_EVENT, type ChatMessage } from '@app/domain/chat/chat-message';
import { ChatPages } from '@app/providers/chat/chat-pages';
import { chatAuthor, ChatService } from '@app/providers/chat/chat.service';
import { onReturn, whileShown } from '@app/providers/navigation/page-lifecycle';
import { currentPage } from '@app/providers/navigation/pages';
import { type CallOptions, Portal } from '@app/providers/portal/portal';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { UiTool } from '@app/providers/ui/ui-tool';

/**
 * The channels of the list page. A new message increases its channel's count but does not move the row, so that no tap
 * hits the wrong one.
 */
@Injectable()
export class ListedChannels {
  private readonly chatPages = inject(ChatPages);
  private readonly chatService = inject(ChatService);
  private readonly portal = inject(Portal);

  /**
   * The signals are read inside a function because both are declared below and are still undefined
   * while this line runs.
   */
  readonly load = new ListLoad(() => [this.channels, this.conditions]);
  readonly conditions = signal<ChannelConditions>({
    sortFilter: inject(AppDataService).getBoolean('STORE_TALK_SORT_RECENT')
      ? ChannelSort.LastMessage
      : ChannelSort.Unread,
    channelFilter: ChannelFilter.Mine,
  });
  readonly channels = signal<readonly ChatChannel[]>([]);
  /** The portal may still count what the user has just read in this channel. */
  private readChannelId?: number;
  /**
   * Ids of channels whose notification call is still running, so that a second tap cannot send the
   * old state again.
   */
  private readonly switching = new Set<number>();

  constructor() {
    this.show(channelsOf(currentPage('channel-list').parameters.channelListData));
    this.load.setLoaded();
    whileShown(() => this.listen());
    onReturn(() => UiTool.connected && this.reload());
  }

  /**
   * Reorders the held rows without asking the portal. The condition has to change first, because
   * show reads it.
   */
  sortBy(sortFilter: ChannelConditions['sortFilter']): void {
    this.conditions.update((conditions) => ({ ...conditions, sortFilter }));
    this.show(this.channels());
  }

  /** Loads the channels for a filter. The filter is applied only after they have arrived. */
  async reload(
    channelFilter = this.conditions().channelFilter,
    options?: CallOptions,
  ): Promise<void> {
    // Without the permission, a filter other than Mine still asks with allChannels false.
    const allChannels =
      hasPermission('STORE_TALKS_ALL_CHANNELS') && channelFilter !== ChannelFilter.Mine;
    const { reply } = await this.load.call(
      () => this.chatPages.findChannels({ allChannels }),
      options,
    );
    // Without a reply the filter, the rows and readChannelId stay as they were, so the next
    // successful reload can still clear the count.
    if (!reply) return;
    if (channelFilter !== this.conditions().channelFilter)
      this.conditions.update((conditions) => ({ ...conditions, channelFilter }));
    this.show(
      withChannel(channelsOf(reply), this.readChannelId, () => ({ unReadMessageCount: 0 })),
    );
    // The correction holds for one successful reload. After that the portal's own count is shown
    // again.
    this.readChannelId = undefined;
  }

  /**
   * A missing count becomes NaN, which is not above 0, so such a channel opens without any change
   * to its row.
   */
  open(channel: ChatChannel): void {
    if (Number(channel.unReadMessageCount) > 0) {
      this.readChannelId = channel.channelId;
      this.change(channel, { unReadMessageCount: 0 });
    }
    void this.chatPages.openRoom(channel);
  }

  /**
   * The request carries the present state: a channel with notifications on sends true and is shown
   * as off only after success. A missing flag counts as off.
   */
  async toggleNotifications(channel: ChatChannel): Promise<void> {
    const { channelId, notificationEnabled = false } = channel;
    if (this.switching.has(channelId)) return;
    this.switching.add(channelId);
    const slots = { paramLong1: channelId, paramBool1: notificationEnabled };
    const { reply } = await this.portal.call(
      () => this.chatService.muteAssociateChannel(requestCredential(slots)),
      { overlay: false },
    );
    this.switching.delete(channelId);
    if (reply?.success) this.change(channel, { notificationEnabled: !notificationEnabled });
  }

  private show(channels: readonly ChatChannel[]): void {
    this.channels.set(orderedChannels(channels, this.conditions()));
  }

  /**
   * Does not go through show, so the rows are not sorted again under the user's finger.
   */
  private change({ channelId }: ChatChannel, changes: Partial<ChatChannel>): void {
    this.channels.update((channels) => withChannel(channels, channelId, () => changes));
  }

  /**
   * Starts counting new messages and returns the function that stops it. Both ends must use the
   * same count function, because off removes only the handler it is given.
   */
  private listen(): () => void {
    const count = (message?: ChatMessage) =>
      message &&
      this.channels.update((held) => withNewMessage(held, message, chatAuthor().associateId));
    const { userInfo } = appState;
    const connecting = userInfo ? this.chatService.ensureConnected(userInfo) : Promise.resolve();
    // The on call returns its socket, so the handler is later removed from the socket that got it,
    // even if appState holds another by then.
    const bound = connecting.then(() => appState.socket?.on(CHANNEL_MESSAGE_EVENT, count));
    // Waits for the binding, so leaving the page before the connection is ready still removes the
    // handler.
    return () => void bound.then((socket) => socket?.off(CHANNEL_MESSAGE_EVENT, count));
  }
}
