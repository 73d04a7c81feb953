/*
 * Lets a supervisor view, lock, delete or unassign a shift, and builds the records that describe
 * it. Three checks build on each other: `shiftFor` tests role and store, `unchangedShift` adds the
 * comparison with the state the caller has seen, and `shiftNamedBy` adds the lock. Each gives the
 * shift or a string with the reason for refusing. `detailOf` sends the state out as `seenAs`, and
 * a change has to bring it back.
 */
import {
  chosenPart,
  type MasterShift,
  type MasterShiftDetail,
  type TransitionSchedule,
} from '@app/domain/master-schedule/master-shift';
import type { MasterScheduleOperations } from '@app/domain/master-schedule/operations';
import type { PageRecord } from '@app/domain/schedule/page-record';
import { formatDuration } from '@app/domain/schedule/merged-shifts';
import { dateTimeText, weekdayTimeText } from '../../dates';
import { DONE, type LoggedInContext, type Operations, refuse } from '../../operations';
import type { Person, Store } from '../../store';
import { labelOf } from '../requests/catalogue';
import { isSupervisor, supervisedStores } from '../requests/employee';
import { removePart } from '../schedule/changes';
import {
  clock,
  dayNumber,
  findShift,
  HOURLY_RATE,
  labelsOf,
  MEAL,
  paidHours,
  partId,
  partsOf,
  type Shift,
  timeOf,
  workIn,
} from '../schedule/shifts';
import { notAllowed, violationsWithout, withTicks } from '../schedule/violations';
import { addUnposted, CHANGED, JOB_CODES, tasksOf } from './open-shifts';
import { workOf } from './shift-work';

/** A supervisor looks at one shift, locks it, deletes it, or takes it from its associate. */
export const shiftChanges: Partial<Operations<MasterScheduleOperations>> = {
  viewMasterScheduleForEdit: ({ paramLong1 }, context) => {
    const shift = shiftFor(paramLong1, context);
    return typeof shift === 'string' ? refuse(shift) : detailOf(shift, context);
  },
  selectTransitionSchedule: (record, context) => {
    const shift = shiftNamedBy(record, context);
    return typeof shift === 'string' ? refuse(shift) : { ...record, message: '' };
  },
  lockMasterSchedule: setLock(true),
  lockTransitionSchedule: setLock(true),
  unlockMasterSchedule: setLock(false),
  unlockTransitionSchedule: setLock(false),
  deleteMasterSchedule: remove('delete'),
  deleteTransitionSchedule: remove('delete'),
  unassignMasterSchedule: remove('unassign'),
  unassignTransitionSchedule: remove('unassign'),
  editTransitionScheduleTimeRange: () => DONE,
};

/** The shift that a record's credential names, or why the caller cannot change it. */
export function shiftNamedBy(record: PageRecord, context: LoggedInContext): Shift | string {
  // The test for a string comes first, as a refusal has to be passed on unchanged. A shift that is
  // both changed and locked is reported as changed.
  const shift = unchangedShift(record, context);
  if (typeof shift === 'string' || !shift.isLocked) return shift;
  return 'This shift is locked.';
}

/** The shift, unless somebody has changed it since the caller opened it. */
function unchangedShift(record: PageRecord, context: LoggedInContext): Shift | string {
  const shift = shiftFor(record.credential?.paramLong1, context);
  // A record without `seenAs` counts as changed, because undefined equals no state.
  if (typeof shift === 'string' || record['seenAs'] === stateOf(shift, context.store)) return shift;
  return CHANGED;
}

/**
 * Identifies the state of a shift. Every record about the shift carries it as `seenAs`, and returns it with a change.
 */
function stateOf(shift: Shift, store: Store): string {
  // `isLocked` is left out, so locking does not make an open record out of date. Somebody who then
  // tries to delete the shift reads that it is locked, not that it has changed.
  const { person, date, start, end, meal } = shift;
  const work = Object.values(workOf(store, shift));
  return [person.id, dayNumber(date), start, end, meal, ...work].join();
}

function shiftFor(id: unknown, context: LoggedInContext): Shift | string {
  const shift = findShift(context.store, id);
  if (!isSupervisor(context)) return 'You may not change the schedule.';
  // A shift in a store that the caller does not supervise gets the same answer as one that does
  // not exist.
  const isMine = !!shift && supervisedStores(context).includes(shift.store);
  return isMine ? shift : 'This shift no longer exists.';
}

function detailOf(shift: Shift, context: LoggedInContext): MasterShiftDetail {
  const { store, session } = context;
  const isLocked = !!shift.isLocked;
  const ddsScheduleMasterSchedule = masterShift(shift, context);
  // Locked shifts, past days and shifts with leave cannot be changed. Locking and unlocking depend
  // on the lock alone.
  const canChange = !isLocked && shift.date >= store.day(0) && shift.leaveFrom === undefined;
  return {
    message: '',
    seenAs: stateOf(shift, store),
    ddsScheduleMasterSchedule,
    showLockMsg: false,
    canDeleteMaster: canChange,
    canLockMaster: !isLocked,
    canUnlockMaster: isLocked,
    canSwapMaster: canChange,
    canUnassignMaster: canChange,
    canMoveMaster: canChange,
    canStretchMaster: canChange,
    originalStartTimeStr: dateTimeText(timeOf(shift, shift.start), session.person),
    originalEndTimeStr: dateTimeText(timeOf(shift, shift.end), session.person),
    schDurationStr: ddsScheduleMasterSchedule.schDurationStr,
    virtaulSchedule: null,
    hasViolation: false,
    mViolationList: [],
  };
}

