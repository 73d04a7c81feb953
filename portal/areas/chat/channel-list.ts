/*
 * Turns channels into the list that a person sees, grouped by organization, with unread counts and
 * a line about the last post. The caller decides which channels come in; empty per-user channels
 * are dropped, and the rest are grouped and described one by one. Groups, entries and the default
 * channel follow the order of the channels passed in.
 */
import { type ChannelListData, type ChatChannel, isPerUserChannel } from '@app/domain/chat/channel';
import { dateText, dateTimeText } from '../../dates';
import type { Person, Store } from '../../store';
import { type Channel, membership } from './channels';
import { flaggedIds, postsOf, summaryOf } from './messages';

const CREATED_DAYS_AGO = 200;

/** One group for each organization. A per-user channel appears with its first message. */
export function channelList(store: Store, person: Person, channels: Channel[]): ChannelListData {
  const listed = channels.filter(
    (channel) =>
      !isPerUserChannel({ channelId: channel.id }) || postsOf(store, channel, person).length,
  );
  // The set compares organizations by identity and keeps their first appearance. Channels without
  // one share a single group.
  const channelGroupList = [...new Set(listed.map(({ org }) => org))].map((org) => {
    const channelList = listed
      .filter((channel) => channel.org === org)
      .map((channel) => entryOf(store, person, channel));
    const unreadMessage = channelList.reduce((sum, one) => sum + Number(one.unReadMessageCount), 0);
    return { channelList, unreadMessage };
  });
  return { message: '', channelGroupList, defaultChannelId: listed.at(0)?.id };
}

function entryOf(store: Store, person: Person, channel: Channel): ChatChannel {
  const posts = postsOf(store, channel, person);
  const { unread, isMuted } = membership(store, person, channel.id);
  const { org, name } = channel;
  // A department of another store gets that store's name added, since department names repeat
  // between stores. A store's own channel already bears the name and is left alone.
  const isElsewhere = org && org.id !== person.store && org.name !== name;
  const entry: ChatChannel = {
    channelId: channel.id,
    channelName: isElsewhere ? `${name}, ${org.name}` : name,
    channelIconName: channel.icon,
    channelIconColor: channel.color,
    channelCreateDate: dateText(store.day(-CREATED_DAYS_AGO), person),
    unReadMessageCount: unread,
    flagMessageCount: flaggedIds(posts).length,
    notificationEnabled: !isMuted,
    employeeLevel: !!org && channel.hasMember(person),
  };
  const last = posts.at(-1);
  if (!last) return entry;
  const sent = new Date(last.timeInMs);
  // A post from an earlier day shows its date. One from today shows only the time, which is what
  // remains once the text up to the first space is cut off.
  const time =
    sent < store.day(0) ? dateText(sent, person) : dateTimeText(sent, person).replace(/^\S+ /, '');
  // The last post goes into one of two pairs of fields, depending on whether anything is unread.
  // Channels without an organization use the second pair in either case.
  return {
    ...entry,
    lastMsgAssociateName: last.author.name,
    lastMsgDateTime: sent.toISOString(),
    ...(unread && org
      ? { lastMsgDate: time, lastMsgContent: summaryOf(last) }
      : { lastReadedMsgDate: time, lastReadedMsgContent: summaryOf(last) }),
  };
}
