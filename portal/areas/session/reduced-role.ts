/*
 * Lets a supervisor step by step pick an employee of lower position and continue the session as
 * that person. Each step takes the form that the app sends back, narrows the people below the
 * supervisor by the choices made so far, and offers what still fits. Nothing is remembered between
 * the steps except in the form itself. The last step changes the session's person and focus, while
 * the logged-in user stays the same and remains the basis for who may be chosen.
 */
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { ReduceRoleData } from '@app/domain/session/reduced-role';
import type { UserInfo } from '@app/domain/session/user-info';
import { choices } from '../../choices';
import { type LoggedInContext, refuse } from '../../operations';
import type { Person } from '../../store';
import { homeFocus } from './focus';
import { permissionsOf } from './permissions';
import { userInfo } from './user-info';

const NONE = -1;
const NOT_ALLOWED = refuse('You may not take another role.');

/** The choices for a supervisor who temporarily takes the role of somebody below them, in one of their stores. */
export function findOrgs(_credential: unknown, context: LoggedInContext): ReduceRoleData {
  const people = peopleBelow(context);
  // The list is empty both without the permission and when nobody is below the user, so both cases
  // get the same refusal.
  if (!people.length) return NOT_ALLOWED;
  const { store } = context;
  const stores = store.storesOf(store.homeOrg(context.session.user));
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

export function findPositions(data: ReduceRoleData, context: LoggedInContext): ReduceRoleData {
  // The later choices are set to NONE first, or an earlier pick of a position would leave only
  // that position in the new list.
  const people = chosen({ ...data, positionId: NONE, orgTypeId: NONE }, context);
  const positionList = choices(
    context.store.company.positions.filter(({ id }) =>
      people.some(({ position }) => position === id),
    ),
  );
  // A new organisation makes the later picks stale, so they are emptied along with the list of
  // employees.
  const cleared = { positionId: NONE, orgTypeId: NONE, focusIndivId: NONE, focusIndivList: [] };
  return { ...data, ...cleared, positionList, showOrgType: false };
}

export function findOrgTypes(data: ReduceRoleData, context: LoggedInContext): ReduceRoleData {
  // The chosen store and position still apply here; only the old department is ignored.
  const people = chosen({ ...data, orgTypeId: NONE }, context);
  const orgTypeList = choices(
    context.store.company.departments.filter(({ id }) =>
      people.some(({ department }) => department === id),
    ),
  );
  // People without a department match no entry, so the department question is skipped when none of
  // them has one.
  const showOrgType = orgTypeList.length > 0;
  return { ...data, orgTypeList, orgTypeId: NONE, showOrgType, focusIndivId: NONE };
}

export function findIndividuals(data: ReduceRoleData, context: LoggedInContext): ReduceRoleData {
  return { ...data, focusIndivList: choices(chosen(data, context)), focusIndivId: NONE };
}

export function reduceRole(data: ReduceRoleData, context: LoggedInContext): UserInfo | PortalReply {
  // The search runs over the filtered people again, so an id that does not fit the other choices
  // finds nobody, and neither does NONE.
  const person = chosen(data, context).find(({ id }) => id === Number(data.focusIndivId));
  if (!person) return { successful: false, ...refuse('Please choose an employee.') };
  // Only person and focus change. Because peopleBelow reads session.user, the supervisor can
  // choose again after a switch.
  context.session.person = person;
  context.session.focus = homeFocus(context.store, person);
  return userInfo(context, context.session);
}

function chosen(data: ReduceRoleData, context: LoggedInContext): Person[] {
  // An undefined choice or NONE fits everything. The form may hold text, so numbers are compared:
  // '3' fits 3, '-1' fits any value, and 3 does not fit null.
  const fits = (choice: number | string | undefined, value: number | null) =>
    choice === undefined || Number(choice) === NONE || Number(choice) === value;
  return peopleBelow(context).filter(
    ({ store, position, department }) =>
      fits(data.orgId, store) &&
      fits(data.positionId, position) &&
      fits(data.orgTypeId, department),
  );
}

function peopleBelow({ store, session }: LoggedInContext): Person[] {
  const { user } = session;
  if (!permissionsOf(user).includes('EEM_REDUCE_ROLE')) return [];
  // The comparison of positions below is strict, so neither the user nor anyone of equal position
  // is offered, and people without a store are left out.
  const stores = store.storesOf(store.homeOrg(user)).map(({ id }) => id);
  return store.company.people.filter(
    (person) =>
      person.position < user.position && person.store !== null && stores.includes(person.store),
  );
}