/** The shift as its associate and their supervisor get it. */
export function masterShift(planned: Shift, { store, session }: LoggedInContext): MasterShift {
  // Describes the working time within the planned shift, and the planned shift itself where
  // `workIn` finds none.
  const [shift = planned] = workIn(planned);
  const [start, end] = [shift.start, shift.end].map(clock);
  const day = weekdayTimeText(shift.date, session.person).split(' ').slice(0, 2).join(' ');
  // The position of a part goes into its id, and `partNamedBy` counts the same way to find it
  // again. Both must therefore see the parts in the same order.
  const parts = partsOf(shift);
  return {
    masterScheduleGroupId: shift.id,
    showName: `${day} ${start} - ${end}`,
    schDurationStr: duration(paidHours(store, shift)),
    manuallyEditMasterSchedule: parts.length === 1,
    transientTransitionScheduleList: parts.map((part, index) => ({
      ...transition(part, store, session.person),
      transitionScheduleId: partId(shift, index),
      transientIsSelected: index === 0,
      isTransientCanManuallyEdit: true,
    })),
  };
}

function transition(part: Shift, store: Store, reader: Person) {
  const { start, end, meal } = part;
  const hours = paidHours(store, part);
  const times = { startDate: clock(start), endDate: clock(end) };
  const { task, jobCode } = workOf(store, part);
  // The end is excluded, so a meal on the boundary belongs to the part that starts there. With
  // parts 12-16.5 and 16.5-20.5, a meal at 16 shows in the first only. Comparing with undefined
  // keeps a meal at hour 0.
  const hasMeal = meal !== undefined && start <= meal && meal < end;
  return {
    transitionStartTime: dateTimeText(timeOf(part, start), reader),
    transitionEndTime: dateTimeText(timeOf(part, end), reader),
    startEndOffset: `${times.startDate}-${times.endDate}`,
    schDurationStr: duration(hours),
    costDollarStr: `$${(hours * HOURLY_RATE).toFixed(2)}`,
    ...labelsOf(store, part),
    mDdsScheduleIndivScheduleList: [{ easJobCodeName: labelOf(JOB_CODES, jobCode) }],
    mDdsScheduleIndivScheduleEjcList: [
      {
        ...times,
        ejcName: labelOf(tasksOf(store, part.department), task) || 'Associate',
        schDurationStr: duration(hours),
      },
    ],
    mDdsScheduleIndivBreakSchedule: hasMeal
      ? [
          {
            startDate: clock(meal),
            endDate: clock(meal + MEAL),
            breakTypeString: 'Meal',
            schDurationStr: duration(MEAL),
          },
        ]
      : [],
  } satisfies TransitionSchedule;
}

/** The chosen part as it is now; the first one where none is chosen. */
export function partNamedBy(
  { ddsScheduleMasterSchedule }: Pick<MasterShiftDetail, 'ddsScheduleMasterSchedule'>,
  shift: Shift,
): Shift {
  const id = chosenPart(ddsScheduleMasterSchedule)?.transitionScheduleId;
  const parts = partsOf(shift);
  // An id that fits none of the present parts leads to the first part as well.
  return parts.find((_, index) => partId(shift, index) === id) ?? parts[0];
}

function setLock(isLocked: boolean) {
  return (record: MasterShiftDetail, context: LoggedInContext) => {
    // Uses `unchangedShift`, because `shiftNamedBy` refuses a locked shift and nothing could then
    // be unlocked.
    const shift = unchangedShift(record, context);
    if (typeof shift === 'string') return refuse(shift);
    shift.isLocked = isLocked;
    return detailOf(shift, context);
  };
}

/** Unassigning makes the shift an open one; deleting removes it. */
function remove(how: 'delete' | 'unassign') {
  return (record: MasterShiftDetail, context: LoggedInContext) => {
    const shift = shiftNamedBy(record, context);
    if (typeof shift === 'string') return refuse(shift);
    const { store } = context;
    const part = partNamedBy(record, shift);
    // Removal can take two calls. If it causes violations that are not ticked, nothing is changed
    // and the reply lists them; the record keeps its `seenAs`, so it can be sent again with the
    // ticks.
    const mViolationList = withTicks(violationsWithout(store, part), record.mViolationList);
    if (notAllowed(mViolationList).length)
      return { ...record, message: '', hasViolation: true, mViolationList };
    // Only the chosen part goes. `addUnposted` copies named fields and gives a new id, so the open
    // shift does not keep its former owner.
    removePart(store, shift, part);
    if (how === 'unassign') addUnposted(store, part);
    return { ...record, message: '', hasViolation: false, mViolationList: [] };
  };
}

function duration(hours: number): string {
  // Hours are fractions, minutes are expected: 4.5 becomes 270.
  return formatDuration(hours * 60);
}
