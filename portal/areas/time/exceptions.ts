/*
 * Finds what is wrong with a shift by comparing its punches with the plan, and joins each finding
 * with the decision stored for it. KINDS holds the tests; exceptionsOf runs them on a row and
 * gives each hit a stable id. The paid hours and the listed exceptions both build on that result,
 * so a changed test affects pay as well as display.
 */
import type { TaException } from '@app/domain/time/exceptions';
import { PunchType } from '@app/domain/time/punch';
import { dateText, MINUTE_MS } from '../../dates';
import type { LoggedInContext } from '../../operations';
import type { Person, Store } from '../../store';
import { dayNumber, paidHours, timeOf } from '../schedule/shifts';
import { endOf, MAX_SHIFT_MS, startOf, workedHours } from './punches';
import type { PersonDay } from './supervision';
import { isLeave, type TimesheetRow } from './timesheet-rows';

/**
 * A deviation of exactly five minutes is still tolerated.
 */
const GRACE_MS = 5 * MINUTE_MS;
const MEAL_DUE_AFTER_HOURS = 6;

/** The decision of a supervisor on an exception. */
export interface Decision {
  approved: boolean;
  reason: number | null;
  paidHours: number;
  by: Person;
  at: Date;
}

export interface ShiftException {
  id: number;
  name: string;
  severity: number;
  /** The planned time that was not worked. */
  hours: number;
  decision?: Decision;
}

/** Returns the hours that were lost, or false where the exception does not apply. */
type Test = (store: Store, row: TimesheetRow) => number | false;

/**
 * The position in this list becomes the last digit of the exception's id. Reordering or inserting
 * kinds would attach stored decisions to the wrong exceptions, and an eleventh kind would collide
 * with the next shift's ids. A test ending in "&& 0" reports an exception that costs no hours.
 */
const KINDS: [name: string, severity: number, Test][] = [
  ['Absent', 1, absent],
  [
    'Missing punch in',
    1,
    (_store, { worked }) => !!worked?.punches.length && !startOf(worked) && 0,
  ],
  ['Missing punch out', 1, missingOut],
  ['Late in', 2, lateIn],
  ['Early out', 2, earlyOut],
  ['Missing meal', 2, missingMeal],
  [
    'Unscheduled shift',
    2,
    (_store, { worked }) => !!worked?.punches.length && !worked.planned && 0,
  ],
];

/** The decisions, by the id of the exception. */
export const decisions = () => new Map<number, Decision>();

/** Exceptions are computed from the punches, so correcting a punch removes its exception. */
export function exceptionsOf(store: Store, row: TimesheetRow): ShiftException[] {
  return KINDS.flatMap(([name, severity, test], kind) => {
    const hours = test(store, row);
    // Only false means that there is no exception; 0 is a valid result and must not be dropped.
    if (hours === false) return [];
    // For a shift with id 12, "Late in" at index 3 gets the id 123. The planned shift's id serves
    // where nothing was worked.
    const id = ((row.worked ?? row.planned)?.id ?? 0) * 10 + kind;
    return [{ id, name, severity, hours, decision: store.records(decisions).get(id) }];
  });
}

/** The punched hours, and those that a supervisor has granted for missed time. */
export function hoursPaid(store: Store, row: TimesheetRow): number {
  // A grant counts up to the hours lost: 3 paid hours on a 2-hour exception add 2. Exceptions
  // without lost hours add nothing, even when approved.
  return exceptionsOf(store, row).reduce(
    (total, { decision, hours }) =>
      total + (decision?.approved ? Math.min(decision.paidHours, hours) : 0),
    row.worked ? workedHours(store, row.worked) : 0,
  );
}

export function listedExceptions(
  context: LoggedInContext,
  { person, date }: PersonDay,
  rows: TimesheetRow[],
): TaException[] {
  return rows
    .flatMap((row) => exceptionsOf(context.store, row))
    .map(({ id, name, severity, decision }) => ({
      exceptionId: id,
      exceptionStr: name,
      severityId: severity,
      approved: !!decision?.approved,
      associateId: person.id,
      associateName: person.name,
      dayId: dayNumber(date),
      dateStr: dateText(date, context.session.person),
    }));
}

function absent(store: Store, row: TimesheetRow): number | false {
  const { planned, worked, date } = row;
  return (
    !!planned &&
    date < store.day(0) &&
    !isLeave(row) &&
    !worked?.punches.length &&
    paidHours(store, planned)
  );
}

function missingOut(store: Store, { worked, date }: TimesheetRow): number | false {
  const start = worked && !endOf(worked) && startOf(worked);
  // Both limits are needed: a shift begun late yesterday may still be running, so it is reported
  // only once MAX_SHIFT_MS has passed since its start.
  return !!start && date < store.day(0) && Date.now() - +start.at > MAX_SHIFT_MS && 0;
}

function lateIn(_store: Store, { worked, planned }: TimesheetRow): number | false {
  const start = worked && startOf(worked);
  return (
    !!planned &&
    start?.type === PunchType.IN &&
    beyondGrace(+start.at - +timeOf(planned, planned.start))
  );
}

function earlyOut(_store: Store, { worked }: TimesheetRow): number | false {
  const end = worked && endOf(worked);
  const planned = worked?.planned;
  // A shift whose last punch is a transfer is not compared with the plan, just as lateIn wants a
  // real punch in.
  if (!planned || end?.type !== PunchType.OUT) return false;
  return beyondGrace(+timeOf(planned, planned.leaveFrom ?? planned.end) - +end.at);
}

function missingMeal(store: Store, { worked }: TimesheetRow): number | false {
  if (!worked?.punches.length || worked.punches.some(({ type }) => type === PunchType.START_MEAL))
    return false;
  return workedHours(store, worked) > MEAL_DUE_AFTER_HOURS && 0;
}

function beyondGrace(ms: number): number | false {
  // Seconds are dropped before rounding to hundredths of an hour: 20 minutes 40 seconds count as
  // 20 minutes and give 0.33. Being early makes the value negative and so gives false.
  return ms > GRACE_MS && Math.round((Math.floor(ms / MINUTE_MS) / 60) * 100) / 100;
}
