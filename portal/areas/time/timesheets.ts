import type {
  AssociateSelection,
  TaExceptions,
  TaExceptionsByWeek,
} from '@app/domain/time/operations';
import type { TaException, TaFilterData } from '@app/domain/time/exceptions';
import { choices } from '../../choices';
import { dateText } from '../../dates';
import type { LoggedInContext } from '../../operations';

/** Whose punches are odd, on which day from today, and how. */
const EXCEPTIONS = [
  ['tom.wagner', -1, 'Missing meal'],
  ['maya.ortiz', -2, 'Late punch in'],
  ['luis.herrera', -2, 'Missing punch out'],
] as const;

/** The stores that a supervisor answers for, with their departments. */
export function enterTimesheets(
  _credential: unknown,
  { store, session }: LoggedInContext,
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
  { store, session }: LoggedInContext,
): AssociateSelection {
  const stores = store.storesOf(session.focus.org).map(({ id }) => id);
  const people = store.company.people.filter((person) => stores.includes(person.store ?? 0));
  return {
    message: '',
    associateItems: choices(people),
  };
}

export function findExceptions(_filter: unknown, context: LoggedInContext): TaExceptions {
  return { message: '', taExceptions: sampleExceptions(context) };
}

export function countExceptions(_filter: unknown, context: LoggedInContext): TaExceptionsByWeek {
  const selectedWeekDayStr = dateText(context.store.day(0), context.session.person);
  const taExceptionsPending = sampleExceptions(context).length;
  return { message: '', taExceptionsByWeek: [{ selectedWeekDayStr, taExceptionsPending }] };
}

function sampleExceptions({ store, session }: LoggedInContext): TaException[] {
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
