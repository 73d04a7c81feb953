import { addDayToDate } from '@app/common/dates/calendar';
import { formatDate } from '@app/common/dates/display';
import { parseDate } from '@app/common/dates/reading';
import type { ManageNewsListData } from './manage-news';
import { ALL } from './message-board';

const DAYS_AHEAD = 7;

/** What the portal leaves open is filled in: every status, from today for a week. */
export function completedQuery(query: ManageNewsListData, today = new Date()): ManageNewsListData {
  const { startDate, endDate, status } = query;
  return {
    ...query,
    startDate: formatDate(startDate ? parseDate(startDate) : today),
    endDate: formatDate(endDate ? parseDate(endDate) : addDayToDate(today, DAYS_AHEAD)),
    status: status ?? ALL,
  };
}
