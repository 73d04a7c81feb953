/*
 * Opens the form for an additional shift and stores the shift once the form is valid. Saving runs
 * in a fixed order: find the associate, turn the form into hours, check these for violations, and
 * add the shift only if none stands in the way. `hoursOf` and `spanIn` return either a result or
 * the text of an error, which callers tell apart by `typeof`.
 */
import type { EmptyShiftData } from '@app/domain/master-schedule/empty-shift';
import type { MasterScheduleOperations } from '@app/domain/master-schedule/operations';
import type { SentTimes } from '@app/domain/schedule/quarter-hours';
import { type LoggedInContext, type Operations, refuse } from '../../operations';
import type { Person, Store } from '../../store';
import { employeeOf, isSupervisor, NO_EMPLOYEE } from '../requests/employee';
import { mealIn } from '../schedule/changes';
import { hourOf, offsetTool } from '../schedule/offsets';
import { addShift, type Hours, namedWeek } from '../schedule/shifts';
import { notAllowed, violationsOf, withTicks } from '../schedule/violations';

const MAX_SHIFT_HOURS = 16;

/** A supervisor gives an associate one more shift. */
export const emptyShifts: Partial<Operations<MasterScheduleOperations>> = {
  // `paramLong1` holds the associate's id and `paramString2` the name of the week.
  addEmptySchedule: ({ paramLong1, paramString2 }, context) => {
    const { store } = context;
    const person = supervised(paramLong1, context);
    if (!person) return refuse(NO_EMPLOYEE);
    // Only serves as a base for the suggested times of 9 and 13. The day is then set to 0, which
    // `spanIn` refuses, so the supervisor has to pick one.
    const today = { date: store.day(0) };
    return {
      message: '',
      deptOfHr: store.company.departments.find(({ id }) => id === person.department) ?? null,
      fullName: person.name,
      selectWeekStartDateStr: paramString2 ?? '',
      startOffsetTool: { ...offsetTool(today, 9), offsetDay: 0 },
      endOffsetTool: { ...offsetTool(today, 13), offsetDay: 0 },
      hasViolation: false,
      mViolationList: [],
    };
  },
  saveEmptySchedule: (form, context) => {
    const person = supervised(form.credential?.paramLong1, context);
    // From here on errors go into a copy of the form, so what was entered is kept.
    if (!person) return { ...form, message: NO_EMPLOYEE };
    const hours = hoursOf(form, person, context);
    if (typeof hours === 'string') return { ...form, message: hours };
    const { store } = context;
    // Violations are computed anew on each save, and the list that was sent only contributes its
    // ticks.
    const mViolationList = withTicks(violationsOf(store, person, hours), form.mViolationList);
    const hasViolation = notAllowed(mViolationList).length > 0;
    // While `notAllowed` still returns an entry, nothing is stored and the list goes back to the
    // supervisor. The message is empty in both cases, so `hasViolation` alone tells whether the
    // shift was added.
    if (!hasViolation) addShift(store, person, hours);
    return { ...form, message: '', hasViolation, mViolationList };
  },
};

function supervised(id: unknown, context: LoggedInContext): Person | undefined {
  // Gives undefined both for an unknown associate and for a caller who is no supervisor, so both
  // get the same message.
  return isSupervisor(context) ? employeeOf({ selectedFocusIndivId: id }, context) : undefined;
}

/** The hours that the form names in its week, or what is wrong with them. */
function hoursOf(form: EmptyShiftData, person: Person, context: LoggedInContext): Hours | string {
  const week = namedWeek(form.selectWeekStartDateStr ?? '', context);
  const span = spanIn(week, form, context.store);
  if (typeof span === 'string') return span;
  // The shift goes to the associate's own store and department, which are not read from the form.
  const place = { store: person.store ?? 0, department: person.department };
  return { ...span, meal: mealIn(span.start, span.end), ...place };
}

/** The day and the hours between two points in the week, or what is wrong with them. */
export function spanIn(
  week: readonly Date[],
  { startOffsetTool, endOffsetTool }: SentTimes,
  store: Store,
): Pick<Hours, 'date' | 'start' | 'end'> | string {
  // A day of 0 means that none was picked, as in the form that `addEmptySchedule` sends.
  if (!startOffsetTool?.offsetDay || !endOffsetTool?.offsetDay) return 'Please select a day.';
  // `getDay` starts with 0 for Sunday while the form counts from 1, so Monday is 2. A day that is
  // not in the week gives the same error as none.
  const date = week.find((day) => day.getDay() + 1 === Number(startOffsetTool.offsetDay));
  if (!date) return 'Please select a day.';
  // Compares the day alone, not the start time.
  if (date < store.day(0)) return 'This day has passed.';
  // Both times are measured from the date of the start, which makes them comparable even if the
  // end names another day.
  const [start, end] = [startOffsetTool, endOffsetTool].map((time) => hourOf({ date }, time));
  if (end <= start) return 'The start time must be before the end time.';
  // The order was checked above, so the length is positive here.
  return lengthFault(start, end) ?? { date, start, end };
}

/**
 * Exactly 16 hours are allowed: from 6 to 22 passes, from 6 to 22.25 does not.
 */
export function lengthFault(start: number, end: number): string | undefined {
  return end - start > MAX_SHIFT_HOURS
    ? `A shift has ${MAX_SHIFT_HOURS} hours at most.`
    : undefined;
}
