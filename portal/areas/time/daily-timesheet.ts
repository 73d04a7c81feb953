/*
 * Builds the timesheet of one person's day: its shifts with their punch lines and exceptions, the
 * adjustments and the audit trails. Everything is derived on request from the rows of the day, and
 * times and dates are already turned into text. Missing punches get lines of their own, so that
 * the form has a place to enter them.
 */
import type {
  DailyTimesheet,
  TimesheetAdjustment,
  TimesheetPunch,
} from '@app/domain/time/daily-timesheet';
import { PunchType } from '@app/domain/time/punch';
import type { EmployeeDay } from '@app/domain/time/weekly-timesheet';
import { dateText } from '../../dates';
import type { LoggedInContext } from '../../operations';
import { clock, dayNumber, HOURLY_RATE, MEAL, type Shift } from '../schedule/shifts';
import { type Adjustment, adjustmentsOf, adjustmentText, currentAdjustments } from './adjustments';
import { AUDIT_REASONS, trailOf } from './audit-trail';
import { hoursPaid, listedExceptions } from './exceptions';
import { endOf, type Punch, startOf } from './punches';
import { dayOf, isClosed } from './supervision';
import { chargeTexts, isLeave, rowsOf, type TimesheetRow } from './timesheet-rows';

const { IN, OUT, START_BREAK, END_BREAK, START_MEAL, END_MEAL, TRANS, END_TRANS } = PunchType;

export const PUNCH_NAMES: Partial<Record<PunchType, string>> = {
  [IN]: 'In',
  [OUT]: 'Out',
  [START_BREAK]: 'Start Break',
  [END_BREAK]: 'End Break',
  [START_MEAL]: 'Start Meal',
  [END_MEAL]: 'End Meal',
  [TRANS]: 'Transfer In',
  [END_TRANS]: 'Transfer Out',
};
const REASON_REQUIRED = 2;

export function findDay(
  { associateId, dayId }: EmployeeDay,
  context: LoggedInContext,
): DailyTimesheet {
  const { store, session } = context;
  const day = dayOf(context, associateId, dayId);
  const rows = rowsOf(store, day);
  // These hours include what a supervisor granted for missed time, not just punched time.
  // Adjustments are listed separately and do not enter the daily total.
  const hours = rows.reduce((total, row) => total + hoursPaid(store, row), 0);
  const withTrail = (adjustment: Adjustment) => ({
    ...listedAdjustment(adjustment),
    auditTrailList: trailOf(context, adjustment),
  });
  return {
    message: '',
    associateId: day.person.id,
    associateName: day.person.name,
    dayId: dayNumber(day.date),
    dateStr: dateText(day.date, session.person),
    readOnly: isClosed(store, day.date),
    dailyTotal: `${hours.toFixed(2)}, $${(hours * HOURLY_RATE).toFixed(2)}`,
    shiftList: rows.map((row) => ({
      ...chargeTexts(store, row),
      shiftId: row.worked?.id ?? null,
      punchList: punchLines(context, row),
      shiftExceptionlist: listedExceptions(context, day, [row]),
      hoursPaid: hoursPaid(store, row),
    })),
    adjustmentList: currentAdjustments(store, day).map(withTrail),
    adjustmentListIncludeDeleted: adjustmentsOf(store, day).map(withTrail),
    auditReasonList: AUDIT_REASONS,
    auditReasonType: REASON_REQUIRED,
  };
}

export function listedAdjustment(adjustment: Adjustment): TimesheetAdjustment {
  return { adjustmentId: adjustment.id, adjustmentStr: adjustmentText(adjustment) };
}

/**
 * The lines of a shift. A missing start or end has a line too, whose id is its negated type; entering a time there adds
 * the punch.
 */
function punchLines(context: LoggedInContext, row: TimesheetRow): TimesheetPunch[] {
  const { worked } = row;
  // Leave has no lines unless the person punched anyway; then the punches are shown like those of
  // another shift.
  if (isLeave(row) && !worked?.punches.length) return [];
  const planned = worked?.planned ?? row.planned;
  const line = (type: PunchType, punch?: Punch): TimesheetPunch => {
    const timeEntry = punch ? entryOf(punch) : null;
    const hour = planned && plannedHour(planned, type);
    // The test is for undefined, not for a falsy value, so a planned hour of 0 is still shown as a
    // time.
    const scheduleTime = hour === undefined ? null : clock(hour);
    return {
      punchId: punch?.id ?? -type,
      punchTypeStr: PUNCH_NAMES[type],
      scheduleTime,
      timeEntry,
      editedTimeEntry: timeEntry,
    };
  };
  // The start line comes first and the end line last, even where the punch is missing. A shift
  // with a single In at 09:00 gives that line and an empty Out line with the id -OUT; a row
  // without punches gives two empty lines.
  const [first, ...others] = [
    ...(worked && startOf(worked) ? [] : [line(IN)]),
    ...(worked?.punches ?? []).map((punch) => line(punch.type, punch)),
    ...(worked && endOf(worked) ? [] : [line(OUT)]),
  ];
  // The trail belongs to the shift as a whole, so it hangs on the first line only.
  return [{ ...first, auditTrailList: worked && trailOf(context, worked) }, ...others];
}

/** "HH:mm" */
export function entryOf({ at }: Punch): string {
  // The text begins with the local time as "HH:mm:ss", so its first five characters are the hour
  // and minute.
  return at.toTimeString().slice(0, 'HH:mm'.length);
}

function plannedHour({ start, end, meal, leaveFrom }: Shift, type: PunchType): number | undefined {
  // Breaks and transfers are not planned and yield undefined. A shift that is left early for leave
  // is due to end at leaveFrom, and without a planned meal both meal entries stay undefined.
  const hours: Partial<Record<PunchType, number>> = {
    [IN]: start,
    [OUT]: leaveFrom ?? end,
    [START_MEAL]: meal,
    [END_MEAL]: meal && meal + MEAL,
  };
  return hours[type];
}
