/*
 * Returns past messages in pages, and the surroundings of a flagged message. Channels are looked
 * up among those the person may read, so the same check guards both operations. Message ids serve
 * as the position in the history, and since the newest come last, a page is cut from the end of
 * what is older.
 */
import { isSameValue } from '@app/common/records';
import { ILVO_CHANNEL_ID } from '@app/domain/chat/assistant';
import { idOf } from '@app/domain/chat/chat-message';
import type { Credential } from '@app/domain/session/credential';
import { type LoggedInContext, refuse } from '../../operations';
import { findChannel, isModerator } from './channels';
import { conversation } from './conversations';
import { FLAG_THRESHOLD, messageOf, postsOf } from './messages';
import { REASONS } from './moderation';

const PAGE_SIZE = 50;
/** How many messages are shown before a flagged one, and how many after it. */
const CONTEXT = 5;

export const NOT_A_MEMBER = refuse('You are not a member of this channel.');

export function historyPage(
  { paramLong1, paramLong2 }: Credential,
  { store, session: { person }, address }: LoggedInContext,
) {
  // A negative position asks for the newest page. With 300, ids up to 299 qualify, and the last 50
  // of them are returned.
  const isOlder = (id: number) => Number(paramLong2) < 0 || id < Number(paramLong2);
  // The assistant's conversation is kept apart from the channels, so it is handled before the
  // channel lookup.
  if (isSameValue(paramLong1, ILVO_CHANNEL_ID)) {
    const older = conversation(store, person).filter((message) => isOlder(idOf(message)));
    return { message: '', historyList: older.slice(-PAGE_SIZE) };
  }
  const channel = findChannel(store, person, paramLong1);
  if (!channel) return NOT_A_MEMBER;
  const older = postsOf(store, channel, person).filter(({ id }) => isOlder(id));
  return {
    message: '',
    historyList: older.slice(-PAGE_SIZE).map((post) => messageOf(post, address)),
    flagThreshold: FLAG_THRESHOLD,
    reasonCodeList: isModerator(person) ? REASONS : [],
  };
}

export function flaggedHistory(
  { paramLong1, paramLong2, paramLong3 }: Credential,
  { store, session: { person }, address }: LoggedInContext,
) {
  const channel = findChannel(store, person, paramLong1);
  if (!channel) return NOT_A_MEMBER;
  // Only posts before this third id count, so a flagged post at or after it is refused as no
  // longer there.
  const older = postsOf(store, channel, person).filter(({ id }) => id < Number(paramLong3));
  const place = older.findIndex(({ id }) => id === Number(paramLong2));
  if (place < 0) return refuse('This message is no longer there.');
  // With 100 older posts and the flagged one at index 40, the stretch runs from 35 to 45 and
  // midNumber is 54, the posts between the stretch and the third id. At index 97 the end stops at
  // 100 and midNumber is 0.
  const end = Math.min(place + CONTEXT + 1, older.length);
  const stretch = older.slice(Math.max(0, place - CONTEXT), end);
  return {
    message: '',
    oldFlagHistoryList: stretch.map((post) => messageOf(post, address)),
    midNumber: older.length - end,
  };
}
