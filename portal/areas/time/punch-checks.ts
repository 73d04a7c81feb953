import { PunchType } from '@app/domain/time/punch';
import type { Store } from '../../store';
import { timeOf } from '../schedule/shifts';
import {
  endOf,
  MAX_SHIFT_MS,
  pausesOf,
  type Punch,
  startOf,
  workedBy,
  type WorkedShift,
} from './punches';
import { type PersonDay, Refused } from './supervision';

/** The times of a shift, oldest first. */
type Times = Pick<Punch, 'at'>[];

export function mustBeInOrder(shift: WorkedShift): void {
  const times = shift.punches.map(({ at }) => +at);
  const first = Math.min(...times);
  const last = Math.max(...times);
  const isOutside = +(startOf(shift)?.at ?? first) > first || +(endOf(shift)?.at ?? last) < last;
  if (isOutside || last - first > MAX_SHIFT_MS || hasCrossedPauses(shift))
    throw new Refused('The punches of this shift are out of order.');
}

/** Refuses an overlap, since the same hour would be paid twice. */
export function mustNotOverlap(times: Times, others: { punches: Times }[]): void {
  const beginsBeforeEnd = (one: Times, other: Times) =>
    one.length && other.length && one[0].at < other[other.length - 1].at;
  if (
    others.some(({ punches }) => beginsBeforeEnd(punches, times) && beginsBeforeEnd(times, punches))
  )
    throw new Refused('These times overlap another shift.');
}

/** The shifts of a day, the day before and the day after, since a shift can run over midnight. */
export function shiftsAround(store: Store, { person, date }: PersonDay): WorkedShift[] {
  return [-24, 0, 24].flatMap((hour) => workedBy(store, person, timeOf({ date }, hour)));
}

/** A copy of the shift with more punches, to check them before the shift is changed. */
export function withPunches(shift: WorkedShift, added: Omit<Punch, 'id'>[]): WorkedShift {
  const punches = [...shift.punches, ...added.map((punch) => ({ ...punch, id: 0 }))];
  return { ...shift, punches: punches.sort((one, other) => +one.at - +other.at) };
}

/** Whether the ends of breaks and meals do not match their starts. An end may be missing. */
function hasCrossedPauses(shift: WorkedShift): boolean {
  const pauses = pausesOf(shift);
  const ends = shift.punches.filter(
    ({ type }) => type === PunchType.END_BREAK || type === PunchType.END_MEAL,
  );
  return ends.length >= pauses.length && pauses.some(({ end }) => !end);
}
