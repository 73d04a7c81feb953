import { DAY_MS, fromZonedTime, HOUR_MS, readDateText } from '../../dates';
import type { LoggedInContext } from '../../operations';
import type { Person, Store } from '../../store';

export const HOURLY_RATE = 18.5;
export const MEAL = 0.5;
const DAYS_A_WEEK = 7;
const SATURDAY = 6;
const IDS_A_DAY = 10_000;
/** The weeks of this associate have every kind of shift. */
const VARIED = 'maya.ortiz';
/** Tomorrow, this associate changes to another department after the meal. */
const MOVING = 'luis.herrera';
const GROCERY = { at: 16.5, department: 1 };

/** Hours count from the midnight of `date`, so a night shift ends after 24. */
export interface Hours {
  date: Date;
  start: number;
  end: number;
  /** When the unpaid half hour begins. */
  meal?: number;
  store: number;
  department: number | null;
}

export interface Shift extends Hours {
  id: number;
  person: Person;
  /** From this hour on the shift is paid leave. */
  leaveFrom?: number;
  /** From this hour on the work is in another department. */
  move?: { at: number; department: number };
  /** A locked shift cannot be changed. */
  isLocked?: boolean;
}

type Times = Pick<Shift, 'start' | 'end' | 'meal' | 'leaveFrom' | 'move'>;

/** The usual shifts, which everybody works in turn. */
const USUAL: Times[] = [
  { start: 7, meal: 11, end: 15.5 },
  { start: 12, meal: 16, end: 20.5 },
  { start: 9, meal: 13, end: 17.5 },
];
const NIGHT: Times = { start: 22, meal: 27, end: 30.5 };
/** The special shifts, by days from today. */
const UNUSUAL: Partial<Record<number, Times[]>> = {
  [-9]: [{ start: 9, end: 17, leaveFrom: 9 }],
  2: [
    { start: 6, end: 10 },
    { start: 16, end: 20 },
  ],
  9: [{ start: 8, end: 16, leaveFrom: 13 }],
};

/** An associate can ask to give away any shift to come, except on paid leave or when it is locked. */
export function canBeGivenAway(
  { date, end, leaveFrom = end, isLocked }: Shift,
  store: Store,
): boolean {
  return leaveFrom === end && date > store.day(0) && !isLocked;
}

const addedShifts = () => ({ count: 0 });

export const plannedDays = () => new Map<number, Shift[]>();

/**
 * The schedule of a day in all stores. A day is planned at its first request, and its list can be changed from then on.
 */
export function shiftsOn(store: Store, date: Date): Shift[] {
  const planned = store.records(plannedDays);
  const day = dayNumber(date);
  const shifts = planned.get(day) ?? plan(store, date);
  planned.set(day, shifts);
  return shifts;
}

export function shiftsOf(store: Store, person: Person, date: Date): Shift[] {
  return shiftsOn(store, date).filter((shift) => shift.person.id === person.id);
}

/** Searches only the planned days: callers cannot know the ids of others. */
export function findShift(store: Store, id: unknown): Shift | undefined {
  return [...store.records(plannedDays).values()].flat().find((shift) => shift.id === Number(id));
}

export function addShift(store: Store, person: Person, hours: Hours): Shift {
  const { date, start, end, meal, store: place, department } = hours;
  // A shift keeps its id on another day, so the ids of a day can have gaps.
  const id = dayNumber(date) * IDS_A_DAY + IDS_A_DAY / 2 + store.records(addedShifts).count++;
  const added = { id, person, date, start, end, meal, store: place, department };
  shiftsOn(store, date).push(added);
  return added;
}

function plan(store: Store, date: Date): Shift[] {
  const fromToday = dayNumber(date) - dayNumber(store.day(0));
  return store.company.people
    .flatMap((person) => {
      const { store: home, department } = person;
      if (!home) return [];
      return timesOf(person, date, fromToday).map((times) => ({
        ...times,
        person,
        date,
        store: home,
        department,
      }));
    })
    .map((shift, index) => ({ ...shift, id: dayNumber(date) * IDS_A_DAY + index }));
}

