import { addDayToDate } from '@app/common/dates/calendar';
import { formatIonDate, parseIonDate } from '@app/common/dates/control-texts';
import { formatDate } from '@app/common/dates/display';
import { parseDate } from '@app/common/dates/reading';
import { leavesOut } from '@app/common/records';
import { serverLevel } from '@app/common/server-level';
import type { Choice } from '@app/domain/session/choice';
import type { RequestListData } from './request-list';

/** The first capability level at which a filter can have several types and statuses. */
const MIN_LEVEL_FOR_LISTS = 20;

export type FilterField = 'requestTypeId' | 'statusId';
export type FilterValue = Choice['value'] | Choice['value'][];

export function takesLists(): boolean {
  return serverLevel() >= MIN_LEVEL_FOR_LISTS;
}

/** The selected values of a filter field. Older portals have a single value, with 0 for all. */
export function filterValue(data: RequestListData, field: FilterField): FilterValue {
  return takesLists() ? (data[`${field}s`] ?? []) : (data[field] ?? 0);
}

export function withFilter(
  data: RequestListData,
  field: FilterField,
  value: FilterValue,
): RequestListData {
  return { ...data, [Array.isArray(value) ? `${field}s` : field]: value };
}

/** Whether the filter excludes any types, statuses or people. */
export function isNarrowed(data: RequestListData): boolean {
  return (
    leavesOut(data.requestTypeItems, filterValue(data, 'requestTypeId')) ||
    leavesOut(data.statusItems, filterValue(data, 'statusId')) ||
    leavesOut(data.requestFromType, data.requestFrom)
  );
}

export function withStatus(data: RequestListData, statusId: number): RequestListData {
  return withFilter(data, 'statusId', takesLists() ? [statusId] : statusId);
}

/** The period as control texts: its first day and, where there is one, its last. */
export function periodOf({ startDate, endDate }: RequestListData): string[] {
  return [startDate, ...(endDate ? [endDate] : [])].map((day) => formatIonDate(parseDate(day)));
}

/** The query for another period. An undefined end keeps the current one, an empty end removes it. */
export function withPeriod(
  data: RequestListData,
  [start, end]: readonly string[],
): RequestListData {
  const text = (day: string) => formatDate(parseIonDate(day));
  return {
    ...data,
    startDate: text(start),
    ...(end !== undefined && { endDate: end && text(end) }),
  };
}

/**
 * The first query of the list, made from the opener's parameters. The option "all", which the portal sends last, is
 * moved to the top.
 */
export function firstQuery(data: RequestListData, today = new Date()): RequestListData {
  const types = data.requestTypeItems ?? [];
  const query = { ...data, requestTypeItems: [...types.slice(-1), ...types.slice(0, -1)] };
  if (takesLists()) return withPeriod(query, periodOf(data));
  const period = [-7, 60].map((days) => formatIonDate(addDayToDate(today, days)));
  return withPeriod(withSingleValues(query), period);
}

export function withSingleValues(data: RequestListData): RequestListData {
  return { ...data, requestTypeId: data.requestTypeId ?? 0, statusId: data.statusId ?? 0 };
}

/** Sorts the types by character code, so upper case comes first. */
export function withSortedTypes(data: RequestListData): RequestListData {
  const requestTypeItems = [...(data.requestTypeItems ?? [])].sort(
    (one, other) => Number(one.label > other.label) - Number(one.label < other.label),
  );
  return { ...data, requestTypeItems };
}
