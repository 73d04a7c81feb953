import type { MailMessage, MessageListData } from '@app/domain/messages/mail';
import type { Credential } from '@app/domain/session/credential';
import { dateText, dateTimeText } from '../../dates';
import type { LoggedInContext } from '../../operations';
import type { Person, Store } from '../../store';

const UNREAD = 1;
const READ = 2;
const PAGE_SIZE = 20;

/** Days back, the sender's login, subject, text, status. */
const SAMPLE = [
  [0, 'grace.lindt', 'Cooler 2 this week', 'Please check it twice a shift until Friday.', UNREAD],
  [0, 'priya.nair', 'Cake orders', 'Three pick-ups at noon, all paid.', UNREAD],
  [1, 'grace.lindt', 'Thank you', 'The store walk went very well. Thank you all.', UNREAD],
  [4, 'sam.okafor', 'Knife safety', 'The new gloves are in the cutting room.', READ],
  [16, 'grace.lindt', 'Holiday schedule', 'Requests are open until the end of the month.', READ],
] as const;

/** The mails of everybody who has looked for them, by the person's id, newest first. */
const inboxes = () => new Map<number, MailMessage[]>();

function inbox(store: Store, person: Person): MailMessage[] {
  const all = store.records(inboxes);
  const own = all.get(person.id) ?? sampleMails(store, person);
  all.set(person.id, own);
  return own;
}

function sampleMails(store: Store, reader: Person): MailMessage[] {
  return SAMPLE.filter(([, sender]) => sender !== reader.login).map(
    ([daysBack, sender, subject, body, statusId], index) => ({
      ...newMail(reader, index + 1, store.day(-daysBack)),
      from: store.person(sender)?.name ?? sender,
      subject,
      body,
      statusId,
    }),
  );
}

function newMail(reader: Person, number: number, sent: Date): MailMessage {
  return {
    easMessageId: reader.id * 1000 + number,
    statusId: UNREAD,
    subject: 'News from the store',
    body: 'Please read the notice at the service desk.',
    from: 'Lindt, Grace',
    sendTo: reader.name,
    sendTime: dateTimeText(sent, reader),
    star: false,
    color: 'blue',
    attachments: [],
  };
}

/** A new mail lies on top of the others. */
export function deliverMail(store: Store, reader: Person): void {
  const mails = inbox(store, reader);
  mails.unshift(newMail(reader, mails.length + 1, new Date()));
}

export function unreadMails(store: Store, person: Person): number {
  return inbox(store, person).filter(({ statusId }) => statusId === UNREAD).length;
}

export function enterInbox(
  credential: Credential,
  { store, session }: LoggedInContext,
): MessageListData {
  const mails = inbox(store, session.person);
  const today = dateText(store.day(0), session.person);
  const isNew = ({ sendTime }: MailMessage) => sendTime.startsWith(today);
  const pages = Math.ceil(mails.length / PAGE_SIZE);
  return {
    message: '',
    messageListMapUI15: {
      Today: mails.filter(isNew),
      Older: mails.filter((mail) => !isNew(mail)),
    },
    mMessagepagingDataList: Array.from({ length: pages }, (_, page) =>
      mails.slice(page * PAGE_SIZE, (page + 1) * PAGE_SIZE),
    ),
    credential,
    showCompseButton: true,
    showMessageBoardButton: false,
    size: unreadMails(store, session.person),
  };
}
