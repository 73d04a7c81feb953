import { type ClockAttest, PunchType } from '@app/domain/time/punch';
import { HOUR_MS, MINUTE_MS } from '../../dates';
import type { Person, Store } from '../../store';
import { dayNumber, MEAL, paidHours, type Shift, shiftsOn, timeOf } from '../schedule/shifts';
import { type Charge, usualCharge, VACATION } from './charges';

const { IN, OUT, START_BREAK, END_BREAK, START_MEAL, END_MEAL, TRANS, END_TRANS } = PunchType;

/** A shift that began longer ago just lacks its last punch. */
export const MAX_SHIFT_MS = 16 * HOUR_MS;

export interface Punch {
  id: number;
  type: PunchType;
  /** The store's local time. */
  at: Date;
  /** The user's answers to the questions of the clock. */
  attests?: ClockAttest[];
  overrideAdminId?: number;
}

/**
 * Time worked under one charge, from IN to OUT. A transition ends one with END_TRANS and begins the next with TRANS;
 * both then have the same `planned`.
 */
export interface WorkedShift {
  id: number;
  person: Person;
  /** The day on which it began. */
  date: Date;
  planned?: Shift;
  charge: Charge;
  /** Oldest first. Paid leave has none. */
  punches: Punch[];
}

type Plan = [PunchType, hour: number][];

/** The faulty punches, by login and days from today. */
const MISHAPS: Partial<Record<string, (plan: Plan) => Plan>> = {
  'ana.ruiz -1': (plan) => plan.filter(([type]) => type !== START_MEAL && type !== END_MEAL),
  'maya.ortiz -2': (plan) => plan.map(([type, hour]) => [type, type === IN ? hour + 0.25 : hour]),
  'luis.herrera -2': (plan) => plan.filter(([type]) => type !== OUT),
  'tom.wagner -3': (plan) => plan.map(([type, hour]) => [type, type === OUT ? hour - 0.75 : hour]),
  'sam.okafor -7': (plan) => plan.map(([type, hour]) => [type, type === IN ? hour + 0.5 : hour]),
};

const timeRecords = () => ({ days: new Map<number, WorkedShift[]>(), lastId: 70_000 });

/** The punched shifts of a day. Past days start out nearly as planned; the list can be changed. */
export function workedOn(store: Store, date: Date): WorkedShift[] {
  const { days } = store.records(timeRecords);
  const day = dayNumber(date);
  const isPast = day < dayNumber(store.day(0));
  const shifts =
    days.get(day) ??
    (isPast ? shiftsOn(store, date).map((shift) => workedAsPlanned(store, shift)) : []);
  days.set(day, shifts);
  return shifts;
}

export function workedBy(store: Store, person: Person, date: Date): WorkedShift[] {
  return workedOn(store, date).filter((shift) => shift.person.id === person.id);
}

/** Searches only the days that were requested before: callers cannot know the ids of others. */
export function findWorked(store: Store, id: unknown): WorkedShift | undefined {
  const shifts = [...store.records(timeRecords).days.values()].flat();
  return shifts.find((shift) => shift.id === Number(id));
}

/** Adds a shift that has no punches yet. */
export function addWorked(store: Store, shift: Omit<WorkedShift, 'id' | 'punches'>): WorkedShift {
  const added = { ...shift, id: nextId(store), punches: [] };
  workedOn(store, shift.date).push(added);
  return added;
}

export function addPunch(store: Store, shift: WorkedShift, punch: Omit<Punch, 'id'>): Punch {
  const added = { ...punch, id: nextId(store) };
  shift.punches.push(added);
  shift.punches.sort((one, other) => +one.at - +other.at);
  return added;
}

export function startOf({ punches }: WorkedShift): Punch | undefined {
  return punches.find(({ type }) => type === IN || type === TRANS);
}

export function endOf({ punches }: WorkedShift): Punch | undefined {
  return punches.find(({ type }) => type === OUT || type === END_TRANS);
}

/** Breaks and meals, each with its end where that was punched. */
export function pausesOf({ punches }: WorkedShift): { start: Punch; end?: Punch }[] {
  return punches.flatMap((start, index) => {
    if (start.type !== START_BREAK && start.type !== START_MEAL) return [];
    const next = punches.at(index + 1);
    const isEnd = next?.type === (start.type === START_BREAK ? END_BREAK : END_MEAL);
    return [{ start, end: isEnd ? next : undefined }];
  });
}

/** Paid hours, to two decimals: breaks count, meals do not. None until a shift has both its ends. */
export function workedHours(store: Store, shift: WorkedShift): number {
  const { planned, punches } = shift;
  if (!punches.length && planned && planned.leaveFrom === planned.start)
    return paidHours(store, planned);
  const length = (from?: Punch, to?: Punch) =>
    from && to ? wholeMinutes(to.at) - wholeMinutes(from.at) : 0;
  const unpaid = pausesOf(shift)
    .filter(({ start }) => start.type === START_MEAL)
    .reduce((total, { start, end }) => total + length(start, end), 0);
  const paid = Math.max(0, length(startOf(shift), endOf(shift)) - unpaid);
  return Math.round((paid / HOUR_MS) * 100) / 100;
}

/** The hour of the day, as the schedule counts it and `clock` writes it. */
export function hourOf({ at }: Pick<Punch, 'at'>): number {
  return at.getHours() + at.getMinutes() / 60;
}

function wholeMinutes(time: Date): number {
  return Math.floor(+time / MINUTE_MS) * MINUTE_MS;
}

function workedAsPlanned(store: Store, planned: Shift): WorkedShift {
  const { person, date, start, end, meal, leaveFrom } = planned;
  const shift = { id: nextId(store), person, date, planned, charge: usualCharge(planned) };
  if (leaveFrom === start)
    return { ...shift, charge: { ...shift.charge, payType: VACATION }, punches: [] };
  const plan: Plan = [
    [IN, start],
    [START_BREAK, start + 2],
    [END_BREAK, start + 2.25],
  ];
  if (meal !== undefined) plan.push([START_MEAL, meal], [END_MEAL, meal + MEAL]);
  plan.push([OUT, leaveFrom ?? end]);
  const mishap = MISHAPS[`${person.login} ${dayNumber(date) - dayNumber(store.day(0))}`];
  const punches = (mishap?.(plan) ?? plan).map(([type, hour]) => ({
    id: nextId(store),
    type,
    at: timeOf(planned, hour),
  }));
  return { ...shift, punches };
}

function nextId(store: Store): number {
  return ++store.records(timeRecords).lastId;
}
