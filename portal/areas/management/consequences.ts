/*
 * Works out which rules an approval would break, and makes the changes that it brings to shifts
 * and punches. violationsBy and overlappingShifts return what they find, for the detail view as
 * well as for the decision. carryOut does the writing and has to come after those checks, because
 * it does not look at violations itself.
 */
import type { ScheduleViolation } from '@app/domain/master-schedule/violation';
import { PunchType } from '@app/domain/time/punch';
import type { Store } from '../../store';
import { daysOf, isOffDuring } from '../requests/period';
import type { SampleRequest } from '../requests/requests';
import { giveShift, moveShift, removeShift, shiftToGive, swapShifts } from '../schedule/changes';
import {
  addShift,
  findPart,
  findShift,
  type Hours,
  type Shift,
  shiftsOf,
  timeOf,
} from '../schedule/shifts';
import { violationsOf, violationsWithout } from '../schedule/violations';
import { usualCharge } from '../time/charges';
import { addPunch, addWorked, workedBy } from '../time/punches';

/* What an approval changes in the schedule and in the punches, and which rules it would break. */

const PUNCH_TYPES = [PunchType.IN, PunchType.START_MEAL, PunchType.END_MEAL, PunchType.OUT];

/** The violations that an approval would cause, for the requester and for their colleague. */
export function violationsBy(
  store: Store,
  { type, from, to, shift, otherShift }: SampleRequest,
): { from: ScheduleViolation[]; to: ScheduleViolation[] } {
  const [asker, colleague] = [from, to].map((login) => store.person(login ?? ''));
  // The request may name a whole shift or a part of one; the whole shift is tried first.
  const given = findShift(store, shift?.id) ?? findPart(store, shift?.id)?.part;
  const none = { from: [], to: [] };
  if (!given || !asker) return none;
  if (type === 'Relinquish') return { ...none, from: violationsWithout(store, given) };
  if (!colleague) return none;
  // In a swap the requester takes otherShift for given and the colleague the reverse, so the last
  // two arguments change places. In a replacement the requester takes on nothing and gets an empty
  // list.
  return {
    from: type === 'Swap' && otherShift ? violationsOf(store, asker, otherShift, given) : [],
    to: violationsOf(store, colleague, given, otherShift),
  };
}

export function overlappingShifts(store: Store, request: SampleRequest): Shift[] {
  const asker = store.person(request.from);
  if (!asker) return [];
  return daysOf(request)
    .flatMap((date) => shiftsOf(store, asker, date))
    .filter((shift) => isOffDuring(request, shift));
}

/** Carries out an approved request: swaps, reassigns or gives up the shift, or records the punches. */
export function carryOut(store: Store, request: SampleRequest): void {
  const { type, to, shift, otherShift } = request;
  const given = shiftToGive(store, shift?.id);
  const taken = findShift(store, otherShift?.id);
  const colleague = store.person(to ?? '');
  if (type === 'Swap' && given && taken) swapShifts(given, taken);
  if (type === 'Replace' && given && colleague) giveShift(given, colleague);
  if (type === 'Relinquish' && given && otherShift) giveUp(store, given, otherShift);
  if (type === 'MissingPunch') recordPunches(store, request);
}

/** Takes the given hours out of the shift; the rest before and after them stays. */
function giveUp(store: Store, shift: Shift, part: Hours): void {
  // Giving up 12 to 14 of a shift from 9 to 17 leaves 9 to 12 and 14 to 17. Giving up 9 to 12
  // leaves just 12 to 17, as the empty piece 9 to 9 is filtered out. Giving up 9 to 17 leaves
  // nothing, and the shift is removed.
  const { date, person, start, end } = shift;
  const [rest, second] = [
    { date, start, end: part.start },
    { date, start: part.end, end },
  ].filter((one) => one.start < one.end);
  if (!rest) return removeShift(store, shift);
  moveShift(store, shift, rest);
  if (second) addShift(store, person, { ...shift, ...second, meal: undefined });
}

function recordPunches(store: Store, { from, punches = [] }: SampleRequest): void {
  const person = store.person(from);
  if (!person) return;
  for (const { type, at } of punches) {
    const date = timeOf({ date: at }, 0);
    const planned = shiftsOf(store, person, date).at(0);
    // Looked up again for each punch, so a record added for one punch can serve the next one of
    // that day. Without a planned shift the charge comes from the person.
    const worked =
      workedBy(store, person, date).at(0) ??
      addWorked(store, { person, date, planned, charge: usualCharge(planned ?? person) });
    // Punch types in a request count from 1: type 1 becomes IN and type 4 becomes OUT.
    addPunch(store, worked, { type: PUNCH_TYPES[type - 1], at });
  }
}
