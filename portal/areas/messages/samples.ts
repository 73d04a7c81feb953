import { HOUR_MS } from '../../dates';
import type { Person, Store } from '../../store';
import type { Mail, MailFile } from './mails';

export const MAIL_TYPES = {
  mail: { itemId: 1, itemName: 'Store Mail', color: 'blue', icon: 'cart' },
  announcement: { itemId: 2, itemName: 'Announcements', color: 'green', icon: 'megaphone' },
  alert: { itemId: 3, itemName: 'Store Alerts', color: 'red', icon: 'alert' },
};

export type MailType = keyof typeof MAIL_TYPES;

interface Sample {
  hoursAgo: number;
  from: string;
  subject: string;
  body: string;
  type?: MailType;
  files?: MailFile[];
  isUnread?: boolean;
}

const document = (name: string, kilobytes: number) => ({
  name,
  path: `documents/${name}`,
  kilobytes,
});

const SAMPLES: Sample[] = [
  {
    hoursAgo: 0.4,
    from: 'grace.lindt',
    subject: 'Cooler 2 this week',
    body: '<p>Please check it <b>twice a shift</b> until Friday.</p><p>The plan and a photo of the seal are attached.</p>',
    type: 'alert',
    files: [document('cleaning-plan.pdf', 48), document('cooler.jpg', 96)],
    isUnread: true,
  },
  {
    hoursAgo: 2,
    from: 'priya.nair',
    subject: 'Cake orders',
    body: '<p>Three pick-ups at noon, all paid.</p>',
    isUnread: true,
  },
  {
    hoursAgo: 25,
    from: 'grace.lindt',
    subject: 'Thank you',
    body: '<p>The store walk went very well. Thank you all.</p>',
    isUnread: true,
  },
  {
    hoursAgo: 4 * 24,
    from: 'sam.okafor',
    subject: 'Knife safety',
    body: '<p>The new gloves are in the cutting room.</p>',
  },
  {
    hoursAgo: 8 * 24,
    from: 'henry.doyle',
    subject: 'New opening list',
    body: '<p>From Monday on all stores open by the same list:</p><ul><li>coolers first,</li><li>then tills,</li><li>then the doors.</li></ul>',
    type: 'announcement',
    files: [document('opening-list.docx', 12)],
  },
  {
    hoursAgo: 16 * 24,
    from: 'grace.lindt',
    subject: 'Holiday schedule',
    body: '<p>Requests are open until the end of the month.</p>',
    type: 'announcement',
  },
];

/** The mails from before the portal's start, each sent to everybody. */
export function sampleMails(store: Store): { mail: Mail; isRead: boolean }[] {
  return SAMPLES.map(({ hoursAgo, from, type = 'mail', files = [], isUnread, ...texts }) => {
    const sender = store.person(from) as Person;
    const to = store.company.people.filter((person) => person !== sender);
    const sent = new Date(Date.now() - hoursAgo * HOUR_MS);
    return { mail: { ...texts, sender, to, addresses: [], sent, type, files }, isRead: !isUnread };
  });
}
