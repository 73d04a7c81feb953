import { getWeekStart } from '@app/common/dates/calendar';
import { parseDate } from '@app/common/dates/reading';
import { isNoId, isSameValue } from '@app/common/records';
import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';
import { byName, type TaFilterData } from './timesheet-filter';

/** Something about a day's punches that a supervisor must decide. */
export interface TaException {
  exceptionId: number;
  exceptionStr: string;
  severityId?: number;
  approved?: boolean | null;
  associateId: number;
  associateName: string;
  dayId: number;
  dateStr: string;
}

export interface TaExceptionWeek {
  selectedWeekDayStr?: string | null;
  taExceptionsPending?: number | null;
}

export interface TaExceptionsSlice {
  ready: boolean;
  /** Names the week that is shown; nothing where the portal was not asked. */
  filterData: TaFilterData | null;
  pendingCount: number;
  /** The pending exceptions, newest first. */
  pendingExceptions: TaException[];
  /** The other weeks with pending exceptions. */
  otherWeeks: TaExceptionWeek[];
}

/** The first capability level at which the portal has exceptions. */
export const MIN_LEVEL_FOR_EXCEPTIONS = 23;

/** The portal's filter. If nothing is selected, the first store and all departments are. */
export function completeFilter(filter: TaFilterData, credential: Credential): TaFilterData {
  const departments = filter.deptItems ?? [];
  return {
    ...filter,
    credential,
    selectedStoreId: isNoId(filter.selectedStoreId)
      ? filter.storeItems?.[0]?.value
      : filter.selectedStoreId,
    selectedDeptIds: filter.selectedDeptIds?.length
      ? filter.selectedDeptIds
      : departments.map(({ value }) => value),
  };
}

/** Sets the list of associates, sorted by name. The first one in the portal's order is selected by default. */
export function withAssociates(filter: TaFilterData, associates: readonly Choice[]): TaFilterData {
  return {
    ...filter,
    selectedAssociateId: isNoId(filter.selectedAssociateId)
      ? associates[0]?.value
      : filter.selectedAssociateId,
    employeeItems: byName(associates),
  };
}

export function isPending({ approved }: TaException): boolean {
  return !isSameValue(approved, true);
}

/** A week with pending exceptions, to show instead of a current week without any. */
export function weekWithPending(weeks: readonly TaExceptionWeek[]): string | undefined {
  const pending = weeks.filter(({ taExceptionsPending }) => (taExceptionsPending ?? 0) > 0);
  if (!pending.length) return undefined;
  const named = pending.find(({ selectedWeekDayStr }) => !!selectedWeekDayStr) ?? weeks[0];
  return named.selectedWeekDayStr || undefined;
}

export function buildTaExceptionsSlice(
  filterData: TaFilterData,
  weeks: readonly TaExceptionWeek[],
  exceptions: readonly TaException[],
): TaExceptionsSlice {
  const pending = exceptions.filter(isPending);
  const shown = weekOf(filterData);
  const waiting = weeks.filter(({ taExceptionsPending }) => taExceptionsPending);
  const counted = waiting.find((week) => weekOf(week) === shown)?.taExceptionsPending;
  return {
    ready: true,
    filterData,
    pendingCount: pending.length || (counted ?? 0),
    pendingExceptions: pending.sort((one, other) => dayOf(other) - dayOf(one)),
    otherWeeks: waiting.filter((week) => week.selectedWeekDayStr && weekOf(week) !== shown),
  };
}

/** The start of a week. The portal can identify a week by any of its days. */
function weekOf({ selectedWeekDayStr }: Pick<TaExceptionWeek, 'selectedWeekDayStr'>): number {
  return getWeekStart(parseDate(selectedWeekDayStr)).getTime();
}

const dayOf = ({ dateStr }: TaException): number => parseDate(dateStr).getTime();

export function emptyTaExceptionsSlice(ready: boolean): TaExceptionsSlice {
  return {
    ready,
    filterData: null,
    pendingCount: 0,
    pendingExceptions: [],
    otherWeeks: [],
  };
}
