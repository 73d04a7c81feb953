import { isSameValue } from '@app/common/records';
import { text } from '@app/common/text';
import type { AnalyticsOption, AnalyticsReply } from './payloads';

/** Both ends as display texts, empty while unknown. */
export interface DayRange {
  dateRangeStart: string;
  dateRangeEnd: string;
}

/** What both dashboards are filtered by. An empty text means no choice: the whole store, for a department. */
export interface AnalyticsFilter extends DayRange {
  periodId: string;
  orgCode: string;
  orgType: string;
}

/** One field of a filter, as a button shows it and its sheet offers it. */
export interface FilterChoice<Filter> {
  /** Keys of the sheet's title and of its button. */
  title: string;
  ok?: string;
  search?: boolean;
  /** None for a field that is only shown. */
  options: readonly { value: string; label: string; disabled?: boolean }[];
  value: string;
  shown: string;
  /** What a new value changes, with the choices that depend on it. */
  change: (value: string) => Partial<Filter>;
}

/** Takes over the store, department and days that the portal's figures are for. */
export function adoptScope<Filter extends AnalyticsFilter>(
  filter: Filter,
  reply: AnalyticsReply,
  isFirstLoad: boolean,
): Filter {
  return {
    ...filter,
    orgCode: String(reply.selectedOrgCode ?? filter.orgCode),
    orgType: adoptNarrowing(filter.orgType, reply.selectedOrgType, isFirstLoad),
    dateRangeStart: reply.dateRangeStart || filter.dateRangeStart,
    dateRangeEnd: reply.dateRangeEnd || filter.dateRangeEnd,
  };
}

/** Takes over the department that the portal names, unless the user has chosen the whole store. */
export function adoptNarrowing(
  chosen: string,
  named: string | null | undefined,
  isFirstLoad: boolean,
): string {
  return isFirstLoad || chosen ? String(named ?? chosen) : chosen;
}

type Options = readonly AnalyticsOption[] | null | undefined;

export function itemsOf(options: Options): { value: string; label: string }[] {
  return (options ?? []).map(({ id, label }) => ({ value: String(id ?? ''), label }));
}

export function labelFor(options: Options, id: string): string {
  return options?.find((option) => isSameValue(option.id, id))?.label ?? '';
}

export function idsOr(ids: readonly string[] | null | undefined, fallback: string[]): string[] {
  const given = ids?.filter(Boolean) ?? [];
  return given.length ? given : [...fallback];
}

/** The text of a key, or the id itself where the portal names one that has no text here. */
export function textOr(key: string, id: string): string {
  const label = text(key);
  return label === key ? id : label;
}
