/*
 * Lets a supervisor edit the punches of an employee's day or add new ones through a form. Both
 * ways first resolve the employee and the day, require an open pay period and check the new
 * punches; only then do they change stored shifts and write the audit trail. A failed check throws
 * `Refused`, so checks must stay ahead of the first change. Typed times go through `timeOn`, which
 * reads them against the start of the shift so that it can run past midnight.
 */
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Credential } from '@app/domain/session/credential';
import { type AddPunchData, isCharged, isSinglePunch, PunchPair } from '@app/domain/time/add-punch';
import {
  type DailyTimesheet,
  isChanged,
  type TimesheetPunch,
} from '@app/domain/time/daily-timesheet';
import { PunchType } from '@app/domain/time/punch';
import { DONE, type LoggedInContext } from '../../operations';
import type { Store } from '../../store';
import { clock, timeOf, weekFrom } from '../schedule/shifts';
import { audit } from './audit-trail';
import {
  type Charge,
  chargeFault,
  chargeStores,
  departmentsOf,
  jobCodesOf,
  usualCharge,
} from './charges';
import { entryOf, PUNCH_NAMES } from './daily-timesheet';
import {
  addPunch,
  addWorked,
  endOf,
  hourOf,
  MAX_SHIFT_MS,
  type Punch,
  startOf,
  workedBy,
  type WorkedShift,
} from './punches';
import { mustBeInOrder, mustNotOverlap, shiftsAround, withPunches } from './punch-checks';
import { dayOf, mustBeOpen, type PersonDay, Refused, weekDayList } from './supervision';
import { rowsOf } from './timesheet-rows';

const { IN, OUT, START_BREAK, END_BREAK, START_MEAL, END_MEAL, TRANS } = PunchType;

const CHANGED = 'These punches have been changed meanwhile. Please open them again.';
/**
 * Serves as the form's menu and as the lookup in `placePair`. `types` holds the start and then the
 * end; a single punch has none because `placeSingle` chooses its type.
 */
const PAIRS = [
  { value: PunchPair.Shift, label: 'Shift', types: [IN, OUT] },
  { value: 3, label: 'Break', types: [START_BREAK, END_BREAK] },
  { value: 4, label: 'Meal', types: [START_MEAL, END_MEAL] },
  { value: PunchPair.Single, label: 'Single punch', types: [] },
];

/** All shifts are checked before any is changed. */
export function changePunches(data: DailyTimesheet, context: LoggedInContext): PortalReply {
  const { store } = context;
  const { person, date } = dayOf(context, data.associateId, data.dayId);
  mustBeOpen(store, date);
  // A shift that has no changed lines, or is not found on this person's day, is skipped. `edited`
  // works on copies, so a refusal here leaves the stored shifts as they were.
  const changes = (data.shiftList ?? []).flatMap(({ shiftId, punchList, auditReasonSelected }) => {
    const shift = workedBy(store, person, date).find(({ id }) => id === shiftId);
    const lines = (punchList ?? []).filter(isChanged);
    if (!shift || !lines.length) return [];
    if (!auditReasonSelected) throw new Refused('An audit reason is required.');
    return [{ shift, punches: edited(shift, lines), reasonId: auditReasonSelected }];
  });
  // The surrounding shifts as they will be after the edit, so two shifts moved together are
  // compared by their new times. Matching by identity works because `workedBy` returns the stored
  // objects.
  const afterwards = shiftsAround(store, { person, date }).map(
    (shift) => changes.find((change) => change.shift === shift) ?? shift,
  );
  for (const change of changes)
    mustNotOverlap(
      change.punches,
      afterwards.filter((other) => other !== change),
    );
  for (const { shift, punches, reasonId } of changes) {
    // The next line assigns a new array, so `before` keeps the old punches for the audit even
    // though `addPunch` changes the array in place.
    const before = shift.punches;
    shift.punches = punches.filter(({ id }) => id > 0);
    for (const punch of punches.filter(({ id }) => id < 0)) addPunch(store, shift, punch);
    auditPunches(context, shift, before, reasonId);
  }
  return DONE;
}

/**
 * The credential carries the employee's id in `paramLong1` and the day's id in `paramLong2`.
 */
export function enterAddPunch(
  { paramLong1, paramLong2 }: Credential,
  context: LoggedInContext,
): AddPunchData {
  const { store } = context;
  const { person, date } = dayOf(context, paramLong1, paramLong2);
  const charge = usualCharge(person);
  return {
    message: '',
    associateId: person.id,
    punchPairItems: PAIRS.map(({ value, label }) => ({ value, label })),
    storeItems: chargeStores(store),
    selectedStoreId: charge.store,
    deptItems: departmentsOf(store, charge.store),
    selectedDeptId: charge.department,
    jobCodeItems: jobCodesOf(store, charge.department),
    selectedJobCode: charge.jobCode,
    workStoreItems: chargeStores(store),
    selectedPayType: charge.payType,
    weekDayList: weekDayList(weekFrom(date), context),
  };
}

