/*
 * Filters, sorts and searches the user's channels, and applies a live message to them. The
 * functions keep no state and leave the given list unchanged, so the caller must store the result.
 * Ordering filters first, then sorts, then lifts the per-user channels; a live message passes two
 * checks before `withChannel` copies the channel it belongs to.
 */
import { isSameValue } from '@app/common/records';
import { searchTest } from '@app/common/search';
import { countOf } from '@app/domain/messages/chat-unread';
import {
  type ChatChannel,
  isPerUserChannel,
  movePriorityChannelsToTop,
  sortByLastMessage,
  sortByUnReadMessageCount,
} from './channel';
import { type ChatMessage, concerns } from './chat-message';

export const ChannelSort = { LastMessage: 1, Flagged: 2, Unread: 3 } as const;
export const ChannelFilter = { All: 1, FlaggedOnly: 2, Mine: 3 } as const;

export interface ChannelConditions {
  sortFilter: (typeof ChannelSort)[keyof typeof ChannelSort];
  channelFilter: (typeof ChannelFilter)[keyof typeof ChannelFilter];
}

const flags = ({ flagMessageCount }: ChatChannel) => countOf(flagMessageCount);

const SORTS = {
  [ChannelSort.LastMessage]: sortByLastMessage,
  [ChannelSort.Unread]: sortByUnReadMessageCount,
  // Copies first, because sort works in place. Equal counts keep their incoming order.
  [ChannelSort.Flagged]: (channels: readonly ChatChannel[]) =>
    [...channels].sort((one, other) => flags(other) - flags(one)),
};

export function orderedChannels(
  channels: readonly ChatChannel[],
  { sortFilter, channelFilter }: ChannelConditions,
): ChatChannel[] {
  // A count of 0 is falsy, so channels without flags drop out.
  const kept = channelFilter === ChannelFilter.FlaggedOnly ? channels.filter(flags) : channels;
  // Must come last: a sort after it could move the priority channels down again.
  return movePriorityChannelsToTop(SORTS[sortFilter](kept));
}

export function channelsNamed(channels: readonly ChatChannel[], search: string): ChatChannel[] {
  const isFound = searchTest(search);
  return channels.filter(({ channelName }) => isFound(channelName));
}

/** The same list in the same order, with one channel changed. */
export function withChannel(
  channels: readonly ChatChannel[],
  channelId: unknown,
  changes: (channel: ChatChannel) => Partial<ChatChannel>,
): ChatChannel[] {
  return channels.map((channel) =>
    isSameValue(channel.channelId, channelId) ? { ...channel, ...changes(channel) } : channel,
  );
}

/** The list after a message from somebody else: its channel has one more unread message, and keeps its position. */
export function withNewMessage(
  channels: readonly ChatChannel[],
  message: ChatMessage,
  associateId: number,
): readonly ChatChannel[] {
  // Own messages are not unread, so the same array comes back.
  if (isSameValue(message.associateId, associateId)) return channels;
  // Per-user channels have the same ids for every user, so the id alone cannot tell whose message
  // it is.
  if (isPerUserChannel(message) && !concerns(message, associateId)) return channels;
  return withChannel(channels, message.channelId, ({ unReadMessageCount }) => ({
    unReadMessageCount: countOf(unReadMessageCount) + 1,
    lastMsgContent: message.content,
    lastMsgAssociateName: message.associateName,
  }));
}
