/*
 * Opens a shift for editing and saves its new times, work and pay. Two save operations share one
 * routine and differ only in how they read the times: from the offsets of the form, or from text
 * that the supervisor has typed. The routine checks the new hours first, and changes the shift
 * only if no violation is left that is not allowed. When the pay type or the task changes on the
 * form, the job codes on offer are refreshed without saving anything.
 */
import type { MasterShiftDetail, ShiftEntry } from '@app/domain/master-schedule/master-shift';
import type { MasterScheduleOperations } from '@app/domain/master-schedule/operations';
import type { Choice } from '@app/domain/session/choice';
import { type LoggedInContext, type Operations, refuse } from '../../operations';
import type { Store } from '../../store';
import { mealIn, moveShift } from '../schedule/changes';
import { offsetTool } from '../schedule/offsets';
import {
  clock,
  type Hours,
  labelsOf,
  MEAL,
  mondayOf,
  type Shift,
  weekFrom,
} from '../schedule/shifts';
import { notAllowed, violationsOf, withTicks } from '../schedule/violations';
import { lengthFault, spanIn } from './empty-shift';
import { JOB_CODES, tasksOf } from './open-shifts';
import { shiftNamedBy } from './shift-detail';
import { changeWork, PAY_TYPES, workOf } from './shift-work';

/**
 * A span without a meal leaves it to save to work one out from the start and end.
 */
type Span = Pick<Hours, 'date' | 'start' | 'end'> & { meal?: number };

const TRAINING = 2;
const WORK = 0;
/**
 * The same number as TRAINING, but for another field: this is the type of an entry, the other is a
 * pay type.
 */
const BREAK = 2;
/** "9:30 AM", "9:30a", "9a", "9". */
const TIME = /^\s*(\d{1,2})(?::([0-5]\d))?\s*([ap])?[.m\s]*$/i;

/** A supervisor moves a shift, and changes what is worked and how it is paid. */
export const timeEdits: Partial<Operations<MasterScheduleOperations>> = {
  editMasterScheduleTimeRange: (detail, context) => {
    const shift = shiftNamedBy(detail, context);
    if (typeof shift === 'string') return refuse(shift);
    return {
      ...detail,
      message: '',
      startOffsetTool: offsetTool(shift, shift.start),
      endOffsetTool: offsetTool(shift, shift.end),
      scheduleLaborTaskList: entriesOf(shift, context.store),
      hasViolation: false,
      mViolationList: [],
    };
  },
  saveEditMasterSchedule: (form, context) =>
    save(form, context, (shift) => spanIn(weekFrom(mondayOf(shift.date)), form, context.store)),
  saveMasterScheduleEdit: (form, context) => save(form, context, (shift) => typedSpan(form, shift)),

  payTypeChangedRefreshData: refreshed,
  laborTaskChangedRefreshData: refreshed,
};

/**
 * Problems are put in the message of the returned form, so the other values that were entered are
 * kept.
 */
function save(
  form: MasterShiftDetail,
  context: LoggedInContext,
  read: (shift: Shift) => Span | string,
): MasterShiftDetail {
  const { store } = context;
  const shift = shiftNamedBy(form, context);
  if (typeof shift === 'string') return { ...form, message: shift };
  const span = read(shift);
  if (typeof span === 'string') return { ...form, message: span };
  // The order of the spreads matters: the new times replace those of the shift in a copy, and the
  // shift itself stays as it was until the check is passed. A typed form without a meal entry also
  // gets the meal from mealIn.
  const hours = { ...shift, ...span, meal: span.meal ?? mealIn(span.start, span.end) };
  const broken = violationsOf(store, shift.person, hours, shift);
  const mViolationList = withTicks(broken, form.mViolationList);
  const hasViolation = notAllowed(mViolationList).length > 0;
  if (!hasViolation) {
    // Reached only if each violation found is allowed. The meal is set after the move, so the one
    // that stays is the one that was checked.
    moveShift(store, shift, span);
    shift.meal = hours.meal;
    const work = form.scheduleLaborTaskList?.find(({ type }) => Number(type) === WORK);
    if (work) changeWork(store, shift, work);
  }
  // If hasViolation is true, nothing has been saved, and the list goes back to be ticked.
  return { ...form, message: '', hasViolation, mViolationList };
}

