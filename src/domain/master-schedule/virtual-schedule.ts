import { getWeekStart, isToday, sevenDaysFrom } from '@app/common/dates/calendar';
import { parseIonDate } from '@app/common/dates/control-texts';
import { formatDate } from '@app/common/dates/display';
import { readDate } from '@app/common/dates/reading';
import { getItemsByIds, isNoId, isSameValue } from '@app/common/records';
import type { OrgFilter } from '@app/domain/management/org-filter';
import type { PageRecord } from '@app/domain/schedule/page-record';
import { type OffsetTool, timesForSending } from '@app/domain/schedule/quarter-hours';
import { rangeText, type ShiftLine } from '@app/domain/schedule/shift-lines';
import type { Choice } from '@app/domain/session/choice';

type Id = Choice['value'];

/** The status of schedules with open shifts. */
const WITH_OPEN_SHIFTS = 85;

/**
 * The open shifts of a store's week, with the filter for them. The record is sent back as the next request. Misspelt
 * names are the portal's.
 */
export interface VirtualWeek extends OrgFilter {
  selectWeekFirstDayStr?: string | null;
  virturlScheduleListForSup?: VirtualRow[] | null;
  showLockMsg?: boolean | null;
  /** The shift to open; null asks for a new one. */
  selectedVirScheduleId?: number | null;
}

export interface VirtualRow {
  indivScheduleId: number;
  /** Whether the shift is open for bids. */
  posted?: boolean;
  startDate: string;
  /** "9:00 AM - 5:30 PM" */
  schTimeStr?: string | null;
  orgName?: string;
  ejcName?: string;
  totalBids?: number;
  bidActionByTime?: string | null;
  bidPostId?: number | null;
  canManuallyPost?: boolean;
  selected?: boolean;
}

/** An open shift in its form. */
export interface VirtualShift extends PageRecord {
  /** Null for a new one. */
  virtualScheduleId?: number | null;
  virtaulSchedule?: { posted?: boolean } | null;
  selectWeekStartDateStr?: string;
  daysItems?: Choice[] | null;
  selectedDayIndexArray?: Id[] | null;
  startOffsetTool?: OffsetTool | null;
  endOffsetTool?: OffsetTool | null;
  /** The departments on offer. */
  virSubDeptItems?: Choice[] | null;
  virtualSubDeptId?: Id | null;
  /** The labor tasks on offer. */
  virEjcItems?: Choice[] | null;
  virtualEjcId?: Id | null;
  virJobCodeItems?: Choice[] | null;
  virtualJobCodeId?: Id | null;
  applyJobCode2VirtualSchedule?: boolean;
  /** The tasks and job codes of each department. */
  orgLaborJobMapping?:
    { subDeptId: Id; virEjcItems?: Choice[] | null; virJobCodeItems?: Choice[] | null }[] | null;
  canManuallyPost?: boolean;
}

/** Selects the department that the portal suggests, unless departments are selected already. */
export function withFirstDepartment(week: VirtualWeek): VirtualWeek {
  const { selectedDeptId: first, selectedDeptIdList: chosen } = week;
  return isNoId(first) || chosen?.length ? week : { ...week, selectedDeptIdList: [first] };
}

export interface VirtualDay {
  date: Date;
  rows: VirtualRow[];
}

/** The request for the open shifts of a week. `day` is any day of it, as text of the date control. */
export function weekQuery(week: VirtualWeek, day: string): VirtualWeek {
  return {
    ...week,
    scheduleStatusId: WITH_OPEN_SHIFTS,
    selectWeekFirstDayStr: formatDate(getWeekStart(parseIonDate(day))),
  };
}

/** The days of a week with either their posted or their unposted shifts. Days without any are left out. */
export function virtualDays(week: VirtualWeek, day: string, posted: boolean): VirtualDay[] {
  const rows = (week.virturlScheduleListForSup ?? [])
    .filter((row) => !!row.posted === posted)
    .map((row) => ({ row, date: readDate(row.startDate) }));
  return sevenDaysFrom(getWeekStart(parseIonDate(day)))
    .map((date) => ({
      date,
      rows: rows.filter((one) => isToday(one.date, date)).map(({ row }) => row),
    }))
    .filter((one) => one.rows.length);
}

export function virtualLine({ schTimeStr, orgName, ejcName, posted }: VirtualRow): ShiftLine {
  const place = posted ? [orgName] : [orgName, ejcName];
  return {
    kind: 'own',
    time: rangeText(schTimeStr),
    details: [],
    place: place.filter(Boolean).join(' - '),
  };
}

/** Whether a shift can be selected together with others. One that must not be posted can only be opened alone. */
export function canBeTicked({ posted, canManuallyPost }: VirtualRow): boolean {
  return !!posted || canManuallyPost !== false;
}

/** The week with only these shifts selected. */
export function withMarked(week: VirtualWeek, ids: ReadonlySet<number>): VirtualWeek {
  const rows = week.virturlScheduleListForSup ?? [];
  return {
    ...week,
    virturlScheduleListForSup: rows.map((row) => ({
      ...row,
      selected: ids.has(row.indivScheduleId),
    })),
  };
}

/** The form for another department. The labor task is cleared, the job code only if the new department lacks it. */
export function withDepartment(shift: VirtualShift, department: Id): VirtualShift {
  const lists = shift.orgLaborJobMapping?.findLast(({ subDeptId }) =>
    isSameValue(subDeptId, department),
  );
  const { virEjcItems, virJobCodeItems } = lists ?? shift;
  const [jobCode] = getItemsByIds(virJobCodeItems, shift.virtualJobCodeId);
  return {
    ...shift,
    virtualSubDeptId: department,
    virtualEjcId: null,
    virEjcItems,
    virtualJobCodeId: jobCode?.value ?? null,
    virJobCodeItems,
  };
}

/** The chosen weekdays by their values in `daysItems`: one list can have them as texts, the other as numbers. */
export function chosenDays({ daysItems, selectedDayIndexArray }: VirtualShift): ReadonlySet<Id> {
  return new Set(getItemsByIds(daysItems, selectedDayIndexArray ?? []).map(({ value }) => value));
}

/** A copy to send: the portal expects the days in a list of their own, separate from the times. */
export function virtualForSending(shift: VirtualShift, days: ReadonlySet<Id>): VirtualShift {
  const { startOffsetTool: start, endOffsetTool: end, ...sent } = timesForSending(shift);
  return {
    ...sent,
    startOffsetTool: start && { ...start, offsetDay: 0 },
    endOffsetTool: end && { ...end, offsetDay: 0 },
    selectedDayIndexArray: (shift.daysItems ?? [])
      .map(({ value }) => value)
      .filter((day) => days.has(day)),
  };
}
