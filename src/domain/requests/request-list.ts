import { isSameValue } from '@app/common/records';
import type { PostWithBids } from '@app/domain/management/bid-request';
import type { EasRequest } from '@app/domain/management/request-detail';
import type { RequestTab } from '@app/domain/schedule/ess-home';
import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';
import type { OrgSelector } from '@app/domain/session/profile-operations';
import type { PortalReply } from '@app/domain/portal/portal-reply';

export const RequestTypeCode = {
  TimeOff: 1,
  Availability: 2,
  Relinquish: 4,
  ShiftBid: 6,
  AdditionalWork: 9,
  AddRole: 10,
  MissingPunch: 12,
  PTO: 13,
  Benefit: 15,
  Replace: 16,
  Swap: 17,
  PersonalDay: 18,
  ShareSchedule: 21,
  Gig: 22,
} as const;

const ICONS: Partial<Record<number, string>> = {
  [RequestTypeCode.Availability]: 'Availability',
  [RequestTypeCode.Relinquish]: 'Relinquish',
  [RequestTypeCode.MissingPunch]: 'Time',
  [RequestTypeCode.PTO]: 'Vacation',
  [RequestTypeCode.Replace]: 'Replace',
  [RequestTypeCode.Swap]: 'Swap',
  [RequestTypeCode.ShareSchedule]: 'Share-Schedule',
  [RequestTypeCode.Gig]: 'Gig',
};

/** The status ids that filters use. Requests have a letter instead. */
export const RequestStatusId = { All: 0, Approved: 1, Denied: 2, Pending: 3 } as const;

export const RequestSource = { Request: 1, Schedule: 2, Share: 3, ScheduleEdit: 4 } as const;

export type Flag = boolean | number | string | null;

/** One line of a request's message history. */
export interface RequestMessage {
  msgTime?: string;
  content?: string;
}

/** A request inside its list entry. Each source fills some of these fields. */
export interface RequestRecord {
  requestId?: number;
  /** Replaces `requestId` in requests between colleagues. */
  id?: number;
  requestTypeId?: number | string;
  requestTypeDesc?: string;
  /** P and PA pending, A approved, D and DE denied, C canceled. */
  requestStatusCode?: string;
  requestStatusDesc?: string;
  associateName?: string;
  orgName?: string;
  reasonDesc?: string;
  submitDateStr?: string;
  actionByDateStr?: string;
  actionByDate?: string;
  transientRequestLogList?: RequestMessage[] | null;
  /** The first and the last day. */
  startCalendarStartDateStr?: string;
  endCalendarStartDateStr?: string;
  /** The start and the end of a shift: "Sat 05/18/2024 09:00 AM". */
  startDateStr?: string;
  endDateStr?: string;
  /** The colleague who is asked to take the shift. */
  newTakerHrName?: string;
  /** A request to share a schedule has these three in place of type, dates and status. */
  requestTypeShowName?: string;
  showTitle?: string;
  requestStatusShowName?: string;
  canApprove?: Flag;
  canAccepted?: Flag;
  canDeny?: Flag;
  canDenied?: Flag;
}

export interface RequestListItem {
  /** 1 for the user's own request; all else is from a colleague. */
  requestFrom?: number | string;
  /** Which of the records below has the request, counted from 1. */
  requestSource?: number | string;
  mrequest?: EasRequest | null;
  mScheduleRequest?: RequestRecord | null;
  mScheduleShareRequest?: RequestRecord | null;
  mScheduleEditRequest?: RequestRecord | null;
  /** A bid has its request in `mrequest`. */
  isBidRequest?: boolean;
  mbidPost?: PostWithBids | null;
  pendingTime?: string;
  /** The remaining time for bids. */
  remainTime?: string;
  /** The open shift of a bid that has no post. */
  virtualSchedule?: { startDate?: string } | null;
}

/** A list of requests and the filter for it. The record is sent back with a changed filter to get another list. */
export interface RequestListData extends PortalReply {
  credential?: Credential;
  startDate?: string;
  endDate?: string | null;
  /** One kind and one status below level 20, several from there on. */
  requestTypeId?: number | string | null;
  statusId?: number | string | null;
  requestTypeIds?: (number | string)[] | null;
  statusIds?: (number | string)[] | null;
  viewByDate?: number | string | null;
  requestFrom?: number | string | null;
  page?: number | string | null;
  requestTypeItems?: Choice[];
  statusItems?: Choice[];
  requestFromType?: Choice[];
  viewDateType?: Choice[];
  mSpecificPageDataList?: RequestListItem[];

  // Only in the lists of supervisors
  orgSelector?: OrgSelector;
  sortById?: number | string | null;
  sortByItems?: Choice[];
  selectedReportsRange?: number | string | null;
  reportsRangeItems?: Choice[];
  /** The entries as the portal sends them, page by page. */
  mpagingDataList?: RequestListItem[][] | null;
}

export function isSubmittedRequest({ requestFrom }: RequestListItem): boolean {
  return isSameValue(requestFrom, 1);
}

const SOURCES = [
  'mrequest',
  'mScheduleRequest',
  'mScheduleShareRequest',
  'mScheduleEditRequest',
] as const;

/** The request of a list entry. */
export function requestOf(item: RequestListItem): RequestRecord | undefined {
  return item[SOURCES[item.isBidRequest ? 0 : Number(item.requestSource) - 1]] ?? undefined;
}

/** An entry of an unknown source has nothing to show or to open. */
export function listedItems(data?: RequestListData | null): RequestListItem[] {
  return (data?.mSpecificPageDataList ?? []).filter((item) => requestOf(item));
}

/** The dates of a request; only one if it has a single day or no end. */
export function namedDays(request: RequestRecord): string[] {
  const { startCalendarStartDateStr: first, endCalendarStartDateStr: last } = request;
  return [...new Set([first, last])].flatMap((day) => day || []);
}

export function countSubmittedReceived(items: readonly RequestListItem[] | null = []): {
  submittedCount: number;
  receivedCount: number;
} {
  const submittedCount = (items ?? []).filter(isSubmittedRequest).length;
  return { submittedCount, receivedCount: (items ?? []).length - submittedCount };
}

export function requestTypeIcon(typeId: unknown): string {
  return `assets/svg/v20/${ICONS[Number(typeId)] ?? 'Time-Off'}.svg`;
}

/** The color of a status. Lists show unknown codes in green; the home card passes its own color for them. */
export function statusColor(code?: string | null, whenUnknown = 'var(--green)'): string {
  if (code === 'P' || code === 'PA') return 'var(--orange)';
  if (code === 'D' || code === 'DE') return 'var(--red)';
  return code === 'A' ? 'var(--green)' : whenUnknown;
}

export function itemsOfTab(items: readonly RequestListItem[], tab: RequestTab): RequestListItem[] {
  return items.filter((item) => isSubmittedRequest(item) === (tab === 'submitted'));
}

/**
 * Whether the next query can be made from this reply. With dates or organizations that cannot be read, the portal would
 * refuse each further load.
 */
export function isRepeatable({ startDate, endDate, orgSelector }: RequestListData): boolean {
  const orgs = [orgSelector?.selectedOrgLevel, ...(orgSelector?.selectedOrgsList ?? [])];
  return (
    [startDate, endDate].every((day) => typeof (day ?? '') === 'string') &&
    orgs.every((id) => Number.isFinite(Number(id ?? 0)))
  );
}
