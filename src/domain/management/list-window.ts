import { addDayToDate } from '@app/common/dates/calendar';
import { formatIonDate, parseIonDate } from '@app/common/dates/control-texts';
import { formatDate } from '@app/common/dates/display';
import { parseDate } from '@app/common/dates/reading';
import { serverLevel } from '@app/common/server-level';
import type { RequestListData } from '@app/domain/requests/request-list';
import { withSingleValues } from '@app/domain/requests/request-query';

/** The capability level of a portal that does not report one. */
export const LEVEL_WHEN_ABSENT = 12;
/** The first level at which a list may have no last day. */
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

/** The list for these days. Without a last day it is open-ended. */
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

/** Moves both ends by whole months. A day that the new month lacks, such as the 31st, runs on into the next month. */
export function movedWindow(window: readonly string[], months: number): string[] {
  return window.map((day) => {
    const date = parseIonDate(day);
    date.setMonth(date.getMonth() + months);
    return formatIonDate(date);
  });
}

/**
 * The first query of a list, made from the data that its opener passed. The entries are left out, since they don't
 * match the query yet.
 */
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