/** The entries of a shift: its work, and its meal if there is one. */
function entriesOf(shift: Shift, store: Store): ShiftEntry[] {
  const { start, end, meal } = shift;
  const times = (from: number, to: number) => `${clock(from)} - ${clock(to)}`;
  const timed = (type: number, from: number, to: number) => ({
    type,
    displayStartEndTimeStr: times(from, to),
    inputStartEndTimeStr: times(from, to),
    selectedOrgOnViewLevelFromGUI: { name: labelsOf(store, shift).orgName },
  });
  const { payType, jobCode, task } = workOf(store, shift);
  const work = {
    ...timed(WORK, start, end),
    canChangeTask: true,
    payTypeItemList: PAY_TYPES,
    jobCodeItemList: jobCodesFor(payType),
    ejcItemList: tasksOf(store, shift.department),
    selectedPayTypeIdOnGUI: payType,
    originalPayTypeId: payType,
    selectedJobCodeIdOnGUI: jobCode,
    originalJobCodeId: jobCode,
    selectedEjcIdOnGUI: task,
    originalEjcId: task,
  };
  // Only the start of a meal is stored; its end is always MEAL later.
  return meal === undefined ? [work] : [work, timed(BREAK, meal, meal + MEAL)];
}

/** Training has only the first job code. */
function jobCodesFor(payType: unknown): Choice[] {
  return Number(payType) === TRAINING ? JOB_CODES.slice(0, 1) : JOB_CODES;
}

/**
 * Only work entries are touched; a meal is returned as it came.
 */
function refreshed(form: MasterShiftDetail): MasterShiftDetail {
  const scheduleLaborTaskList = (form.scheduleLaborTaskList ?? []).map((entry) => {
    if (Number(entry.type) !== WORK) return entry;
    const jobCodeItemList = jobCodesFor(entry.selectedPayTypeIdOnGUI);
    const isOffered = jobCodeItemList.some(
      ({ value }) => value === Number(entry.selectedJobCodeIdOnGUI),
    );
    // A job code that the new pay type does not offer is replaced by the first one. Changing to
    // Training with the second job code selected, for example, selects the first.
    const jobCode = isOffered ? entry.selectedJobCodeIdOnGUI : jobCodeItemList[0].value;
    return { ...entry, jobCodeItemList, selectedJobCodeIdOnGUI: jobCode };
  });
  return { ...form, message: '', scheduleLaborTaskList };
}

/** The times that the supervisor has typed, or what is wrong with them. */
function typedSpan({ scheduleLaborTaskList }: MasterShiftDetail, { date }: Shift): Span | string {
  const entries = (scheduleLaborTaskList ?? []).map(({ type, inputStartEndTimeStr }) => ({
    type: Number(type),
    times: hoursIn(inputStartEndTimeStr ?? ''),
  }));
  const work = entries.find(({ type }) => type === WORK)?.times;
  const meal = entries.find(({ type }) => type === BREAK)?.times;
  // One entry that cannot be read is enough to refuse the whole form, even if the work itself is
  // readable.
  if (!work || entries.some(({ times }) => !times))
    return `Please write the times like ${clock(9)} - ${clock(17.5)}.`;
  // A shift typed as "10 PM - 6 AM" is 22 to 30. A meal typed as "1 AM - 1:30 AM" is first 1 to
  // 1.5, and becomes 25 to 25.5, which lies within the shift.
  const [start, end] = work;
  // The meal of a night shift can be after midnight.
  const [mealStart, mealEnd] = (meal ?? []).map((hour) => (hour < start ? hour + 24 : hour));
  // Without a meal, mealEnd is undefined, and this comparison is false.
  if (mealEnd > end) return 'The meal must lie within the shift.';
  return lengthFault(start, end) ?? { date, start, end, meal: mealStart };
}

/** "9:00 AM - 5:30 PM" in hours; an end before the start is on the next day. */
function hoursIn(text: string): [start: number, end: number] | undefined {
  // Accepts a hyphen or an en dash. A missing time or a third piece makes the text unreadable.
  const [start, end, ...more] = text.split(/[-–]/).map(hourIn);
  if (start === undefined || end === undefined || more.length) return undefined;
  // Equal times count as a full day: "9 - 9" gives 9 and 33.
  return [start, end > start ? end : end + 24];
}

function hourIn(text: string): number | undefined {
  // With a or p, 12 counts as 0 before the half day is added: "12 AM" is 0, "12 PM" is 12 and
  // "9:30p" is 21.5. Without either, the hour is taken as written, so "17:30" is 17.5. Text that
  // does not match leaves digits undefined, the hour becomes NaN, and the last comparison turns
  // that into undefined.
  const [, digits, minutes = '0', half] = TIME.exec(text) ?? [];
  const hour = half ? (Number(digits) % 12) + (/p/i.test(half) ? 12 : 0) : Number(digits);
  return hour <= 24 ? hour + Number(minutes) / 60 : undefined;
}
