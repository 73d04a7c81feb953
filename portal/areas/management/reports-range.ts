import { DEPARTMENT_LEAD, type Person, type Store } from '../../store';
import { numbered } from '../requests/catalogue';

const DIRECT = 2;

export const REPORTS_RANGES = numbered('All reports', 'Direct reports');

/**
 * Whether the chosen range includes this person. People with a department lead are no direct reports of the manager.
 */
export function isInRange(range: unknown, person: Person | undefined, { company }: Store): boolean {
  if (Number(range) !== DIRECT || !person || person.position === DEPARTMENT_LEAD) return true;
  return !company.people.some(
    ({ position, store, department }) =>
      position === DEPARTMENT_LEAD && store === person.store && department === person.department,
  );
}
