/*
 * Builds a message board from three fixed posts. The posts are made anew on each call and nothing
 * is written to the store, so what a user does leaves no trace in them.
 */
import type { MessageBoardData, NewsPost } from '@app/domain/news/message-board';
import type { Credential } from '@app/domain/session/credential';
import { dateTimeText } from '../../dates';
import type { LoggedInContext } from '../../operations';

const CATEGORIES = [
  { value: -1, label: 'All' },
  { value: 1, label: 'Food safety' },
  { value: 2, label: 'People' },
];

/** Days back, category, title, text; the first one is a top post. */
const SAMPLE = [
  [1, 1, 'New recall steps', '<p>Take the goods off the shelf <b>first</b>, then scan them.</p>'],
  [3, 2, 'Dunvale is hiring', '<p>Do you know somebody? Tell your store manager.</p>'],
  [9, 1, 'Probe calibration', '<p>Every probe, every Monday, in ice water.</p>'],
] as const;

export function loadMessageBoard(
  _credential: Credential,
  { store, session }: LoggedInContext,
): MessageBoardData {
  // The place in the list decides the rest: the first post gets id 900 and is the unread top post,
  // while the next two get 899 and 898 and count as read. Ids therefore fall as posts get older.
  const posts = SAMPLE.map(([daysBack, category, subject, body], index): NewsPost => ({
    messageId: 900 - index,
    subject,
    body,
    sendDate: dateTimeText(store.day(-daysBack), session.person),
    senderName: 'Lindt, Grace',
    isTop: index === 0,
    read: index > 0,
    msgDspSectionTypeId: category,
    msgDspSectionTypeName: CATEGORIES.find(({ value }) => value === category)?.label,
  }));
  // The two lists do not overlap: the top post is missing from the second one.
  return {
    message: '',
    newCmsMessageTopList: posts.filter(({ isTop }) => isTop),
    newCmsMessageList: posts.filter(({ isTop }) => !isTop),
    categorys: CATEGORIES,
  };
}
