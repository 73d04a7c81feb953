import type { AnalyticsOption } from '@app/domain/analytics/payloads';
import { dateText, readDateText } from '../../dates';
import type { LoggedInContext } from '../../operations';
import { type Store, STORE_MANAGER } from '../../store';

export type Days = [first: Date, last: Date];

export function optionsOf(records: readonly { id: number; name: string }[]): AnalyticsOption[] {
  return records.map(({ id, name }) => ({ id: `${id}`, label: name }));
}

/** The requested department, or all of them. */
export function departmentsFor({ company }: Store, id: string | null | undefined): number[] {
  const all = company.departments.map((department) => department.id);
  return all.includes(Number(id)) ? [Number(id)] : all;
}

/** The days that two texts name, no later than today; undefined where one is missing. */
export function askedDays(
  texts: (string | null | undefined)[],
  { store, session }: LoggedInContext,
): Days | undefined {
  const [first, last] = texts.map((text) => readDateText(text ?? '', session.person));
  if (Number.isNaN(+first + +last)) return undefined;
  return [first, new Date(Math.min(+last, +store.day(0)))];
}

export function rangeTexts([first, last]: Days, { session }: LoggedInContext) {
  return {
    dateRangeStart: dateText(first, session.person),
    dateRangeEnd: dateText(last, session.person),
  };
}

/** Why this person may not see the figures of these days; undefined if they may. */
export function refusalOf(days: Days, context: LoggedInContext): string | undefined {
  const isManager = context.session.person.position >= STORE_MANAGER;
  return isManager ? faultOfDays(days, context) : 'You may not see the figures of the store.';
}

export function faultOfDays([first, last]: Days, { store }: LoggedInContext): string | undefined {
  if (first > store.day(0)) return 'There are no figures yet for these days.';
  return first > last ? 'The start date lies after the end date.' : undefined;
}
