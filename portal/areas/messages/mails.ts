import type { MailBox } from '@app/domain/messages/mail';
import type { Person, Store } from '../../store';
import { type MailType, sampleMails } from './samples';

const FIRST_ID = 30_001;

export interface MailFile {
  name: string;
  /** Relative to the portal's address, or a whole one. */
  path: string;
  kilobytes: number;
}

export interface Mail {
  sender: Person;
  to: Person[];
  /** Recipients outside the company. */
  addresses: string[];
  subject: string;
  body: string;
  sent: Date;
  type: MailType;
  files: MailFile[];
}

/** A mail in one person's boxes. The sender has a copy too. */
export interface MailCopy {
  id: number;
  mail: Mail;
  owner: Person;
  isOutgoing: boolean;
  /** Null once the sender has retracted it. */
  box: MailBox | null;
  isRead: boolean;
  star: boolean;
}

export function mailCopies(store: Store): MailCopy[] {
  const copies: MailCopy[] = [];
  for (const { mail, isRead } of sampleMails(store)) addCopies(copies, mail, { isRead });
  return copies;
}

function addCopies(copies: MailCopy[], mail: Mail, received: Pick<MailCopy, 'isRead'>): void {
  const add = (copy: Pick<MailCopy, 'owner' | 'isOutgoing' | 'box' | 'isRead'>) =>
    copies.push({ id: FIRST_ID + copies.length, mail, star: false, ...copy });
  add({ owner: mail.sender, isOutgoing: true, box: 'sent', isRead: true });
  for (const owner of mail.to) add({ owner, isOutgoing: false, box: 'inbox', ...received });
}

export type NewMail = Pick<Mail, 'sender' | 'to' | 'subject' | 'body'> & Partial<Mail>;

/** Puts a mail into the boxes of its sender and its recipients. */
export function postMail(store: Store, mail: NewMail): void {
  const whole: Mail = { addresses: [], files: [], type: 'mail', sent: new Date(), ...mail };
  addCopies(store.records(mailCopies), whole, { isRead: false });
}

/** Delivers a notice from the store manager. */
export function deliverMail(store: Store, reader: Person): void {
  postMail(store, {
    sender: store.person('grace.lindt') ?? reader,
    to: [reader],
    subject: 'News from the store',
    body: 'Please read the notice at the service desk.',
  });
}

/** The person's mails in this box, newest first. */
export function copiesIn(store: Store, person: Person, box: MailBox): MailCopy[] {
  return store
    .records(mailCopies)
    .filter((copy) => copy.owner.id === person.id && copy.box === box)
    .sort((one, other) => other.mail.sent.getTime() - one.mail.sent.getTime() || other.id - one.id);
}

/** Finds only the person's own mails. */
export function findCopy(store: Store, person: Person, id: unknown): MailCopy | undefined {
  const copy = store.records(mailCopies)[Number(id) - FIRST_ID] as MailCopy | undefined;
  return copy?.box && copy.owner.id === person.id ? copy : undefined;
}

export function unreadMails(store: Store, person: Person): number {
  return copiesIn(store, person, 'inbox').filter(({ isRead }) => !isRead).length;
}
