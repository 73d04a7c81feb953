/*
 * Defines the stored form of a post and makes the sample posts a store begins with. The samples
 * give their age in hours, and `newsPosts` turns that into dates, ids and read marks at the moment
 * it runs. Each call returns separate objects, which the other news modules then change in place.
 */
import { HOUR_MS } from '../../dates';
import type { Store } from '../../store';

/**
 * There is no entry for all categories here; the message board puts that one in front itself.
 */
export const CATEGORIES = [
  { value: 1, label: 'Food safety' },
  { value: 2, label: 'People' },
  { value: 3, label: 'Sales floor' },
];

/**
 * The management list numbers these by position, from 1, so a new status belongs at the end.
 */
export const STATUSES = ['Pending', 'Approved', 'Denied', 'Retracted'] as const;

/** A post as the portal stores it. People are named by their login. */
export interface StoredPost {
  /**
   * Also the base of the ids of the poll's answers, see `answerId`.
   */
  id: number;
  subject: string;
  /**
   * May hold HTML. In a post with `pieces` it is the first of the three texts.
   */
  body: string;
  /** The action and the supporting information of a post that is laid out in three pieces. */
  pieces?: [string, string];
  category: number;
  author: string;
  sent: Date;
  until: Date;
  /**
   * Only 'Approved' posts are visible on the board; a new sample is approved unless it says
   * otherwise.
   */
  status: (typeof STATUSES)[number];
  isTop?: boolean;
  isEmergency?: boolean;
  isOnSocialNet?: boolean;
  /** Names of sample documents. */
  picture?: string;
  files?: string[];
  /**
   * `votes` maps a login to the index of the answer, not to its id. The index 0 is a real vote, so
   * test for the key.
   */
  poll?: { question: string; answers: string[]; votes: Record<string, number> };
  /**
   * Maps a login to the code of its reaction, so each person has one at most and a new one
   * replaces the old.
   */
  reactions: Record<string, number>;
  readBy: Set<string>;
}

/**
 * A sample must give its texts, category and age; `newsPosts` fills in the other required fields
 * unless the sample sets them.
 */
type Sample = Pick<StoredPost, 'subject' | 'body' | 'category'> &
  Partial<StoredPost> & { hoursAgo: number };

/** Everybody has read the posts that are older than this. */
const UNREAD_HOURS = 48;
/**
 * Counted from the day of sending: a post of 27 hours ago is one whole day old and has 20 days
 * left.
 */
const DAYS_POSTED = 21;
/**
 * Ids follow the order of the samples, which must stay oldest first because other code takes a
 * higher id for a newer post.
 */
const FIRST_ID = 900;

/** Oldest first. */
const SAMPLES: Sample[] = [
  {
    hoursAgo: 9 * 24,
    category: 1,
    subject: 'Probe calibration',
    body: '<p>Every probe, every Monday, in ice water. It must read between 31 and 33 °F.</p>',
  },
  {
    hoursAgo: 6 * 24,
    category: 3,
    subject: 'Bicycles in the stockroom',
    body: 'Could we keep our bicycles behind the baler during the winter?',
    author: 'sam.okafor',
    status: 'Denied',
  },
  {
    hoursAgo: 5 * 24,
    category: 1,
    subject: 'The new cleaning plan',
    body: '<p>Slicers and scales are now cleaned every four hours. The plan hangs beside each sink.</p>',
    files: ['cleaning-plan.pdf'],
  },
  {
    hoursAgo: 3 * 24,
    category: 2,
    subject: 'Dunvale is hiring',
    body: '<p>We are looking for two bakers and a cashier.</p><p>Do you know somebody? Tell your store manager: there is a $200 bonus for each referral.</p>',
    author: 'henry.doyle',
    picture: 'storefront.png',
    reactions: { 'noor.haddad': 2, 'tom.wagner': 1 },
  },
  {
    hoursAgo: 27,
    category: 1,
    subject: 'New recall steps',
    body: '<p>When a recall comes in:</p><ol><li>Take the goods off the shelf <b>first</b>.</li><li>Scan every case and write down its lot.</li><li>Put them on the red rack in the cooler.</li></ol>',
    author: 'henry.doyle',
    isTop: true,
    isEmergency: true,
    picture: 'cooler.jpg',
    files: ['cooler.jpg', 'opening-list.docx'],
    reactions: { 'sam.okafor': 1, 'priya.nair': 1, 'ana.ruiz': 1 },
  },
  {
    hoursAgo: 20,
    category: 3,
    subject: 'Citrus week starts on Monday',
    body: '<p>Oranges, lemons and limes move to the front table. Build it full and check it every two hours.</p>',
    isTop: true,
    picture: 'citrus.png',
    reactions: { 'priya.nair': 2 },
  },
  {
    hoursAgo: 5,
    category: 2,
    subject: 'Team lunch: you choose',
    body: '<p>We beat our freshness goal three months in a row. Lunch is on the store next Friday!</p>',
    picture: 'lunch.png',
    poll: {
      question: 'What shall we order?',
      answers: ['Tacos', 'Pizza', 'Salad bar'],
      votes: { 'tom.wagner': 0, 'ana.ruiz': 1 },
    },
    reactions: { 'tom.wagner': 2, 'ana.ruiz': 1, 'sam.okafor': 1 },
  },
  {
    hoursAgo: 3,
    category: 1,
    subject: 'Walk-in door left open',
    body: 'The dairy walk-in warmed up twice this week.',
    pieces: ['Close the door after every cart.', 'The alarm sounds after ten minutes.'],
    author: 'priya.nair',
    status: 'Pending',
    isEmergency: true,
    files: ['cooler.jpg'],
  },
  {
    hoursAgo: 2,
    category: 2,
    subject: 'Coat drive',
    body: '<p>Bring the coats that you no longer wear. The box stands in the break room.</p><img src="documents/storefront.png" alt="Our store">',
    author: 'sam.okafor',
    status: 'Pending',
  },
];

/** The company's news, oldest first. */
export function newsPosts(store: Store): StoredPost[] {
  // Needed for the read marks: a post of 72 hours ago starts as read by all these logins, one of
  // 27 hours as read by nobody. At exactly 48 hours it is still unread.
  const everybody = store.company.people.map(({ login }) => login);
  // The clone keeps stores apart: without it a vote would land in `SAMPLES` and turn up in the
  // next store. The sample is spread last so that its own author, status or reactions win over the
  // defaults.
  return structuredClone(SAMPLES).map(({ hoursAgo, ...sample }, index) => ({
    id: FIRST_ID + index,
    author: 'grace.lindt',
    status: 'Approved',
    sent: new Date(Date.now() - hoursAgo * HOUR_MS),
    until: store.day(DAYS_POSTED - Math.floor(hoursAgo / 24)),
    reactions: {},
    readBy: new Set(hoursAgo > UNREAD_HOURS ? everybody : []),
    ...sample,
  }));
}
