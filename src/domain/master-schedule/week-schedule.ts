import { parseDate } from '@app/common/dates/reading';
import { getItemsByIds, isSameValue } from '@app/common/records';
import type { PageRecord } from '@app/domain/schedule/page-record';
import { namedWeek } from '@app/domain/schedule/named-week';
import { getShiftDuration } from '@app/domain/schedule/quarter-hours';
import {
  MIN_LEVEL_FOR_NET_DURATION,
  type ShiftDisplay,
  type ShiftLine,
  timeRange,
} from '@app/domain/schedule/shift-lines';
import type { Choice } from '@app/domain/session/choice';

type Id = Choice['value'];

/** One associate's week, with the filter for it. The record is sent back as the next request. */
export interface WeekSchedule extends PageRecord {
  storeItems?: Choice[] | null;
  selectedStoreId?: Id | null;
  deptItems?: Choice[] | null;
  selectedDeptId?: Id | null;
  subDeptItems?: Choice[] | null;
  selectedSubDeptIdList?: Id[] | null;
  /** False where the store plans by sub-department. */
  viewLevelIsDept?: boolean | null;
  /** Any day of the week to show. */
  selectedDateForWallScheduleStr?: string | null;
  associateSelectItemList?: Choice[] | null;
  selectHrId?: Id | null;
  selectHrName?: string | null;
  /** The shifts of each day of the shown week. */
  weeklyScheduleInfo?: (WeekRow[] | null)[] | null;
  weeklyDailyTotalHoursList?: (number | string | null)[] | null;
  showLockMsg?: boolean | null;
  canAddEmptyShift?: boolean | null;
}

export interface WeekRow {
  masterScheduleGroupId: number;
  /** "9:00 AM-5:30 PM", after "SCH: " on some portals. */
  timeDistance?: string | null;
  orgName?: string | null;
  /** The net length as the portal writes it. */
  schDurationStr?: string | null;
  /** In quarter hours. */
  startOffset?: number | null;
  endOffset?: number | null;
  costDollarStr?: string | null;
  /** Whether the shift is from another schedule. */
  isShared?: boolean | null;
}

/** The departments of a store, or the sub-departments of a department. */
export interface ChildOrgs extends PageRecord {
  showOrgSelector?: boolean;
  childOrgItems?: Choice[] | null;
}

export interface WeekDay {
  date: Date;
  rows: WeekRow[];
  /** Whether the day is marked. Shared shifts alone don't mark it. */
  isMarked: boolean;
}

export function shownDays(week: WeekSchedule, weekOption: string | undefined): WeekDay[] {
  const { selectedDateForWallScheduleStr, weeklyScheduleInfo } = week;
  return namedWeek(parseDate(selectedDateForWallScheduleStr), weekOption).map((date, index) => {
    const rows = weeklyScheduleInfo?.[index] ?? [];
    return { date, rows, isMarked: rows.some(({ isShared }) => !isShared) };
  });
}

/** Selects the store or the department if there is only one. */
export function withOnlyChoices(week: WeekSchedule): WeekSchedule {
  const only = (items?: Choice[] | null) => (items?.length === 1 ? items[0].value : undefined);
  return {
    ...week,
    selectedStoreId: only(week.storeItems) ?? week.selectedStoreId,
    selectedDeptId: only(week.deptItems) ?? week.selectedDeptId,
  };
}

/** The filter for another department, without the sub-departments and the associate of the former one. */
export function inDepartment(
  week: WeekSchedule,
  selectedDeptId: Id | null | undefined,
): WeekSchedule {
  return {
    ...week,
    selectedDeptId,
    selectedSubDeptIdList: [],
    subDeptItems: [],
    selectHrId: null,
    selectHrName: null,
  };
}

/**
 * The filter for another store. Without a list of its own, the store has the same departments. The selected one is kept
 * if the store has it.
 */
export function inStore(
  week: WeekSchedule,
  selectedStoreId: Id | null | undefined,
  departments: Choice[] | null | undefined,
): WeekSchedule {
  const deptItems = departments ?? week.deptItems;
  const kept = getItemsByIds(deptItems, week.selectedDeptId)[0]?.value;
  return withOnlyChoices({ ...inDepartment(week, kept ?? null), selectedStoreId, deptItems });
}

/** The name of the selected associate, as the list of employees has it. */
export function chosenEmployee({ associateSelectItemList, selectHrId }: WeekSchedule): string {
  return getItemsByIds(associateSelectItemList, selectHrId)[0]?.label ?? '';
}

export function hasShift({ weeklyScheduleInfo }: WeekSchedule, groupId: unknown): boolean {
  return (weeklyScheduleInfo ?? [])
    .flatMap((rows) => rows ?? [])
    .some(({ masterScheduleGroupId }) => isSameValue(masterScheduleGroupId, groupId));
}

export function weekHours({ weeklyDailyTotalHoursList }: WeekSchedule): number {
  const hours = (weeklyDailyTotalHoursList ?? []).map((ofDay) => Number(ofDay) || 0);
  return Number(hours.reduce((sum, ofDay) => sum + ofDay, 0).toFixed(2));
}

/** The line of a shift without its place, which is shown separately. */
export function rowLine(row: WeekRow, { level, showDollars }: ShiftDisplay): ShiftLine {
  const [start, end = ''] = (row.timeDistance ?? '').replaceAll('SCH: ', '').split('-');
  const duration =
    level >= MIN_LEVEL_FOR_NET_DURATION
      ? row.schDurationStr
      : getShiftDuration(row.startOffset, row.endOffset);
  const details = [duration, showDollars && row.costDollarStr];
  return {
    kind: row.isShared ? 'shared' : 'own',
    time: timeRange(start, end),
    details: details.flatMap((detail) => detail || []),
    place: '',
  };
}
