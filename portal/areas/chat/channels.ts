/*
 * Derives the chat channels from the company's stores, districts and departments, and decides who
 * belongs to them, who may read them and who moderates. Each channel carries its own rule of
 * membership as a function. Reading is wider than membership: some managers may read channels to
 * which they do not belong, and those do not add to their unread count. What a person has left
 * unread or muted is kept apart from the channels, under person and channel together.
 */
import { NOTICE_CHANNEL_ID } from '@app/domain/chat/channel';
import {
  DEPARTMENT_LEAD,
  DISTRICT_LEVEL,
  type Org,
  type Person,
  type Store,
  STORE_LEVEL,
  STORE_MANAGER,
} from '../../store';
import { permissionsOf } from '../session/permissions';
import { SAMPLE_ORGS } from './sample-talk';

export interface Channel {
  id: number;
  name: string;
  icon: string;
  color: string;
  /** The store or district whose managers may read it. */
  org?: Org;
  /** What the sample conversation is about. */
  topic: string;
  /**
   * Tells who belongs to the channel, which is not the same as who may read it; for that, see
   * readableChannels.
   */
  hasMember(person: Person): boolean;
}

const FIRST_UNREAD = 2;

const DEPARTMENT_LOOKS: Record<string, [icon: string, color: string]> = {
  Grocery: ['Store-Trolly', '028f98'],
  'Dairy & Frozen': ['Frozen', '0a68db'],
  Produce: ['Produce', '3c8a1e'],
  Meat: ['Meat', 'b3261e'],
  Bakery: ['Bakery', 'a86400'],
  'Front end': ['Checkout', '7b3fb5'],
};

const NOTICES: Channel = {
  id: NOTICE_CHANNEL_ID,
  name: 'Notices',
  icon: 'Mail',
  color: '575c65',
  topic: '',
  // Everybody belongs to the notices, but readableChannels still asks for the chat permission
  // first.
  hasMember: () => true,
};

/** A store's own channel has the store's id; its departments follow as 11801, 11802 and so on. */
function sampleChannels(store: Store): Channel[] {
  const { orgs, departments } = store.company;
  const ofStore = (org: Org): Channel[] => {
    const worksThere = (person: Person) => person.store === org.id;
    const everybody = { id: org.id, name: org.name, icon: 'Store', color: '028f98' };
    // The leads of store 118 get 11890. This stays clear of the department channels as long as
    // department ids are below 90.
    const leads = { id: org.id * 100 + 90, name: 'Department leads', icon: 'People', color: '' };
    return [
      { ...everybody, org, topic: 'store', hasMember: worksThere },
      {
        ...leads,
        org,
        topic: 'leads',
        hasMember: (p) => worksThere(p) && p.position >= DEPARTMENT_LEAD,
      },
      ...departments.map(({ id, name }): Channel => {
        // A department without an entry in the table gets an empty icon and color instead of
        // failing.
        const [icon, color] = DEPARTMENT_LOOKS[name] ?? ['', ''];
        // A manager belongs to the store's department channels except the one with id 1, unless
        // that is their own department.
        const hasMember = (person: Person) =>
          worksThere(person) &&
          (person.department === id || (person.position >= STORE_MANAGER && id > 1));
        return { id: org.id * 100 + id, name, icon, color, org, topic: name, hasMember };
      }),
    ];
  };
  const ofDistrict = (org: Org): Channel => ({
    id: org.id,
    name: org.name,
    icon: 'People',
    color: '7b3fb5',
    org,
    topic: 'district',
    hasMember: ({ position }) => position >= STORE_MANAGER,
  });
  return [
    ...orgs.filter(({ level }) => level === DISTRICT_LEVEL).map(ofDistrict),
    ...orgs.filter(({ level }) => level === STORE_LEVEL).flatMap(ofStore),
    NOTICES,
  ];
}

/**
 * Asks for membership only, not for a permission. The unread counts build on this narrower list.
 */
function ownChannels(store: Store, person: Person): Channel[] {
  return store.records(sampleChannels).filter((channel) => channel.hasMember(person));
}

/** The person's own channels, and for managers all those of their stores. */
export function readableChannels(store: Store, person: Person): Channel[] {
  const permissions = permissionsOf(person);
  if (!permissions.includes('MOBILE_COMMUNITY')) return [];
  // Without this permission the list of stores is empty, and only membership counts below.
  const stores = permissions.includes('STORE_TALKS_ALL_CHANNELS')
    ? store.storesOf(store.homeOrg(person))
    : [];
  // One pass over the full list keeps its order and returns a channel once, even if both
  // conditions hold.
  return store
    .records(sampleChannels)
    .filter(
      (channel) => channel.hasMember(person) || stores.some(({ id }) => id === channel.org?.id),
    );
}

/**
 * A channel that does not exist and one that the person may not read both give undefined, so
 * callers cannot tell them apart. An id that is not a number matches nothing, as NaN equals no id.
 */
export function findChannel(store: Store, person: Person, id: unknown): Channel | undefined {
  return readableChannels(store, person).find((channel) => channel.id === Number(id));
}

export function isModerator(person: Person): boolean {
  return permissionsOf(person).includes('MOBILE_COMMUNITY_MANAGE');
}

/** A person's unread messages in a channel, and whether they have muted it. */
interface Membership {
  unread: number;
  isMuted: boolean;
}

const memberships = () => new Map<string, Membership>();

/**
 * Creates the entry on first use and returns the stored object itself, so a change to it lasts.
 * Someone in store 118 starts with 2 unread messages in channel 118, provided that SAMPLE_ORGS
 * lists it, and with 0 in 11801.
 */
export function membership(store: Store, person: Person, channelId: number): Membership {
  const all = store.records(memberships);
  const key = `${person.id}_${channelId}`;
  const own = all.get(key) ?? {
    unread: channelId === person.store && SAMPLE_ORGS.includes(channelId) ? FIRST_UNREAD : 0,
    isMuted: false,
  };
  all.set(key, own);
  return own;
}

export function channelIds(store: Store, person: Person): number[] {
  return ownChannels(store, person).map(({ id }) => id);
}

export function unreadChat(store: Store, person: Person): number {
  return channelIds(store, person).reduce(
    (sum, id) => sum + membership(store, person, id).unread,
    0,
  );
}
