/*
 * Turns the home screen's reply into counts of approved, pending and denied requests. The
 * capability level picks the source: below the limit, the portal's own three totals become one
 * entry without a tab. From the limit on, the request list is split in two and each part is
 * tallied by status code.
 */
import type { PortalReply } from '@app/domain/portal/portal-reply';
import {
  isSubmittedRequest,
  type RequestListData,
  type RequestListItem,
  requestOf,
} from '@app/domain/requests/request-list';

/** The first capability level at which the app itself counts submitted and received requests. */
export const MIN_LEVEL_FOR_OWN_COUNTS = 23;

export interface EssHomeData extends PortalReply {
  scheduleData?: { selectWeekFirstDayStr?: string } | null;
  myRequests?: RequestListData | null;
  approvedCount?: number;
  pendingCount?: number;
  deniedCount?: number;
}

export type RequestTab = 'submitted' | 'received';

/** The heading above the counts of each tab. */
export const REQUEST_TITLES: Record<RequestTab, string> = {
  submitted: 'dashboard.dashboardNewMain.MySubmittedRequests',
  received: 'schedule.receivedRequests',
};

export interface RequestCounts {
  /** Undefined if the portal does not distinguish submitted and received requests. */
  tab?: RequestTab;
  approved: number;
  pending: number;
  denied: number;
}

export function requestCounts(data: EssHomeData, level: number): RequestCounts[] {
  if (level < MIN_LEVEL_FOR_OWN_COUNTS) {
    const { approvedCount, pendingCount, deniedCount } = data;
    // Counts that are absent or null become 0, so a reply without totals still gives one entry.
    return [{ approved: approvedCount ?? 0, pending: pendingCount ?? 0, denied: deniedCount ?? 0 }];
  }
  const items = data.myRequests?.mSpecificPageDataList ?? [];
  // Whatever does not pass as submitted counts as received, so the two tabs together cover the
  // whole list.
  const received = items.filter((item) => !isSubmittedRequest(item));
  return [count('submitted', items.filter(isSubmittedRequest)), count('received', received)];
}

function count(tab: RequestTab, items: readonly RequestListItem[]): RequestCounts {
  // A row without a status code is read as '', which matches none of the codes below and so adds
  // to no count.
  const having = (...codes: string[]) =>
    items.filter((item) => codes.includes(requestOf(item)?.requestStatusCode ?? '')).length;
  return { tab, approved: having('A'), pending: having('P', 'PA'), denied: having('D', 'DE') };
}
