/*
 * Finds who can take over a shift and which of their shifts can be had in exchange, and shapes
 * such a shift for the list on the form.
 */
import type { SwapShift } from '@app/domain/master-schedule/shift-swap';
import { weekdayTimeText } from '../../dates';
import type { Person, Store } from '../../store';
import { clock, labelsOf, type Shift, shiftsOf } from '../schedule/shifts';

const DAYS_AHEAD = 14;

/** The other people who work in the same store. */
export function colleaguesOf({ id, store: place }: Person, store: Store): Person[] {
  // People without a department are left out. filter makes a new array, so sorting leaves the
  // company's own list in its order.
  return store.company.people
    .filter((one) => one.store === place && one.department && one.id !== id)
    .sort((one, other) => one.name.localeCompare(other.name));
}

/** The shifts of the next two weeks that can go to somebody else. */
export function swapShiftsOf(person: Person, store: Store): Shift[] {
  // The indexes 0 to 13 become day(1) to day(14), so the current day is not offered.
  return Array.from({ length: DAYS_AHEAD }, (_, day) => store.day(day + 1))
    .flatMap((date) => shiftsOf(store, person, date))
    .filter(({ leaveFrom, isLocked }) => leaveFrom === undefined && !isLocked);
}

export function swapShift(shift: Shift, reader: Person, store: Store): SwapShift {
  return {
    masterScheduleGroupId: shift.id,
    weekDay: weekdayTimeText(shift.date, reader).split(' ').slice(0, 2).join(' '),
    startTime: clock(shift.start),
    endTime: clock(shift.end),
    scheduleEjcList: [{ deptName: labelsOf(store, shift).orgTypeName, ejcName: 'Associate' }],
  };
}
