import { clone } from '@app/common/records';
import { RequestListData, RequestTypeCode } from '@app/domain/requests/request-list';

/** The requests that wait for a supervisor, by kind. */
export interface RequestSummary extends RequestListData {
  bidShiftRequestArray?: unknown[] | null;
  ptoRequestArray?: unknown[] | null;
  timeoffRequestArray?: unknown[] | null;
  availabilityRequestArray?: unknown[] | null;
}

export interface ManageRequestCategory {
  id: string;
  labelKey: string;
  /** Replaces the text of `labelKey`. */
  label?: string;
  count: number;
  requestTypeId: number;
  /** The category lists bids on shifts. */
  isBid?: boolean;
}

export interface ManageRequestsSlice {
  ready: boolean;
  /** The query that each category narrows down. */
  enterRequestListData: RequestListData | null;
  requestListData: RequestListData | null;
  categories: ManageRequestCategory[];
  showByCalendar: boolean;
}

/** All four categories with their numbers of pending requests. */
export function buildManageRequestCategories(
  summary: RequestSummary,
  showByCalendar: boolean,
): ManageRequestsSlice {
  return {
    ready: true,
    enterRequestListData: null,
    requestListData: null,
    showByCalendar,
    categories: [
      {
        id: 'openShifts',
        labelKey: 'sollant.widget.manageRequest.openShifts',
        count: lengthOf(summary.bidShiftRequestArray),
        requestTypeId: RequestTypeCode.ShiftBid,
        isBid: true,
      },
      {
        id: 'paidTimeOff',
        labelKey: 'sollant.widget.manageRequest.paidTimeOff',
        count: lengthOf(summary.ptoRequestArray),
        requestTypeId: RequestTypeCode.PTO,
      },
      {
        id: 'unpaidTimeOff',
        labelKey: 'sollant.widget.manageRequest.unpaidTimeOff',
        count: lengthOf(summary.timeoffRequestArray),
        requestTypeId: RequestTypeCode.TimeOff,
      },
      {
        id: 'availability',
        labelKey: 'sollant.widget.manageRequest.availability',
        count: lengthOf(summary.availabilityRequestArray),
        requestTypeId: RequestTypeCode.Availability,
      },
    ],
  };
}

/** A copy of the list's query, narrowed to a status and a category. From level 20 the portal reads the lists. */
export function buildManageRequestFilter(
  listData: RequestListData & { filterBidOnly?: unknown; needServerCodeVersion?: unknown },
  options: { needServerCodeVersion?: number; statusId?: number; category?: ManageRequestCategory },
): RequestListData {
  const { filterBidOnly, ...query } = clone(listData);
  const { statusId, category } = options;
  const hasLists = Number(options.needServerCodeVersion ?? query.needServerCodeVersion) >= 20;
  const requestTypeId = category?.isBid ? RequestTypeCode.ShiftBid : category?.requestTypeId;
  return {
    ...query,
    ...(statusId !== undefined && { statusIds: [statusId], ...(!hasLists && { statusId }) }),
    ...(requestTypeId && { requestTypeId, ...(hasLists && { requestTypeIds: [requestTypeId] }) }),
  };
}

function lengthOf(list: unknown): number {
  return Array.isArray(list) ? list.length : 0;
}
