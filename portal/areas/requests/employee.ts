import type { LoggedInContext } from '../../operations';
import type { Person } from '../../store';
import { permissionsOf } from '../session/permissions';
import { formTypeOf } from './catalogue';

interface ForEmployee {
  selectedFocusIndivId?: unknown;
  requestTypeId?: unknown;
}

export function isSupervisor({ session }: LoggedInContext): boolean {
  return permissionsOf(session.person).includes('DDS_REQUESTS_APP_REQ');
}

/** The stores that the caller manages; none for an associate. */
export function supervisedStores(context: LoggedInContext): number[] {
  const { store, session } = context;
  return isSupervisor(context) ? store.storesOf(session.focus.org).map(({ id }) => id) : [];
}

/**
 * The employee for whom a form is: the caller, or somebody in the stores that the caller supervises. Only a gig can be
 * for somebody from another store.
 */
export function employeeOf(
  { selectedFocusIndivId, requestTypeId }: ForEmployee,
  context: LoggedInContext,
): Person | undefined {
  const { store, session } = context;
  const id = Number(selectedFocusIndivId ?? session.person.id);
  if (id === session.person.id) return session.person;
  if (!isSupervisor(context)) return undefined;
  const stores = store.storesOf(store.homeOrg(session.person));
  const isGig = formTypeOf(requestTypeId) === 'Gig';
  return store.company.people.find(
    (person) => person.id === id && (isGig || stores.some((org) => org.id === person.store)),
  );
}

export const NO_EMPLOYEE = 'Please select an employee of your own stores.';
