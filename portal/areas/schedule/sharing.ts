/*
 * Manages which colleagues see each other's schedules. A user asks with askToShare, which records
 * an ungranted share and sends the owner a request; chooseColleagues then ticks granted shares,
 * and chosenBy returns the people ticked. sharesAs gives these functions the user's shares from
 * either side, each with the person on the other side. The shares it returns are the stored
 * objects themselves, so a change to one is kept.
 */
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { EssScheduleData, ShareRequestData } from '@app/domain/schedule/schedule';
import { choices } from '../../choices';
import { DONE, type LoggedInContext, refuse } from '../../operations';
import type { Person } from '../../store';
import { addRequest } from '../requests/requests';

/**
 * A schedule that its owner shares with a viewer, both by login. Until it is granted, it is listed but cannot be
 * chosen.
 */
export interface Share {
  owner: string;
  viewer: string;
  granted: boolean;
  /** Whether the viewer has ticked it. */
  chosen?: boolean;
}

/**
 * As a function, it builds new objects on each call, so the changes made to shares do not alter
 * the starting data.
 */
export const shares = (): Share[] => [
  { owner: 'luis.herrera', viewer: 'maya.ortiz', granted: true },
  { owner: 'priya.nair', viewer: 'maya.ortiz', granted: false },
  { owner: 'maya.ortiz', viewer: 'tom.wagner', granted: false },
  { owner: 'maya.ortiz', viewer: 'ana.ruiz', granted: true },
  { owner: 'maya.ortiz', viewer: 'luis.herrera', granted: true },
];

/** The shares in which the user has this role, each with the other person. */
function sharesAs(role: 'owner' | 'viewer', { store, session }: LoggedInContext) {
  return store.records(shares).flatMap((share) => {
    const other = store.person(role === 'owner' ? share.viewer : share.owner);
    // A share is left out if the login of the other person finds nobody.
    return share[role] === session.person.login && other ? [{ share, other }] : [];
  });
}

export function chooseColleagues(context: LoggedInContext, ids: readonly number[]): void {
  // Each share of the viewer is set anew, so a colleague missing from ids loses the tick. An id
  // whose share is not granted has no effect.
  for (const { share, other } of sharesAs('viewer', context))
    share.chosen = share.granted && ids.includes(other.id);
}

export function chosenBy(context: LoggedInContext): Person[] {
  return sharesAs('viewer', context).flatMap(({ share, other }) => (share.chosen ? other : []));
}

export function sharingOf(context: LoggedInContext): EssScheduleData {
  // Colleagues who have not agreed yet are listed too, but only sharedHrIds tells which of them
  // can be chosen. On the owner's side, ungranted shares are left out altogether.
  const seen = sharesAs('viewer', context);
  const viewers = sharesAs('owner', context).filter(({ share }) => share.granted);
  return {
    sharedItems: choices(seen.map(({ other }) => other)),
    sharedHrIds: seen.filter(({ share }) => share.granted).map(({ other }) => other.id),
    selectedSharedHrIds: chosenBy(context).map(({ id }) => id),
    sharedToItems: viewers.map(({ other }) => ({
      value: other.id,
      label: `Shared to ${other.name}`,
    })),
  };
}

export function endShare(
  role: 'owner' | 'viewer',
  otherId: unknown,
  context: LoggedInContext,
): void {
  const all = context.store.records(shares);
  const found = sharesAs(role, context).find(({ other }) => other.id === Number(otherId));
  // indexOf finds the share because it is the same object as in the stored list. The check for
  // found matters, as an index of -1 would make splice remove the last share.
  if (found) all.splice(all.indexOf(found.share), 1);
}

export function colleaguesToAsk(context: LoggedInContext): Person[] {
  const { store, session } = context;
  // Granted and ungranted shares both count as known, so nobody is asked twice; after endShare the
  // colleague can be asked again.
  const known = [session.person, ...sharesAs('viewer', context).map(({ other }) => other)];
  return store.company.people.filter(
    (one) => one.store === session.person.store && !known.includes(one),
  );
}

export function askToShare(
  { selectedHrId }: ShareRequestData,
  context: LoggedInContext,
): PortalReply {
  const { store, session } = context;
  // The search is limited to the people who may be asked, so the user's own id or that of someone
  // in another store is refused as well.
  const owner = colleaguesToAsk(context).find(({ id }) => id === Number(selectedHrId));
  if (!owner) return refuse('You have asked this colleague already.');
  const viewer = session.person.login;
  // The asking user becomes the viewer and the colleague the owner, since it is the colleague's
  // schedule that will be seen.
  store.records(shares).push({ owner: owner.login, viewer, granted: false });
  addRequest(store, {
    from: viewer,
    to: owner.login,
    type: 'ShareSchedule',
    start: store.day(0),
  });
  return DONE;
}