export function addPunches(data: AddPunchData, context: LoggedInContext): PortalReply {
  const { store } = context;
  const day = dayOf(context, data.associateId, data.selectedDayId);
  mustBeOpen(store, day.date);
  if (day.date > store.day(0)) throw new Refused('A punch cannot lie in the future.');
  if (!data.startTimeStr) throw new Refused('Start time is required.');
  const start = timeOn(day.date, data.startTimeStr);
  const { shift, punches } = isSinglePunch(data)
    ? placeSingle(store, day, data, start)
    : placePair(store, day, data, start);
  // A copy is needed because `addPunch` pushes into this very array; without it the audit would
  // see no difference.
  const before = [...shift.punches];
  for (const punch of punches) addPunch(store, shift, punch);
  auditPunches(context, shift, before);
  return DONE;
}

/** A single punch completes a shift without a start or an end, or else starts a new shift. */
function placeSingle(store: Store, day: PersonDay, data: AddPunchData, at: Date) {
  const shift = workedBy(store, day.person, day.date).find(
    (one) => one.punches.length && !(startOf(one) && endOf(one)),
  );
  // The same time twice stands for a shift of no length, which overlaps only strictly inside
  // another: beside a shift from 9:00 to 17:00, 16:59 is refused but 17:00 is not.
  if (!shift) return { shift: newShift(store, day, data, [at, at]), punches: [{ type: IN, at }] };
  const start = startOf(shift);
  const punch = start
    ? { type: OUT, at: timeOn(day.date, data.startTimeStr, start.at) }
    : { type: IN, at };
  mustBeInOrder(withPunches(shift, [punch]));
  mustNotOverlap(
    withPunches(shift, [punch]).punches,
    shiftsAround(store, day).filter((other) => other !== shift),
  );
  return { shift, punches: [punch] };
}

function placePair(store: Store, day: PersonDay, data: AddPunchData, start: Date) {
  const pair = PAIRS.find(({ value }) => value === Number(data.selectedPunchPair));
  if (!pair) throw new Refused('Punch type is required.');
  const { startTimeStr, endTimeStr } = data;
  if (!endTimeStr) throw new Refused('End time is required.');
  const end = timeOn(day.date, endTimeStr, start);
  // An end before the start was already read as the next day, so the length limit catches it:
  // 09:00 to 08:00 counts as 23 hours, above the 16 allowed.
  if (+end === +start || +end - +start > MAX_SHIFT_MS)
    throw new Refused('The end must come after the start.');
  const punchesAt = (times: Date[]) => times.map((at, index) => ({ type: pair.types[index], at }));
  if (isCharged(data))
    return { shift: newShift(store, day, data, [start, end]), punches: punchesAt([start, end]) };
  // A pair without its own charge needs an existing shift. Its times are read again from each
  // shift's start: with a start at 22:00, "02:00" falls after midnight. With a shift from 9:00 to
  // 17:00, a break at "08:00" also moves to the next day, ends too late and is passed over.
  for (const shift of workedBy(store, day.person, day.date)) {
    const began = startOf(shift)?.at;
    if (!began) continue;
    const from = timeOn(day.date, startTimeStr, began);
    const to = timeOn(day.date, endTimeStr, from);
    if (to > (endOf(shift)?.at ?? end)) continue;
    const punches = punchesAt([from, to]);
    mustBeInOrder(withPunches(shift, punches));
    return { shift, punches };
  }
  throw new Refused(`A ${pair.label.toLowerCase()} must lie within a shift.`);
}

/**
 * The charge and the overlap are checked first, since the last steps already change the store.
 */
function newShift(
  store: Store,
  day: PersonDay,
  data: AddPunchData,
  [start, end]: Date[],
): WorkedShift {
  const charge = chargeOf(data);
  const fault = chargeFault(store, charge);
  if (fault) throw new Refused(fault);
  mustNotOverlap([{ at: start }, { at: end }], shiftsAround(store, day));
  // Links the new shift to a plan without punches that ends after the start: a plan until 17:00
  // fits a start at 16:59, not one at 17:00.
  const free = rowsOf(store, day).find(
    ({ worked, planned }) =>
      !worked?.punches.length && planned && start < timeOf(planned, planned.end),
  );
  // Paid leave has a worked shift without punches; that stored object is reused under the new
  // charge instead of adding a second shift to the row.
  if (free?.worked) return Object.assign(free.worked, { charge });
  return addWorked(store, { ...day, planned: free?.planned, charge });
}

