import { formatIonDate } from '@app/common/dates/control-texts';
import { parseDate } from '@app/common/dates/reading';
import type { RequestListItem } from '@app/domain/requests/request-list';

/** The length of the date that begins `scheduleStartEndTimeStr`, with the blank after it. */
export const DATE_LENGTH = 9;

export interface BidDateGroup {
  date: Date;
  bids: RequestListItem[];
}

/** The posted shifts by their days, the earliest first. */
export function bidsByDate(bids: readonly RequestListItem[]): BidDateGroup[] {
  const days = new Map<string, BidDateGroup>();
  for (const bid of bids) {
    const date = dateOf(bid);
    const day = days.get(formatIonDate(date)) ?? { date, bids: [] };
    days.set(formatIonDate(date), { date, bids: [...day.bids, bid] });
  }
  return [...days.values()].sort((one, other) => +one.date - +other.date);
}

function dateOf({ mbidPost, mrequest, virtualSchedule }: RequestListItem): Date {
  return parseDate(
    mbidPost?.scheduleStartFullDateStr ||
      mrequest?.startTime ||
      virtualSchedule?.startDate ||
      mbidPost?.scheduleStartEndTimeStr?.slice(0, DATE_LENGTH),
  );
}
