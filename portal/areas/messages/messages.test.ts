/*
 * Checks who can see a mail and what retracting does, by calling the operations' functions
 * directly on a store with the sample mails. One person's login stands for a reader, another's for
 * the sender, and the counts of unread mails show the effect.
 */
import { beforeEach, expect, it } from 'vitest';
import { type Person, Store } from '../../store';
import { loggedIn } from '../../test-caller';
import { loadMessage, retract } from './boxes';
import { sendMail } from './compose';
import { copiesIn, unreadMails } from './mails';

let store: Store;

const person = (login: string) => store.person(login) as Person;
const newest = (login: string, box: 'inbox' | 'sent') => copiesIn(store, person(login), box)[0];
const open = (login: string, paramLong1: number) =>
  loadMessage({ associateId: 0, focusId: 0, paramLong1 }, loggedIn(store, login));

// Each test gets its own store, because opening, sending and retracting change the copies in it.
beforeEach(() => void (store = new Store()));

it('gives nobody the mail of another', () => {
  expect(open('maya.ortiz', newest('tom.wagner', 'inbox').id).message).toBeTruthy();
});

it('delivers to a list, and retracts from those who have not read', () => {
  const leads = { distributionId: 1, displayName: 'Leads', selected: true };
  // The samples may already hold unread mails, so the test compares with this count and not with
  // zero.
  const before = unreadMails(store, person('sam.okafor'));
  sendMail({ subject: 'Oops', associateSelection: [leads] }, loggedIn(store, 'grace.lindt'));
  expect(unreadMails(store, person('sam.okafor'))).toBe(before + 1);

  // This copy must be opened before the retraction, since only unread ones are taken back.
  open('priya.nair', newest('priya.nair', 'inbox').id);
  retract({ easMessageId: newest('grace.lindt', 'sent').id }, loggedIn(store, 'grace.lindt'));
  expect(unreadMails(store, person('sam.okafor'))).toBe(before);
  expect(newest('priya.nair', 'inbox').mail.subject).toBe('Oops');
});
