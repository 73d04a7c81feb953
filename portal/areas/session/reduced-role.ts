import type { PortalReply } from '@app/domain/session/portal-reply';
import type { ReduceRoleData } from '@app/domain/session/reduced-role';
import type { UserInfo } from '@app/domain/session/user-info';
import { choices } from '../../choices';
import { type LoggedInVisit, refuse } from '../../operations';
import type { Person } from '../../store';
import { homeFocus } from './focus';
import { permissionsOf } from './permissions';
import { userInfo } from './user-info';

const NONE = -1;
const NOT_ALLOWED = refuse('You may not take another role.');

/** A supervisor works for a while with the rights of somebody below them, in the stores that they lead. */
export function findOrgs(_credential: unknown, visit: LoggedInVisit): ReduceRoleData {
  const people = peopleBelow(visit);
  if (!people.length) return NOT_ALLOWED;
  const { store } = visit;
  const stores = store.storesOf(store.homeOrg(visit.session.user));
  const orgList = stores.filter(({ id }) => people.some((person) => person.store === id));
  return {
    message: '',
    orgList: choices(orgList),
    orgId: NONE,
    positionList: [],
    positionId: NONE,
    showOrgType: false,
    isOrgDept: false,
    orgTypeList: [],
    orgTypeId: NONE,
    focusIndivList: [],
    focusIndivId: NONE,
  };
}

export function findPositions(data: ReduceRoleData, visit: LoggedInVisit): ReduceRoleData {
  const people = chosen({ ...data, positionId: NONE, orgTypeId: NONE }, visit);
  const positionList = choices(
    visit.store.company.positions.filter(({ id }) =>
      people.some(({ position }) => position === id),
    ),
  );
  const cleared = { positionId: NONE, orgTypeId: NONE, focusIndivId: NONE, focusIndivList: [] };
  return { ...data, ...cleared, positionList, showOrgType: false };
}

export function findOrgTypes(data: ReduceRoleData, visit: LoggedInVisit): ReduceRoleData {
  const people = chosen({ ...data, orgTypeId: NONE }, visit);
  const orgTypeList = choices(
    visit.store.company.departments.filter(({ id }) =>
      people.some(({ department }) => department === id),
    ),
  );
  const showOrgType = orgTypeList.length > 0;
  return { ...data, orgTypeList, orgTypeId: NONE, showOrgType, focusIndivId: NONE };
}

export function findIndividuals(data: ReduceRoleData, visit: LoggedInVisit): ReduceRoleData {
  return { ...data, focusIndivList: choices(chosen(data, visit)), focusIndivId: NONE };
}

export function reduceRole(data: ReduceRoleData, visit: LoggedInVisit): UserInfo | PortalReply {
  const person = chosen(data, visit).find(({ id }) => id === Number(data.focusIndivId));
  if (!person) return { successful: false, ...refuse('Please choose an employee.') };
  visit.session.person = person;
  visit.session.focus = homeFocus(visit.store, person);
  return userInfo(visit, visit.session);
}

function chosen(data: ReduceRoleData, visit: LoggedInVisit): Person[] {
  const fits = (choice: number | string | undefined, value: number | null) =>
    choice === undefined || Number(choice) === NONE || Number(choice) === value;
  return peopleBelow(visit).filter(
    ({ store, position, department }) =>
      fits(data.orgId, store) &&
      fits(data.positionId, position) &&
      fits(data.orgTypeId, department),
  );
}

function peopleBelow({ store, session }: LoggedInVisit): Person[] {
  const { user } = session;
  if (!permissionsOf(user).includes('EEM_REDUCE_ROLE')) return [];
  const stores = store.storesOf(store.homeOrg(user)).map(({ id }) => id);
  return store.company.people.filter(
    (person) =>
      person.position < user.position && person.store !== null && stores.includes(person.store),
  );
}
