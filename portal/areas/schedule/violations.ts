import type { ScheduleViolation } from '@app/domain/master-schedule/violation';
import { HOUR_MS } from '../../dates';
import type { Person, Store } from '../../store';
import { ABSENCES } from '../requests/catalogue';
import { isOffDuring } from '../requests/period';
import { liveRequestsOf } from '../requests/requests';
import {
  type Hours,
  mondayOf,
  paidHours,
  type Shift,
  shiftsOf,
  shiftsOn,
  timeOf,
  weekFrom,
} from './shifts';

const REST_HOURS = 10;
const FULL_WEEK = 40;
/** No supervisor can allow a violation of this type. */
const FORBIDDEN = 4;
const ALLOWABLE = 3;

/** The scheduling rules that a person would break by working these hours in addition, or instead of another shift. */
export function violationsOf(
  store: Store,
  person: Person,
  hours: Hours,
  instead?: Pick<Shift, 'id'>,
): ScheduleViolation[] {
  const others = (date: Date) =>
    shiftsOf(store, person, date).filter(({ id }) => id !== instead?.id);
  const near = [-1, 0, 1].flatMap((day) => others(timeOf(hours, 24 * day)));
  const week = weekFrom(mondayOf(hours.date)).flatMap(others);
  const total = [...week, hours].reduce((sum, shift) => sum + paidHours(store, shift), 0);
  const breaks = near.map((shift) => hoursBetween(shift, hours));
  return broken([
    [breaks.some((between) => between < 0), 'Overlaps another shift', FORBIDDEN],
    [hasTimeOff(store, person, hours), 'Approved time off'],
    [
      breaks.some((between) => between >= 0 && between < REST_HOURS),
      `Less than ${REST_HOURS} hours between two shifts`,
    ],
    [total > FULL_WEEK, `More than ${FULL_WEEK} hours in the week`],
  ]);
}

/** The rules that are broken if nobody works this shift. */
export function violationsWithout(store: Store, shift: Shift): ScheduleViolation[] {
  const isCovered = shiftsOn(store, shift.date).some(
    (one) =>
      one.id !== shift.id && one.store === shift.store && one.department === shift.department,
  );
  return broken([[!isCovered, 'Nobody else in the department that day']]);
}

/** Adds the supervisor's ticks to the violations that can be allowed. */
export function withTicks(
  violations: readonly ScheduleViolation[],
  ticked: readonly ScheduleViolation[] | null | undefined,
): ScheduleViolation[] {
  const isTicked = ({ constraintName }: ScheduleViolation) =>
    !!ticked?.some((one) => one.allowed && one.constraintName === constraintName);
  return violations.map((one) => ({ ...one, allowed: !!one.needAction && isTicked(one) }));
}

/** The violations that the supervisor has not allowed. */
export function notAllowed(violations: readonly ScheduleViolation[]): ScheduleViolation[] {
  return violations.filter(({ allowed }) => !allowed);
}

function broken(
  rules: [isBroken: boolean, constraintName: string, violationType?: number][],
): ScheduleViolation[] {
  return rules.flatMap(([isBroken, constraintName, violationType = ALLOWABLE]) =>
    isBroken
      ? {
          constraintName,
          violationType,
          needAction: violationType !== FORBIDDEN,
          allowed: false,
        }
      : [],
  );
}

/** The hours between two shifts, negative where they overlap. */
function hoursBetween(one: Hours, other: Hours): number {
  const gap = (first: Hours, second: Hours) =>
    (+timeOf(second, second.start) - +timeOf(first, first.end)) / HOUR_MS;
  return Math.max(gap(one, other), gap(other, one));
}

function hasTimeOff(store: Store, person: Person, hours: Hours): boolean {
  return liveRequestsOf(store, person).some(
    (request) =>
      request.status === 'A' && ABSENCES.includes(request.type) && isOffDuring(request, hours),
  );
}
