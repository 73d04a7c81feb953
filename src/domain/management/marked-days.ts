import { formatIonDate } from '@app/common/dates/control-texts';
import { parseDate } from '@app/common/dates/reading';
import type { RequestedDay } from './request-detail';

/** The days of a request for the month calendar. An entry without a date marks none. */
export function markedDays(days: readonly RequestedDay[] | null | undefined): Map<string, string> {
  const dated = (days ?? []).filter(({ dayDateStr }) => dayDateStr);
  return new Map(
    dated.map(({ dayDateStr, dayHours }) => [
      formatIonDate(parseDate(dayDateStr)),
      String(dayHours ?? ''),
    ]),
  );
}
