import { isSameValue } from '@app/common/records';
import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';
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

/** A request inside its list entry. Its kinds share these fields; later screens know the others. */
export interface RequestRecord {
  requestId?: number;
  requestTypeId?: number | string;
  requestTypeDesc?: string;
  /** P and PA pending, A approved, D and DE denied. */
  requestStatusCode?: string;
  requestStatusDesc?: string;
  startDate?: string;
  endDate?: string;
  submittedDate?: string;
  associateName?: string;
  canApprove?: boolean | number | string | null;
  canAccepted?: boolean | number | string | null;
  canDeny?: boolean | number | string | null;
  canDenied?: boolean | number | string | null;
}

export interface RequestListItem {
  /** 1 where the user has asked; anything else came from a colleague. */
  requestFrom?: number | string;
  /** Which of the records below holds the request: 1 to 4, in their order. */
  requestSource?: number | string;
  mrequest?: RequestRecord | null;
  mScheduleRequest?: RequestRecord | null;
  mScheduleShareRequest?: RequestRecord | null;
  mScheduleEditRequest?: RequestRecord | null;
  isBidRequest?: boolean;
}

/** A question for requests and its answer in one: it goes back with another choice as the next question. */
export interface RequestListData extends PortalReply {
  credential?: Credential;
  startDate?: string;
  endDate?: string;
  /** One kind and one status below level 20, several from there on. */
  requestTypeId?: number | string | null;
  statusId?: number | string | null;
  requestTypeIds?: (number | string)[] | null;
  statusIds?: (number | string)[] | null;
  viewByDate?: number | string | null;
  requestFrom?: number | string | null;
  page?: number | null;
  requestTypeItems?: Choice[];
  statusItems?: Choice[];
  mSpecificPageDataList?: RequestListItem[];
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

/** The request that an entry stands for. */
export function requestOf(item: RequestListItem): RequestRecord | undefined {
  return item[SOURCES[item.isBidRequest ? 0 : Number(item.requestSource) - 1]] ?? undefined;
}

export function countSubmittedReceived(items: readonly RequestListItem[] | null = []): {
  submittedCount: number;
  receivedCount: number;
} {
  const submittedCount = (items ?? []).filter(isSubmittedRequest).length;
  return { submittedCount, receivedCount: (items ?? []).length - submittedCount };
}
