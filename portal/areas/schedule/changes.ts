import type { Person, Store } from '../../store';
import {
  addShift,
  dayNumber,
  findPart,
  findShift,
  type Hours,
  partsOf,
  type Shift,
  shiftsOn,
} from './shifts';

/* Changes to the schedule. The caller must have checked the violations first. */

const MAX_HOURS_WITHOUT_MEAL = 6;

export function removeShift(store: Store, shift: Shift): void {
  const day = shiftsOn(store, shift.date);
  const index = day.indexOf(shift);
  if (index >= 0) day.splice(index, 1);
}

/** A moved shift keeps its id, also on another day. */
export function moveShift(
  store: Store,
  shift: Shift,
  { date, start, end }: Pick<Hours, 'date' | 'start' | 'end'>,
): void {
  if (dayNumber(date) !== dayNumber(shift.date)) {
    removeShift(store, shift);
    shiftsOn(store, date).push(shift);
  }
  Object.assign(shift, { date, start, end, meal: mealIn(start, end), move: undefined });
}

/** Removes a part of a shift, and with the last part the shift itself. */
export function removePart(store: Store, shift: Shift, part: Shift): void {
  const left = partsOf(shift).find(({ start }) => start !== part.start);
  if (left) Object.assign(shift, { ...left, move: undefined });
  else removeShift(store, shift);
}

/** The shift with this id. A part becomes a shift of its own, so that it can be given to somebody else. */
export function shiftToGive(store: Store, id: unknown): Shift | undefined {
  const found = findPart(store, id);
  if (!found) return findShift(store, id);
  const { shift, part } = found;
  if (!shift.move) return shift;
  removePart(store, shift, part);
  return addShift(store, shift.person, part);
}

export function giveShift(shift: Shift, person: Person): void {
  shift.person = person;
  delete shift.leaveFrom;
}

export function swapShifts(one: Shift, other: Shift): void {
  const { person } = one;
  giveShift(one, other.person);
  giveShift(other, person);
}

/** The hour at which the meal of a shift begins; undefined for a short shift. */
export function mealIn(start: number, end: number): number | undefined {
  return end - start > MAX_HOURS_WITHOUT_MEAL ? start + 4 : undefined;
}
