/*
 * Describes one employee's timesheet for a day, with the functions that edit it and ask about its
 * state. Edits yield new records, and the original `timeEntry` stays beside `editedTimeEntry` so
 * that the two can be compared. Deleting takes two steps: a tick selects a punch, then
 * `withTickedDeleted` marks the selected ones as deleted. The checks read these marks to tell
 * whether there are edits, undecided ticks or missing audit reasons.
 */
import { isNoId, isNullOrEmpty } from '@app/common/records';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Choice } from '@app/domain/session/choice';
import type { TaException } from './exceptions';
import { pickedTime } from './punch-time';
import type { EmployeeDay } from './weekly-timesheet';

/** The timesheet of one employee for one day. It is sent back whole, with the edited punches. */
export interface DailyTimesheet extends EmployeeDay, PortalReply {
  associateName: string;
  dateStr: string;
  readOnly?: boolean;
  /** The hours, and after a comma the pay. */
  dailyTotal?: string | number | null;
  shiftList?: DailyTimesheetShift[] | null;
  adjustmentList?: TimesheetAdjustment[] | null;
  adjustmentListIncludeDeleted?: TimesheetAdjustment[] | null;
  auditReasonList?: Choice[] | null;
  auditReasonType?: number | string | null;
}

export interface DailyTimesheetShift {
  /** Missing for a shift that was scheduled but not worked, which can't be edited. */
  shiftId?: number | null;
  punchList?: TimesheetPunch[] | null;
  shiftExceptionlist?: TaException[] | null;
  orgJobCodeStr?: string | null;
  payTypeCode?: string | null;
  hoursPaid?: number | string | null;
  auditReasonSelected?: Choice['value'] | null;
}

export interface TimesheetPunch {
  punchId?: number;
  punchTypeStr?: string;
  scheduleTime?: string | null;
  /** "HH:mm", like `editedTimeEntry`. */
  timeEntry?: string | null;
  editedTimeEntry?: string | null;
  timeEntryChanged?: boolean;
  /** Whether the punch is selected. `deleted` is set when the user taps Delete. */
  tempDeleteFlag?: boolean;
  deleted?: boolean;
  auditTrailList?: AuditTrailEntry[] | null;
}

export interface TimesheetAdjustment {
  adjustmentId: number;
  adjustmentStr: string;
  auditTrailList?: AuditTrailEntry[] | null;
}

export type AuditTrailEntry = Partial<
  Record<
    'action' | 'previousValue' | 'modifiedValue' | 'modifiedBy' | 'modifiedDate' | 'reason',
    string | null
  >
>;

export function splitTotal({ dailyTotal }: DailyTimesheet): { hours: string; pay: string } {
  // The first comma separates hours from pay, and later ones belong to the pay: "8.00,1,234.50"
  // gives "8.00" and "1,234.50". A missing total gives two empty strings.
  const [hours, ...pay] = String(dailyTotal ?? '').split(',');
  return { hours: hours.trim(), pay: pay.join(',').trim() };
}

export function auditTrailOf(day: DailyTimesheet): AuditTrailEntry[] {
  // Deleted adjustments are included, so their history stays visible. Entries of punches come
  // before those of adjustments, without sorting by date.
  return [...punchesOf(day), ...(day.adjustmentListIncludeDeleted ?? [])].flatMap(
    ({ auditTrailList }) => auditTrailList ?? [],
  );
}

export function isEditable({ shiftId }: DailyTimesheetShift): boolean {
  return !isNoId(shiftId);
}

export function auditReasonRule(day: DailyTimesheet): 'none' | 'optional' | 'required' {
  // A missing type counts as 2, so a reason is then required. Text works as well as a number, and
  // values other than 0 and 2 make the reason optional.
  const type = Number(day.auditReasonType ?? 2);
  if (type === 0) return 'none';
  return type === 2 ? 'required' : 'optional';
}

export function lacksAuditReason(day: DailyTimesheet): boolean {
  // Each shift needs its own reason; one given for another shift doesn't count. A punch that is
  // merely ticked needs none, since `isChanged` ignores the tick.
  const lacksIt = ({ auditReasonSelected, punchList }: DailyTimesheetShift) =>
    isNullOrEmpty(auditReasonSelected) && punchList?.some(isChanged);
  return auditReasonRule(day) === 'required' && !!day.shiftList?.some(lacksIt);
}

export function hasEdits(day: DailyTimesheet): boolean {
  // A tick alone already counts as an edit here, even before the punch is marked as deleted.
  return punchesOf(day).some((punch) => punch.tempDeleteFlag || isChanged(punch));
}

/** Whether punches are selected for which Delete has not been tapped yet. */
export function hasUndecidedTicks(day: DailyTimesheet): boolean {
  return punchesOf(day).some(({ deleted, tempDeleteFlag }) => tempDeleteFlag && !deleted);
}

export function hasDeletions(day: DailyTimesheet): boolean {
  return punchesOf(day).some(({ deleted }) => deleted);
}

function punchesOf({ shiftList }: DailyTimesheet): TimesheetPunch[] {
  return (shiftList ?? []).flatMap(({ punchList }) => punchList ?? []);
}

export function isChanged({ deleted, editedTimeEntry, timeEntry }: TimesheetPunch): boolean {
  // An empty edited time means no change. If "08:00" is edited to "08:15" the punch is changed,
  // and picking "08:00" again makes it unchanged unless it is deleted.
  return !!deleted || (!!editedTimeEntry && editedTimeEntry !== timeEntry);
}

export function withTime(punch: TimesheetPunch, picked: string): TimesheetPunch {
  const editedTimeEntry = pickedTime(picked);
  // Once set, this flag stays set, even if the original time is picked again. `isChanged` compares
  // the times instead and doesn't read it.
  const timeEntryChanged = punch.timeEntryChanged || editedTimeEntry !== punch.timeEntry;
  return { ...punch, editedTimeEntry, timeEntryChanged };
}

/** Selects a punch, or clears the selection and with it the deletion. */
export function withTick(punch: TimesheetPunch, tempDeleteFlag: boolean): TimesheetPunch {
  return { ...punch, tempDeleteFlag, deleted: tempDeleteFlag && !!punch.deleted };
}

export function withTickedDeleted(day: DailyTimesheet): DailyTimesheet {
  // Unticked punches are passed on as they are, and ticked ones are copied, so the given day isn't
  // modified.
  const marked = (punch: TimesheetPunch) =>
    punch.tempDeleteFlag ? { ...punch, deleted: true } : punch;
  return {
    ...day,
    shiftList: day.shiftList?.map((shift) => ({
      ...shift,
      punchList: shift.punchList?.map(marked),
    })),
  };
}
