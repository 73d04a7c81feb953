import { addDayToDate } from '@app/common/dates/calendar';
import { formatIonDate, parseIonDate } from '@app/common/dates/control-texts';
import { formatDate } from '@app/common/dates/display';
import { parseDate } from '@app/common/dates/reading';
import { serverLevel } from '@app/common/server-level';
import type { RequestListData } from '@app/domain/requests/request-list';
import { withSingleValues } from '@app/domain/requests/request-query';

/** What a portal that names no capability level can do. */
export const LEVEL_WHEN_ABSENT = 12;
/** From this level a list may have no last day. */
const MIN_LEVEL_FOR_OPEN_END = 21;

export const hasOpenEnd = () => serverLevel(LEVEL_WHEN_ABSENT) >= MIN_LEVEL_FOR_OPEN_END;

/** The days that a supervisor's list covers, as control texts: the first and, where there is one, the last. */
export function windowOf(
  { startDate, endDate }: Pick<RequestListData, 'startDate' | 'endDate'>,
  today = new Date(),
): string[] {
  const first = startDate ? parseDate(startDate) : addDayToDate(today, -7);
  const last = endDate ? parseDate(endDate) : hasOpenEnd() ? [] : addDayToDate(today, 60);
  return [first, last].flat().map(formatIonDate);
}

/** Without a last day the list has none, whatever it had before. */
export function withWindow(
  data: RequestListData,
  [first, last]: readonly string[],
): RequestListData {
  const text = (day?: string) => (day ? formatDate(parseIonDate(day)) : '');
  return { ...data, startDate: text(first), endDate: text(last) };
}

/** A range of which only one day was picked is that day. */
export function pickedWindow([first, last = first]: readonly string[]): string[] {
  return [first, last];
}

/** Both ends keep their day of the month; one that a month lacks runs on into the next. */
export function movedWindow(window: readonly string[], months: number): string[] {
  return window.map((day) => {
    const date = parseIonDate(day);
    date.setMonth(date.getMonth() + months);
    return formatIonDate(date);
  });
}

/** What an opener brought, as the first query of a list. Its entries do not follow the query yet. */
export function openedList(data: RequestListData): RequestListData {
  const query = hasOpenEnd() ? data : withSingleValues(data);
  return withWindow(
    {
      ...query,
      sortById: data.sortById ?? 0,
      orgSelector: undefined,
      mpagingDataList: [],
      mSpecificPageDataList: [],
    },
    windowOf(data),
  );
}
