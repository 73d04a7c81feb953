/*
 * Serves the timesheet screens: the choices of stores and departments, the people to select, and
 * the punch exceptions as a list or as a count. Stores and people come from the session's current
 * focus. List and count both go through the same sample builder, so they agree.
 */
import type {
  AssociateSelection,
  TaExceptions,
  TaExceptionsByWeek,
} from '@app/common/portal-paths';
import type { TaException, TaFilterData } from '@app/domain/time/exceptions';
import { choices } from '../../choices';
import { dateText } from '../../dates';
import type { LoggedInVisit } from '../../operations';

/** Whose punches are odd, on which day from today, and how. */
const EXCEPTIONS = [
  ['tom.wagner', -1, 'Missing meal'],
  ['maya.ortiz', -2, 'Late punch in'],
  ['luis.herrera', -2, 'Missing punch out'],
] as const;

/** The stores that a supervisor answers for, with their departments. */
export function enterTimesheets(
  _credential: unknown,
  { store, session }: LoggedInVisit,
): TaFilterData {
  return {
    message: '',
    storeItems: choices(store.storesOf(session.focus.org)),
    deptItems: choices(store.company.departments),
    viewItems: [{ value: 1, label: 'Scheduled' }],
    selectedView: 1,
    selectedWeekDayStr: dateText(store.day(0), session.person),
  };
}

export function selectAssociates(
  _credential: unknown,
  { store, session }: LoggedInVisit,
): AssociateSelection {
  const stores = store.storesOf(session.focus.org).map(({ id }) => id);
  // A person without a store is looked up as 0, which keeps them out as long as no store has the
  // id 0.
  const people = store.company.people.filter((person) => stores.includes(person.store ?? 0));
  return {
    message: '',
    associateItems: choices(people),
  };
}

/**
 * The filter has no influence; the full sample list is returned.
 */
export function findExceptions(_filter: unknown, visit: LoggedInVisit): TaExceptions {
  return { message: '', taExceptions: sampleExceptions(visit) };
}

export function countExceptions(_filter: unknown, visit: LoggedInVisit): TaExceptionsByWeek {
  const selectedWeekDayStr = dateText(visit.store.day(0), visit.session.person);
  // Counted from the same list that findExceptions returns, which gives 3 for the three entries.
  const taExceptionsPending = sampleExceptions(visit).length;
  return { message: '', taExceptionsByWeek: [{ selectedWeekDayStr, taExceptionsPending }] };
}

function sampleExceptions({ store, session }: LoggedInVisit): TaException[] {
  // Ids follow the position in EXCEPTIONS: 600, 601, 602. Day ids are offset from 9000, so
  // yesterday is 8999. A login that the store does not know keeps its row, with the id 0 and the
  // login as its name.
  return EXCEPTIONS.map(([login, day, exceptionStr], index) => ({
    exceptionId: 600 + index,
    exceptionStr,
    severityId: 1,
    approved: false,
    associateId: store.person(login)?.id ?? 0,
    associateName: store.person(login)?.name ?? login,
    dayId: 9000 + day,
    dateStr: dateText(store.day(day), session.person),
  }));
}
