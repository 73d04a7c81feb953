/*
 * Works out in which organisations a person may act and which of them is in focus. The private
 * rolesOf builds the list of roles, home first, and both the menu of choices and the switch
 * between them rely on that order.
 */
import type { FocusEntry } from '@app/domain/session/user-info';
import type { Focus } from '../../sessions';
import { type Org, type Person, STORE_LEVEL, type Store } from '../../store';

const ALL = 'ALL';
/** Stores in which a person also works as a substitute, by login. */
export const substitutes = () => new Map([['grace.lindt', [121]]]);

export function homeFocus(store: Store, person: Person): Focus {
  return { org: store.homeOrg(person), allRoles: false };
}

/** The role to which a person switches; null means all of their roles at once. */
export function findFocus(store: Store, person: Person, id: number | string | null): Focus | null {
  const roles = rolesOf(store, person);
  // Acting in all roles needs at least two of them, and the home organisation then stands for the
  // group.
  if (id === null) return roles.length > 1 ? { org: roles[0], allRoles: true } : null;
  const org = roles.find((role) => role.id === Number(id));
  return org ? { org, allRoles: false } : null;
}

export function focusList(store: Store, person: Person): FocusEntry[] {
  const roles = rolesOf(store, person);
  const entries = roles.map(({ id, name }) => ({ id, idString: String(id), name }));
  if (roles.length < 2) return entries;
  // This entry shares its id with the home role, so idString is what tells the two apart.
  return [...entries, { id: roles[0].id, idString: ALL, name: 'All roles' }];
}

function rolesOf(store: Store, person: Person): Org[] {
  const home = store.homeOrg(person);
  // Levels count downwards from the top, so a smaller number than STORE_LEVEL means an
  // organisation above the stores, which adds its stores as roles.
  const below = home.level < STORE_LEVEL ? store.storesOf(home) : [];
  const others = store.records(substitutes).get(person.login) ?? [];
  return [home, ...below, ...others.map((id) => store.org(id))];
}
