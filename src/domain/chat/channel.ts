import { plainText } from '@app/common/plain-text';
import { isSameValue, textOf } from '@app/common/records';
import { shippedPicture } from '@app/common/shipped-picture';
import { countOf } from '@app/domain/messages/chat-unread';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import { ILVO_CHANNEL_ID } from './assistant';

export interface ChatChannel {
  /** Store channels have ids from 0 up; the negative ones are each user's own. */
  channelId: number;
  channelName?: string | null;
  channelIconName?: string | null;
  /** Hex digits, usually without "#". */
  channelIconColor?: string | null;
  unReadMessageCount?: number | string | null;
  lastMsgContent?: string | null;
  lastMsgAssociateName?: string | null;
  /** The date as display text. */
  lastMsgDate?: string | null;
  /** Sorts by time as it is, whether number or text. */
  lastMsgDateTime?: number | string | null;
  lastReadedMsgDate?: string | null;
  lastReadedMsgContent?: string | null;
  channelCreateDate?: string | null;
  flagMessageCount?: number | null;
  notificationEnabled?: boolean;
  /** The user may switch the channel's notifications. */
  employeeLevel?: boolean | number | null;
}

interface ChatChannelGroup {
  channelList?: (ChatChannel | null)[] | null;
  unreadMessage?: number;
}

export interface ChannelListData extends PortalReply {
  channelGroupList?: (ChatChannelGroup | null)[] | null;
  defaultChannelId?: number;
}

/** The channel in which the portal writes to one user. */
export const NOTICE_CHANNEL_ID = -3;
const PRIORITY_CHANNEL_IDS = [NOTICE_CHANNEL_ID, ILVO_CHANNEL_ID];

const DEFAULT_CHANNEL_ICON = 'assets/svg/v15/Store-Trolly.svg';
const MAX_IN_BADGE = 9;

/** The channels of all groups, in the portal's order. */
export function channelsOf(data: ChannelListData | null | undefined): ChatChannel[] {
  const listed = <T>(list: (T | null)[] | null | undefined): T[] =>
    Array.isArray(list) ? list.filter((entry): entry is T => !!entry) : [];
  return listed(data?.channelGroupList).flatMap((group) => listed(group.channelList));
}

export function isPerUserChannel({ channelId }: { channelId: unknown }): boolean {
  return PRIORITY_CHANNEL_IDS.some((id) => isSameValue(id, channelId));
}

/** The unread messages that the badge counts. Channels that belong to one user count none. */
export function unreadOf({ channelId, unReadMessageCount }: ChatChannel): number {
  return channelId >= 0 ? countOf(unReadMessageCount) : 0;
}

export function channelUnreadBadge(channel: ChatChannel): string {
  const unread = unreadOf(channel);
  return unread > MAX_IN_BADGE ? `${MAX_IN_BADGE}+` : String(unread || '');
}

export function channelIcon({ channelIconName: name }: ChatChannel): string {
  return (name && shippedPicture(`assets/svg/v15/${name}.svg`)) || DEFAULT_CHANNEL_ICON;
}

export function channelColor({ channelIconColor }: ChatChannel, fallback = '#028f98'): string {
  const digits = textOf(channelIconColor).trim().replace(/^#/, '');
  return digits ? `#${digits}` : fallback;
}

/** The last message as plain text, after its sender's name. */
export function channelPreviewText(channel: ChatChannel): string {
  const [last, read] = [channel.lastMsgContent, channel.lastReadedMsgContent].map(plainText);
  const content = countOf(channel.unReadMessageCount) ? last || read : read || last;
  const sender = textOf(channel.lastMsgAssociateName).trim();
  return content && sender ? `${sender}: ${content}` : content;
}

export function sortByLastMessage(channels: readonly ChatChannel[]): ChatChannel[] {
  return [...channels].sort(({ lastMsgDateTime: one }, { lastMsgDateTime: other }) => {
    if (!one || !other) return Number(!one) - Number(!other);
    return Number(one < other) - Number(one > other);
  });
}

/** Sorts the channels with the most unread messages first, and equal ones by their last message. */
export function sortByUnReadMessageCount(channels: readonly ChatChannel[]): ChatChannel[] {
  return sortByLastMessage(channels).sort(
    (one, other) => countOf(other.unReadMessageCount) - countOf(one.unReadMessageCount),
  );
}

export function movePriorityChannelsToTop(channels: readonly ChatChannel[]): ChatChannel[] {
  const first = PRIORITY_CHANNEL_IDS.flatMap((id) =>
    channels.filter(({ channelId }) => isSameValue(channelId, id)),
  );
  return [...first, ...channels.filter((channel) => !isPerUserChannel(channel))];
}
