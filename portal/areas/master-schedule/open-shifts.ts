import type { VirtualShift } from '@app/domain/master-schedule/virtual-schedule';
import { weekTimeOf } from '@app/domain/schedule/week-time';
import type { Choice } from '@app/domain/session/choice';
import { readDateText } from '../../dates';
import type { LoggedInContext } from '../../operations';
import type { Store } from '../../store';
import { supervisedStores } from '../requests/employee';
import { mealIn } from '../schedule/changes';
import { GONE } from '../schedule/posted-shifts';
import { dayNumber, type Hours, weekFrom } from '../schedule/shifts';

/** A shift that nobody has. Only supervisors see it, until it is posted for bids or given to somebody. */
export interface UnpostedShift extends Hours {
  id: number;
  task?: number;
  jobCode?: number;
}

export const CHANGED = 'This shift has been changed meanwhile. Please open it again.';
export const NOT_YOUR_STORE = 'Please select one of your stores.';
export const JOB_CODES = [
  { value: 1, label: 'Clerk' },
  { value: 2, label: 'Senior clerk' },
];
/** Only trained people may work here, so these shifts are assigned, not posted. */
const CUTTING_ROOM = 41;

export function unpostedShifts(store: Store): UnpostedShift[] {
  const shifts = [
    { day: 1, department: 2, task: 21, start: 7, meal: 11, end: 15.5 },
    { day: 2, department: 5, task: 52, start: 17, end: 21 },
    { day: 4, department: 4, task: CUTTING_ROOM, start: 6, end: 10 },
    { day: 8, department: 2, task: 22, start: 12, meal: 16, end: 20.5 },
  ];
  return shifts.map(({ day, ...shift }, index) => ({
    ...shift,
    id: 4001 + index,
    jobCode: 1,
    store: 118,
    date: store.day(day),
  }));
}

const unpostedIds = () => ({ last: 4100 });

export function addUnposted(store: Store, shift: Omit<UnpostedShift, 'id'>): UnpostedShift {
  const { date, start, end, meal, store: place, department, task, jobCode } = shift;
  const id = ++store.records(unpostedIds).last;
  const added = { id, date, start, end, meal, store: place, department, task, jobCode };
  store.records(unpostedShifts).push(added);
  return added;
}

export function removeUnposted(store: Store, shift: UnpostedShift): void {
  const all = store.records(unpostedShifts);
  all.splice(all.indexOf(shift), 1);
}

/** The unposted shifts of the stores that the caller supervises. */
export function unpostedInFocus(context: LoggedInContext): UnpostedShift[] {
  const stores = supervisedStores(context);
  return context.store.records(unpostedShifts).filter((shift) => stores.includes(shift.store));
}

export function findUnposted(id: unknown, context: LoggedInContext): UnpostedShift | undefined {
  return unpostedInFocus(context).find((shift) => shift.id === Number(id));
}

/** The open shift, or why the caller can no longer use it as they have seen it. */
export function unchangedUnposted(
  id: unknown,
  seenAs: unknown,
  context: LoggedInContext,
): UnpostedShift | string {
  const shift = findUnposted(id, context);
  if (!shift) return GONE;
  return seenAs === stateOf(shift) ? shift : CHANGED;
}

/** Identifies the state of a shift. Every record about it carries this as `seenAs`, and returns it with a change. */
export function stateOf({ date, start, end, department, task, jobCode }: UnpostedShift): string {
  return [dayNumber(date), start, end, department, task, jobCode].join();
}

/** The labor tasks of a department. */
export function tasksOf(store: Store, department: unknown): Choice[] {
  const found = store.company.departments.find(({ id }) => id === Number(department));
  return (found?.sub ?? []).map((label, index) => ({
    value: Number(department) * 10 + index + 1,
    label,
  }));
}

export function taskName(store: Store, { department, task }: Omit<UnpostedShift, 'id'>): string {
  return tasksOf(store, department).find(({ value }) => value === task)?.label ?? 'Associate';
}

export function canPost(task: unknown): boolean {
  return Number(task) !== CUTTING_ROOM;
}

/** The shifts that a form describes, one for each chosen day, or why there are none. */
export function shiftsFrom(
  form: VirtualShift,
  place: number,
  context: LoggedInContext,
): Omit<UnpostedShift, 'id'>[] | string {
  const { store, session } = context;
  if (!supervisedStores(context).includes(place)) return NOT_YOUR_STORE;
  const week = weekFrom(readDateText(form.selectWeekStartDateStr ?? '', session.person));
  const days = (form.selectedDayIndexArray ?? []).map(Number);
  const dates = week.filter((date) => days.includes(weekdayOf(date)));
  if (!dates.length) return 'Please select at least one day.';
  if (dates.some((date) => date < store.day(0))) return 'A day that has passed cannot be chosen.';

  const [start, until] = [form.startOffsetTool, form.endOffsetTool].map(
    (time) => weekTimeOf(time).quarters / 4,
  );
  if (start === until) return 'The shift ends when it starts.';
  const end = until > start ? until : until + 24;
  const department = Number(form.virtualSubDeptId);
  const task = Number(form.virtualEjcId);
  if (!tasksOf(store, department).some(({ value }) => value === task))
    return 'Please select a labor task of the department.';
  const jobCode = Number(form.virtualJobCodeId) || undefined;
  return dates.map((date) => ({
    date,
    start,
    end,
    meal: mealIn(start, end),
    store: place,
    department,
    task,
    jobCode,
  }));
}

/** 1 Sunday to 7 Saturday. */
export function weekdayOf(date: Date): number {
  return date.getDay() + 1;
}
