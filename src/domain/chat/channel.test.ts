/*
 * Tests which channels are listed and in what order, what each one shows, and what a live message
 * changes. The list tests compare ids in order, which checks both the selection and the position.
 * They share one fixture, so the tested functions must not change it.
 */
import {
  channelIcon,
  channelPreviewText,
  channelsOf,
  channelUnreadBadge,
  type ChatChannel,
} from './channel';
import {
  ChannelFilter,
  ChannelSort,
  channelsNamed,
  orderedChannels,
  withNewMessage,
} from './channel-list';
import type { ChatMessage } from './chat-message';

/**
 * Two channels have no date and two tie at 3 unread, one of them as text, so the sorts meet both
 * gaps and ties.
 */
const channels: ChatChannel[] = [
  { channelId: 1, channelName: 'Meat', flagMessageCount: 1 },
  { channelId: -4, channelName: 'Ilvo', lastMsgDateTime: '2026-01-09' },
  { channelId: 2, channelName: 'Front end', lastMsgDateTime: '2026-01-01', unReadMessageCount: 3 },
  { channelId: 3, channelName: 'Dairy', lastMsgDateTime: '2026-01-03', flagMessageCount: 2 },
  { channelId: 4, channelName: 'Bakery', lastMsgDateTime: '2026-01-02', unReadMessageCount: '3' },
  { channelId: -3, channelName: 'Notices' },
];
const ids = (list: readonly ChatChannel[]) => list.map(({ channelId }) => channelId);

it('skips missing groups, lists and channels', () => {
  const channelGroupList = [
    null,
    {},
    { channelList: [null, channels[0]] },
    { channelList: [channels[2]] },
  ];
  expect(ids(channelsOf({ channelGroupList }))).toEqual([1, 2]);
});

// Channels 4 and 2 both have 3 unread, and the later date puts 4 first. With the flag filter, -3
// and -4 are gone before the priority step, which does not bring them back.
it.each([
  [ChannelSort.LastMessage, ChannelFilter.Mine, [-3, -4, 3, 4, 2, 1]],
  [ChannelSort.Unread, ChannelFilter.All, [-3, -4, 4, 2, 3, 1]],
  [ChannelSort.Flagged, ChannelFilter.Mine, [-3, -4, 3, 1, 2, 4]],
  [ChannelSort.LastMessage, ChannelFilter.FlaggedOnly, [3, 1]],
])('sort %i with filter %i lists %j', (sortFilter, channelFilter, expected) =>
  expect(ids(orderedChannels(channels, { sortFilter, channelFilter }))).toEqual(expected),
);

// 'T E' matches across the space in "Front end", whatever the case.
it.each([
  ['T E', [2]],
  ['meat ', [1]],
  ['  ', ids(channels)],
])('the search "%s" finds %j', (search, expected) =>
  expect(ids(channelsNamed(channels, search))).toEqual(expected),
);

// Nine is the last count shown as it is. Channel -3 has no badge because negative ids count as
// nothing unread.
it.each([
  [1, 9, '9'],
  [1, 12, '9+'],
  [0, 0, ''],
  [-3, 4, ''],
])('channel %i with %i unread has the badge "%s"', (channelId, unReadMessageCount, badge) =>
  expect(channelUnreadBadge({ channelId, unReadMessageCount })).toBe(badge),
);

// The row's fields are spread last, so null can replace the default sender. Without content, the
// sender is left out too.
it.each<[Partial<ChatChannel>, string]>([
  [{ unReadMessageCount: 1, lastMsgContent: 'new', lastReadedMsgContent: 'old' }, 'Ana: new'],
  [{ lastMsgContent: 'new', lastReadedMsgContent: 'old' }, 'Ana: old'],
  [{ lastMsgContent: 'new', lastMsgAssociateName: null }, 'new'],
  [{}, ''],
])('%j is previewed as "%s"', (fields, preview) =>
  expect(channelPreviewText({ channelId: 1, lastMsgAssociateName: ' Ana', ...fields })).toBe(
    preview,
  ),
);

it('takes no icon from outside its own pictures', () =>
  expect(channelIcon({ channelId: 1, channelIconName: '../../../documents/x' })).toContain(
    'Store-Trolly',
  ));

// The last number is the unread count afterwards, for user 7. Channel 2 starts at 3, and -4 starts
// without a count.
it.each<[string, Partial<ChatMessage>, number]>([
  ['a colleague', { channelId: '2', associateId: 8 }, 4],
  ['the user', { channelId: 2, associateId: '7' }, 3],
  ['the assistant to the user', { channelId: -4, associateId: -4, toAssociateId: 7 }, 1],
  ['the assistant to somebody else', { channelId: -4, associateId: -4, toAssociateId: 8 }, 0],
])('counts a live message of %s', (_case, message, unread) => {
  const after = withNewMessage(channels, message as ChatMessage, 7);
  // The strict comparison needs a number, and the first row has '2'.
  const channel = after.find(({ channelId }) => channelId === Number(message.channelId));
  expect([ids(after), channel?.unReadMessageCount ?? 0]).toEqual([ids(channels), unread]);
});
