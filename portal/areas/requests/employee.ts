import type { LoggedInContext } from '../../operations';
import type { Person } from '../../store';
import { permissionsOf } from '../session/permissions';

export function isSupervisor({ session }: LoggedInContext): boolean {
  return permissionsOf(session.person).includes('DDS_REQUESTS_APP_REQ');
}

/** Whom a form is for: the caller, or somebody in the stores that the caller supervises. */
export function employeeOf(
  { selectedFocusIndivId }: { selectedFocusIndivId?: unknown },
  context: LoggedInContext,
): Person | undefined {
  const { store, session } = context;
  const id = Number(selectedFocusIndivId ?? session.person.id);
  if (id === session.person.id) return session.person;
  const stores = isSupervisor(context) ? store.storesOf(store.homeOrg(session.person)) : [];
  return store.company.people.find(
    (person) => person.id === id && stores.some((org) => org.id === person.store),
  );
}

export const NO_EMPLOYEE = 'Please select an employee of your own stores.';