function chargeOf(data: AddPunchData): Charge {
  const store = Number(data.selectedStoreId);
  const department = Number(data.selectedDeptId);
  return {
    store,
    department,
    jobCode: Number(data.selectedJobCode),
    payType: Number(data.selectedPayType),
    workStore: data.workOrgEqualsChargeOrg ? store : Number(data.selectedWorkStoreId),
    workDepartment: data.workOrgEqualsChargeOrg ? department : Number(data.selectedWorkDeptId),
  };
}

/**
 * Builds the complete list of punches after the edit without touching the stored ones. A positive
 * id names an existing punch; a negative one is minus the `PunchType` of a missing punch.
 */
function edited(shift: WorkedShift, lines: TimesheetPunch[]): Punch[] {
  const began = startOf(shift)?.at ?? shift.date;
  const kept = shift.punches.filter(({ id }) => !lines.some(({ punchId }) => punchId === id));
  const timed = lines.flatMap(({ punchId: id = 0, deleted, timeEntry, editedTimeEntry }) => {
    const punch =
      id < 0 ? { id, type: -id as PunchType } : shift.punches.find((one) => one.id === id);
    if (!punch) throw new Refused('This punch no longer exists.');
    // An open timesheet has a line without a time for each missing punch.
    if (id < 0 && shift.punches.some(({ type }) => type === -id)) throw new Refused(CHANGED);
    // `timeEntry` is the time the punch had when the timesheet was opened; if it no longer
    // matches, saving would overwrite somebody's newer change.
    if (timeEntry && 'at' in punch && timeEntry !== entryOf(punch)) throw new Refused(CHANGED);
    return deleted ? [] : [{ punch, time: editedTimeEntry }];
  });
  // The start is settled first because the other times are read against it: after a start moved to
  // 23:00, an end at "07:00" is on the next day.
  const first = timed.find(({ punch }) => isStart(punch));
  const start = first ? timeOn(shift.date, first.time) : began;
  const moved = timed.map(({ punch, time }) => ({
    ...punch,
    at: timeOn(shift.date, time, isStart(punch) ? undefined : start),
  }));
  const punches = [...kept, ...moved].sort((one, other) => +one.at - +other.at);
  mustBeInOrder({ ...shift, punches });
  return punches;
}

function auditPunches(
  context: LoggedInContext,
  shift: WorkedShift,
  before: Punch[],
  reasonId?: unknown,
): void {
  const timeIn = (punches: Punch[], id: number) =>
    punches
      .filter((punch) => punch.id === id)
      .map((punch) => clock(hourOf(punch)))
      .at(0);
  // Joining both lists by id visits each punch once, deleted ones included. An id with a time only
  // in the new list was added, and one with a time only in the old list was deleted.
  const all = new Map([...before, ...shift.punches].map(({ id, type }) => [id, type]));
  for (const [id, type] of all) {
    const previousValue = timeIn(before, id);
    const modifiedValue = timeIn(shift.punches, id);
    if (previousValue === modifiedValue) continue;
    const verb = previousValue ? (modifiedValue ? 'changed' : 'deleted') : 'added';
    audit(context, shift, {
      action: `${PUNCH_NAMES[type]} punch ${verb}`,
      previousValue,
      modifiedValue,
      reasonId,
    });
  }
}

function isStart({ type }: Pick<Punch, 'type'>): boolean {
  return type === IN || type === TRANS;
}

/** Reads a 12-hour or 24-hour time: "14:30" or "02:30 PM". A time before the start of its shift is after midnight. */
function timeOn(date: Date, text: string | null | undefined, start?: Date): Date {
  const [, hours, minutes, half] = /(\d+):(\d+) *([ap])?/i.exec(text ?? '') ?? [];
  if (!hours) throw new Refused('The time is not valid.');
  // "12:15 AM" gives 12 % 12 = 0 and so 0.25 in the end, "12:30 PM" gives 12.5, and "02:30 PM"
  // gives 14.5.
  const hour = half ? (Number(hours) % 12) + (/p/i.test(half) ? 12 : 0) : Number(hours);
  const time = hour + Number(minutes) / 60;
  const sameDay = timeOf({ date }, time);
  // After a start at 22:00, "02:30" becomes hour 26.5. A time equal to the start stays on the same
  // day, which lets `placePair` refuse a pair without length.
  return start && sameDay < start ? timeOf({ date }, 24 + time) : sameDay;
}
