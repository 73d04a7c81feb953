import { parseDate } from '@app/common/dates/reading';
import { isNoId, isNullOrEmpty, isSameValue, leavesOut } from '@app/common/records';
import { RequestStatusId } from '@app/domain/requests/request-list';
import { namedWeek } from '@app/domain/schedule/named-week';
import { idsOf, type OrgFilter, type OrgId } from './org-filter';
import type { PendingTimeOff, TimeOffFilter, TimeOffRequest, TimeOffWeek } from './time-off';

/** Whether a list shows approved requests. With any other status it shows pending ones. */
export function isApprovedList(statusId: unknown): boolean {
  return isSameValue(statusId, RequestStatusId.Approved);
}

export function timeOffDays(
  { selectWeekStartDateStr }: TimeOffFilter,
  weekOption: string | undefined,
): Date[] {
  return namedWeek(parseDate(selectWeekStartDateStr), weekOption);
}

/** The filter fields of a week, without its requests. */
export function filterOf(week: TimeOffFilter): TimeOffFilter {
  return {
    selectedStoreIdList: week.selectedStoreIdList,
    selectedDeptIdList: week.selectedDeptIdList,
    selectedSubDeptIdList: week.selectedSubDeptIdList,
    selectedRequestTypeIds: week.selectedRequestTypeIds,
    selectedRequestStatusIds: week.selectedRequestStatusIds,
    selectedReportsRange: week.selectedReportsRange,
    selectWeekStartDateStr: week.selectWeekStartDateStr,
    scheduleWeekStr: week.scheduleWeekStr,
    isWeekManuallySelected: week.isWeekManuallySelected === true,
    requestTypeItemFilterList: week.requestTypeItemFilterList,
    requestStatusItemFilterList: week.requestStatusItemFilterList,
    reportsRangeItems: week.reportsRangeItems,
  };
}

/** Applies the filter of another week to the week that the portal chose. */
export function narrowedAs(week: TimeOffWeek, other: TimeOffFilter | null): TimeOffWeek {
  const { selectWeekStartDateStr, scheduleWeekStr, isWeekManuallySelected, ...choices } = filterOf(
    other ?? {},
  );
  const made = Object.entries(choices).filter(([, value]) => !isNullOrEmpty(value));
  return { ...week, ...Object.fromEntries(made), isWeekManuallySelected: false };
}

/** Whether any filter is set that hides requests. The reports range hides none. */
export function isNarrowed(filter: TimeOffFilter): boolean {
  return [
    filter.selectedStoreIdList,
    filter.selectedDeptIdList,
    filter.selectedSubDeptIdList,
    filter.selectedRequestTypeIds,
    filter.selectedRequestStatusIds,
  ].some((ids) => ids?.length);
}

/**
 * Whether the filter hides any request. Initially all stores and departments on offer are selected, so selected ids
 * alone don't mean that.
 */
export function hidesRequests(filter: TimeOffFilter, orgs: OrgFilter | null): boolean {
  return (
    leavesOut(orgs?.storeItems, filter.selectedStoreIdList) ||
    leavesOut(orgs?.deptItems, filter.selectedDeptIdList) ||
    leavesOut(orgs?.subDeptItems, filter.selectedSubDeptIdList) ||
    leavesOut(filter.requestTypeItemFilterList, filter.selectedRequestTypeIds) ||
    leavesOut(filter.requestStatusItemFilterList, filter.selectedRequestStatusIds)
  );
}

export function hasPending({ selectedEmployeeweeklyDataList, weeklyPending }: TimeOffWeek) {
  return !!selectedEmployeeweeklyDataList?.length || countsOf(weeklyPending).some(Boolean);
}

/** One number for each day, whatever the portal leaves out. */
export function countsOf(counts: TimeOffWeek['weeklyPending']): number[] {
  return Array.from({ length: 7 }, (_, day) => Number(counts?.[day]) || 0);
}

/** The week's pending requests by day, without those that the calendar lists already. */
export function otherPending(
  { pendingWeeklyDataList }: TimeOffWeek,
  listed: readonly TimeOffRequest[] | null | undefined,
): PendingTimeOff[][] {
  const isListed = ({ requestId }: PendingTimeOff) =>
    !isNullOrEmpty(requestId) && !!listed?.some((one) => isSameValue(one.requestId, requestId));
  return Array.from({ length: 7 }, (_, day) =>
    (pendingWeeklyDataList?.[day] ?? []).filter((entry) => !isListed(entry)),
  );
}

/** The stores and departments on offer, with the selection of the last visit or else the portal's. */
export function chosenOrgs(orgs: OrgFilter, filter: TimeOffFilter): OrgFilter {
  const one = (id: OrgId | null | undefined) => (isNoId(id) ? [] : [id]);
  const first = (...lists: OrgId[][]) => lists.find((ids) => ids.length) ?? [];
  return {
    ...orgs,
    selectedStoreIdList: first(
      idsOf(filter.selectedStoreIdList),
      idsOf(orgs.selectedStoreIdList),
      one(orgs.selectedStoreId),
    ),
    selectedDeptIdList: first(
      idsOf(filter.selectedDeptIdList),
      idsOf(orgs.selectedDeptIdList),
      one(orgs.selectedDeptId),
    ),
    selectedSubDeptIdList: first(
      idsOf(filter.selectedSubDeptIdList),
      idsOf(orgs.selectedSubDeptIdList),
    ),
  };
}