/** Everybody works today, and has two days off in each seven. */
function timesOf(person: Person, date: Date, fromToday: number): Times[] {
  const turn = ((fromToday % DAYS_A_WEEK) + DAYS_A_WEEK) % DAYS_A_WEEK;
  if (person.login === VARIED) {
    const unusual = UNUSUAL[fromToday];
    if (unusual) return unusual;
    // Clocks change in the night to a Sunday, and the day after a night shift is free.
    if (fromToday > 2 && date.getDay() === SATURDAY) return [NIGHT];
    if (fromToday > 3 && date.getDay() === 0) return [];
  }
  const firstOff = person.login === VARIED ? 3 : 1 + (person.id % 5);
  if (turn === firstOff || turn === firstOff + 1) return [];
  const usual = USUAL[(person.id + turn + 2) % USUAL.length];
  return [person.login === MOVING && fromToday === 1 ? { ...usual, move: GROCERY } : usual];
}

/** The working part of a shift, before its paid leave; empty if all of it is leave. */
export function workIn(shift: Shift): Shift[] {
  const { start, end, leaveFrom = end } = shift;
  return start < leaveFrom ? [{ ...shift, end: leaveFrom }] : [];
}

/** The parts of a shift, one for each department. Most shifts have one. */
export function partsOf({ move, ...shift }: Shift): Shift[] {
  if (!move) return [shift];
  return [
    { ...shift, end: move.at },
    { ...shift, start: move.at, department: move.department },
  ];
}

const PARTS_A_SHIFT = 10;

export function partId({ id }: Shift, index: number): number {
  return id * PARTS_A_SHIFT + index;
}

/** A part by its id, with the shift that it belongs to. */
export function findPart(store: Store, id: unknown): { shift: Shift; part: Shift } | undefined {
  const shift = findShift(store, Math.floor(Number(id) / PARTS_A_SHIFT));
  const part = shift && partsOf(shift).at(Number(id) % PARTS_A_SHIFT);
  return part && { shift, part: { ...part, id: Number(id) } };
}

/** The local time in the store at this hour of the shift. */
export function timeOf({ date }: Pick<Hours, 'date'>, hour: number): Date {
  return new Date(date.getFullYear(), date.getMonth(), date.getDate(), 0, Math.round(hour * 60));
}

/** The hours that really pass, less the meal: a clock change in the night adds or removes one. */
export function paidHours(store: Store, hours: Hours, from = hours.start, to = hours.end): number {
  const { timeZone } = store.org(hours.store);
  const moment = (hour: number) => fromZonedTime(timeZone, timeOf(hours, hour)).getTime();
  // Only a shift over midnight can meet a clock change, and computing with time zones is slow.
  const length = to > 24 ? (moment(to) - moment(from)) / HOUR_MS : to - from;
  return length - (hours.meal !== undefined && from <= hours.meal && hours.meal < to ? MEAL : 0);
}

/** 15.5 is "3:30 PM". */
export function clock(hours: number): string {
  const total = Math.round(hours * 60) % (24 * 60);
  const hour = Math.floor(total / 60);
  const minutes = String(total % 60).padStart(2, '0');
  return `${hour % 12 || 12}:${minutes} ${hour < 12 ? 'AM' : 'PM'}`;
}

export function labelsOf(store: Store, hours: Pick<Hours, 'store' | 'department'>) {
  const storeNameOnly = store.org(hours.store).name;
  const orgTypeName =
    store.company.departments.find(({ id }) => id === hours.department)?.name ?? 'Management';
  return {
    orgName: `${storeNameOnly} ${orgTypeName}`,
    storeName: `(${hours.store}) ${storeNameOnly}`,
    storeNameOnly,
    orgTypeName,
  };
}

/** The Monday of a date's week. */
export function mondayOf(date: Date): Date {
  return timeOf({ date }, -24 * ((date.getDay() + 6) % DAYS_A_WEEK));
}

export function weekFrom(first: Date, weeksLater = 0): Date[] {
  return Array.from({ length: DAYS_A_WEEK }, (_, day) =>
    timeOf({ date: first }, 24 * (DAYS_A_WEEK * weeksLater + day)),
  );
}

/**
 * The seven days of the week that a text of the app names, by its first day or, with the week option "6", by its last.
 */
export function namedWeek(text: string, { session, configuration }: LoggedInContext): Date[] {
  const date = readDateText(text, session.person);
  return weekFrom(timeOf({ date }, configuration['DISPLAY_WEEK_OPTION'] === '6' ? -6 * 24 : 0));
}

export function dayNumber(date: Date): number {
  return Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / DAY_MS;
}
