/*
 * Guards the supervisors' timesheet operations and turns the ids they receive into people, days
 * and weeks. `forSupervisors` wraps each operation with the permission check and turns a thrown
 * `Refused` into a reply, so helpers can simply throw. Employees are looked up only among those of
 * the stores in focus, and changes are limited to the weeks that are still open.
 */
import type { WeekDay } from '@app/domain/time/weekly-timesheet';
import { dateText, readDateText } from '../../dates';
import {
  type AnyOperation,
  type LoggedInContext,
  type Operations,
  refuse,
  run,
} from '../../operations';
import type { Person, Store } from '../../store';
import { dayNumber, mondayOf, weekFrom } from '../schedule/shifts';
import { permissionsOf } from '../session/permissions';

const OPEN_WEEKS_BEFORE = 2;

/** Thrown anywhere in a supervisor's operation; its message is the reply. */
export class Refused extends Error {}

/** One employee's day. */
export interface PersonDay {
  person: Person;
  date: Date;
}

/** Lets only supervisors call these operations, and answers their `Refused` as a refusal. */
export function forSupervisors<Service>(operations: Operations<Service>): Operations<Service> {
  const guarded = (operation: AnyOperation) => (request: unknown, context: LoggedInContext) => {
    if (!isSupervisor(context)) return refuse('You are not allowed to manage timesheets.');
    try {
      return run(operation, request, context);
    } catch (error) {
      if (error instanceof Refused) return refuse(error.message);
      // Other errors are passed on, so that a programming fault does not look like a refusal.
      throw error;
    }
  };
  const entries = Object.entries<AnyOperation>(operations as Record<string, AnyOperation>);
  return Object.fromEntries(
    entries.map(([name, operation]) => [name, guarded(operation)]),
  ) as Operations<Service>;
}

export function supervisedPeople(context: LoggedInContext): Person[] {
  const { store, session } = context;
  // Without the permission the list is empty, so `employeeOf` refuses everybody even when called
  // outside `forSupervisors`.
  const stores = isSupervisor(context) ? store.storesOf(session.focus.org) : [];
  return store.company.people.filter((person) => stores.some(({ id }) => id === person.store));
}

export function employeeOf(context: LoggedInContext, associateId: unknown): Person {
  const person = supervisedPeople(context).find(({ id }) => id === Number(associateId));
  if (!person) throw new Refused('This employee is not on your timesheets.');
  return person;
}

/** A day's id is its `dayNumber`, and a week's that of its Monday. */
function dateOfId(dayId: unknown): Date {
  // Missing, non-numeric and zero ids are all refused, so 1 January 1970 itself cannot be chosen.
  if (!Number(dayId)) throw new Refused('Day is required.');
  // Counts days from 1 January 1970 in local time: id 31 gives 1 February 1970. Letting the date
  // overflow the month avoids adding milliseconds, which would drift when the clocks change.
  return new Date(1970, 0, 1 + Number(dayId));
}

export function dayOf(context: LoggedInContext, associateId: unknown, dayId: unknown): PersonDay {
  return { person: employeeOf(context, associateId), date: dateOfId(dayId) };
}

export function weekOf(
  dayText: string | null | undefined,
  { store, session }: LoggedInContext,
): Date[] {
  // Any day of the week will do, as it is taken back to its Monday; without a text the current
  // week is used.
  return weekFrom(mondayOf(dayText ? readDateText(dayText, session.person) : store.day(0)));
}

export function weekDayList(week: Date[], { session }: LoggedInContext): WeekDay[] {
  return week.map((date) => ({ dayId: dayNumber(date), dayStr: dateText(date, session.person) }));
}

/** The weeks that payroll has not closed yet, up to this one; the newest first. */
export function openWeeks(store: Store): Date[][] {
  return Array.from({ length: OPEN_WEEKS_BEFORE + 1 }, (_, weeks) =>
    weekFrom(mondayOf(store.day(0)), -weeks),
  );
}

export function isClosed(store: Store, date: Date): boolean {
  // The last entry is the oldest open week. If this Monday is the 15th, the weeks begin on the
  // 15th, 8th and 1st: the 1st is still open and the day before it is closed.
  return date < openWeeks(store)[OPEN_WEEKS_BEFORE][0];
}

export function mustBeOpen(store: Store, date: Date): void {
  if (isClosed(store, date)) throw new Refused('This pay period is closed.');
}

function isSupervisor({ session }: LoggedInContext): boolean {
  return permissionsOf(session.person).includes('TA_MANAGE_TIMESHEETS_WEEKLY_VIEW');
}
