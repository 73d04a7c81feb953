import { useLocale } from '@app/common/locale.fixture';
import type { MailBox, MailMessage, MessageListData } from './mail';
import { allowedActions, recipientLine } from './mail-detail';
import {
  flattenMailDayGroups,
  listedMails,
  matchingMails,
  unreadMailCount,
  withMailRead,
  withSelection,
} from './mail-list';
import { mailPreviewItem } from './mail-preview';

const mail = (easMessageId: number, more: Partial<MailMessage> = {}): MailMessage => ({
  easMessageId,
  statusId: 2,
  ...more,
});
const ids = (mails: MailMessage[]) => mails.map(({ easMessageId }) => easMessageId);

const groups = {
  Friday: [mail(1, { sendTime: '01/05/2024 11:00 AM', statusId: '1', from: 'Nair, Priya' })],
  Older: [mail(2, { sendTime: 'some day' }), mail(3, { sendTime: '01/03/2024 09:10 AM' })],
  Today: [mail(4, { sendTime: '01/03/2024 09:10 AM', statusId: 1, subject: 'Stairs' })],
};
const box: MessageListData = {
  messageListMapUI15: groups,
  mMessagepagingDataList: Object.values(groups),
};

beforeEach(() => useLocale('en-US'));

describe('a mail box', () => {
  it('lists the known groups in their order, and any other last', () => {
    expect(listedMails(box).map(({ day }) => day)).toEqual(['Today', 'Older', 'Older', 'Friday']);
  });

  it('sorts by time, equal times by group and unreadable ones last', () => {
    expect(ids(flattenMailDayGroups(box))).toEqual([1, 4, 3, 2]);
  });

  it.each([
    ['all', 'AIR', [4, 1]],
    ['read', '', [2, 3]],
    ['unread', 'priya', [1]],
    ['read', 'air', []],
  ] as const)('finds %s mails with "%s"', (status, search, found) => {
    expect(
      ids(matchingMails(listedMails(box), { status, search }).map(({ mail }) => mail)),
    ).toEqual(found);
  });

  it('is marked and selected in a copy', () => {
    expect([withMailRead(box, mail(1)), box].map(unreadMailCount)).toEqual([1, 2]);
    const sent = withSelection(box, new Set([3])).mMessagepagingDataList?.flat();
    expect(sent?.map(({ isSelected }) => isSelected)).toEqual([false, false, true, false]);
    expect(groups.Older[1].isSelected).toBeUndefined();
  });
});

describe('an open mail', () => {
  it.each<[MailBox, number | string, number | string, string]>([
    ['inbox', '0', '1', 'reply delete email archive'],
    ['inbox', 0, 2, 'archive'],
    ['sent', 1, 1, 'delete email archive retract'],
    ['archived', 0, 1, 'reply delete email'],
    ['deleted', 0, 1, ''],
  ])(
    'in %s with the states %s and %s allows: %s',
    (box, messageBoxStatus, messageStatus, allowed) => {
      const actions = Object.entries(allowedActions({ messageBoxStatus, messageStatus }, box));
      expect(actions.flatMap(([name, isAllowed]) => (isAllowed ? name : [])).join(' ')).toBe(
        allowed,
      );
    },
  );

  it('names two recipients and counts the others', () => {
    const row = mail(1, { sendTo: 'Ann; ;Bo;Cy;', toExternalAddress: 'd@x.example;e@x.example' });
    expect(recipientLine(row)).toBe('Ann, Bo +3');
  });
});

it.each([
  [{ icon: 'v15-Bullhorn', type: 'pending' }, 'announcement'],
  [{ type: 'Pending request' }, 'alert'],
  [{}, 'cart'],
])('previews %o as %s, without a time that cannot be read', (kind, picture) => {
  const item = mailPreviewItem(mail(1, { ...kind, sendTime: 'soon' }), 'Today');
  expect(item).toMatchObject({ iconAsset: expect.stringContaining(`-${picture}.svg`), time: '' });
});
