import { parseLooseDate } from '@app/common/dates/age';
import { isSameValue } from '@app/common/records';
import { searchTest } from '@app/common/search';
import { type MailMessage, MailStatus, type MessageListData } from './mail';

/**
 * The portal's day groups, newest first. Its weeks begin on Sunday, so Friday and Saturday need no group: they are
 * always in "Today", "Yesterday" or "Last Week".
 */
const MAIL_DAY_GROUP_KEYS: readonly string[] = [
  ...['Today', 'Yesterday', 'Thursday', 'Wednesday', 'Tuesday', 'Monday', 'Sunday'],
  ...['Last Week', 'Older'],
];

type Box = MessageListData | null | undefined;

export interface ListedMail {
  mail: MailMessage;
  /** The label of its group. */
  day: string;
}

export type StatusFilter = 'all' | 'read' | 'unread';

export function isUnread({ statusId }: MailMessage): boolean {
  return isSameValue(statusId, MailStatus.UNREAD);
}

/** The mails of a box in the order of their day groups. Unknown groups come last. */
export function listedMails(box: Box): ListedMail[] {
  const groups = box?.messageListMapUI15 ?? {};
  return [...new Set([...MAIL_DAY_GROUP_KEYS, ...Object.keys(groups)])].flatMap((day) =>
    Array.isArray(groups[day]) ? groups[day].map((mail) => ({ mail, day })) : [],
  );
}

/** All mails of a box, newest first; those without a readable time come last. */
export function flattenMailDayGroups(box: Box): MailMessage[] {
  return listedMails(box)
    .map(({ mail }) => ({ mail, time: parseLooseDate(mail.sendTime)?.getTime() ?? 0 }))
    .sort((one, other) => other.time - one.time)
    .map(({ mail }) => mail);
}

export function unreadMailCount(box: Box): number {
  return listedMails(box).filter(({ mail }) => isUnread(mail)).length;
}

/** The mails of this status whose sender or subject holds the search text. */
export function matchingMails(
  mails: readonly ListedMail[],
  { status, search }: { status: StatusFilter; search: string },
): ListedMail[] {
  const isFound = searchTest(search);
  return mails.filter(
    ({ mail }) =>
      (status === 'all' || isUnread(mail) === (status === 'unread')) &&
      isFound(mail.from, mail.subject),
  );
}

/** A copy of the box in which one mail has changed. All other mails keep their objects, and so their rows. */
export function withMail(
  box: MessageListData,
  id: number,
  change: Partial<MailMessage>,
): MessageListData {
  return inEachList(box, (mails) =>
    mails.map((mail) => (mail.easMessageId === id ? { ...mail, ...change } : mail)),
  );
}

export function withoutMails(box: MessageListData, ids: ReadonlySet<number>): MessageListData {
  return inEachList(box, (mails) => mails.filter(({ easMessageId }) => !ids.has(easMessageId)));
}

export function withMailRead(box: MessageListData, { easMessageId }: MailMessage): MessageListData {
  return withMail(box, easMessageId, { statusId: MailStatus.READ });
}

/** The box to send for deleting or archiving these mails, with only them selected. */
export function withSelection(box: MessageListData, ids: ReadonlySet<number>): MessageListData {
  const mMessagepagingDataList = box.mMessagepagingDataList?.map((page) =>
    page.map((mail) => ({ ...mail, isSelected: ids.has(mail.easMessageId) })),
  );
  return { ...box, mMessagepagingDataList };
}

/** Changes both lists of a box: each mail is in its day group and in a page. */
function inEachList(
  box: MessageListData,
  change: (mails: MailMessage[]) => MailMessage[],
): MessageListData {
  const groups = Object.entries(box.messageListMapUI15 ?? {}).filter(([, mails]) =>
    Array.isArray(mails),
  );
  return {
    ...box,
    messageListMapUI15: Object.fromEntries(groups.map(([day, mails]) => [day, change(mails)])),
    mMessagepagingDataList: box.mMessagepagingDataList?.map(change),
  };
}
