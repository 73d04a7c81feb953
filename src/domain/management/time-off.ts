import type { PageRecord } from '@app/domain/schedule/page-record';
import type { Choice } from '@app/domain/session/choice';
import type { EasRequest } from './request-detail';

type Id = Choice['value'];

/** What the filter of the time-off calendar holds. */
export interface TimeOffFilter {
  selectedStoreIdList?: Id[] | null;
  selectedDeptIdList?: Id[] | null;
  selectedSubDeptIdList?: Id[] | null;
  selectedRequestTypeIds?: Id[] | null;
  selectedRequestStatusIds?: Id[] | null;
  selectedReportsRange?: Id | null;
  /** The first day of the week; the last one where the portal shows the days before it. */
  selectWeekStartDateStr?: string | null;
  scheduleWeekStr?: string | null;
  /** The supervisor has picked the week, so the portal must not move on to another. */
  isWeekManuallySelected?: boolean | null;
  requestTypeItemFilterList?: Choice[] | null;
  requestStatusItemFilterList?: Choice[] | null;
  reportsRangeItems?: Choice[] | null;
}

/** One request for time off on the cards of the calendar. */
export interface TimeOffRequest extends EasRequest {
  /** The time at which the request was made. */
  requestTimeStr?: string;
  torRequestMsg?: string[] | null;
}

export interface PendingTimeOff {
  requestId?: number;
  reqTypeId?: number | string;
  reqTypeName?: string;
  associateName?: string;
  requestTotalStr?: string;
  canApprove?: boolean;
  canDeny?: boolean;
}

/** The approved requests of one type on one day. */
export interface ApprovedTimeOff {
  reqTypeId?: number | string;
  requestStatusId?: number | string;
  reqTypeName?: string;
  requestTotalCount?: number;
  approvedRequestsList?: { associateName?: string; requestTotalStr?: string }[] | null;
}

/** Which requests of the week are listed; without a type, all of them. */
export interface TimeOffKind {
  reqTypeId: number | string | null;
  requestStatusId: number | string;
  reqTypeName: string;
}

/**
 * The time-off requests of a week. The record is sent back with changed choices to get another week. Lists by day begin
 * with the earliest.
 */
export interface TimeOffWeek extends PageRecord, TimeOffFilter {
  associateItemFilterList?: Choice[] | null;
  selectedAssociateId?: Id | null;
  selectedAssociateIds?: Id[] | null;
  /** The portal answers with a week that has pending requests. */
  autoMoveToNextPendingWeek?: boolean;

  weeklyRequestDays?: (number | string | null)[] | null;
  weeklyPending?: (number | string | null)[] | null;
  weeklyApproved?: (number | string | null)[] | null;
  weeklyApprovedHoursStr?: string;
  /** The requests of the chosen employee. */
  selectedEmployeeweeklyDataList?: TimeOffRequest[] | null;
  approvedRequestList?: TimeOffRequest[] | null;

  selectedWeeklyRequestTypeId?: Id | null;
  selectedWeeklyRequestStatusId?: Id | null;
  pendingWeeklyDataList?: (PendingTimeOff[] | null)[] | null;
  approvedWeeklyDataList?: (ApprovedTimeOff[] | null)[] | null;

  selectedDailyRequestTypeId?: Id | null;
  selectedDailyRequestStatusId?: Id | null;
  selectedDailyDateStr?: string;
  selectedDailyDataList?: TimeOffRequest[] | null;
}
