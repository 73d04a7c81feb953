import type { PageRecord } from '@app/domain/schedule/page-record';
import { offsetForSending, type OffsetTool } from '@app/domain/schedule/quarter-hours';
import type { Choice } from '@app/domain/session/choice';
import type { RequestMessage, RequestRecord } from './request-list';
import type { SurrenderRequestDetail } from './surrender';

/**
 * The credential slots that identify a request, its id and type. Every change is sent with the slots that the request
 * was opened with.
 */
export interface RequestSlots {
  paramLong1?: number;
  paramLong2?: number | string;
}

/** The part of a shift that is worked in one job. */
export interface RequestShiftSegment {
  /** Only in a list that can have shifts of several days. */
  dayCalStartDate?: string;
  /** In quarter hours. */
  startOffset?: number | null;
  endOffset?: number | null;
  startOffsetStr?: string;
  endOffsetStr?: string;
  deptName?: string;
  ejcName?: string;
  jobCodeName?: string;
}

/** A swap or a replacement: "from" is the shift of the one who asks, "to" the one offered in return. */
export interface ShiftExchange extends RequestRecord {
  transientFromScheduleList?: RequestShiftSegment[] | null;
  swapStartDateStr?: string;
  swapEndDateStr?: string;
  transientToScheduleList?: RequestShiftSegment[] | null;
}

/** The user's own swap or replacement after it was passed on to the supervisor. */
export interface ReplaceShiftRequestDetail extends PageRecord {
  mEasRequest?: RequestRecord | null;
  mEasReplaceShiftRequest?: ShiftExchange | null;
  easRequestMsg?: RequestMessage[] | null;
}

export interface ColleagueRequest extends ShiftExchange {
  transientPendingTime?: string;
  processDateStr?: string | null;
  /** The same request as the supervisor sees it. The misspelt name is the portal's. */
  mEasReqeust?: RequestRecord | null;
}

/** A swap or replacement that only the two colleagues have seen so far. */
export interface ScheduleRequestDetail extends PageRecord {
  curRequest?: ColleagueRequest | null;
  isToMe?: boolean;
  isFromMe?: boolean;
  canAccepted?: boolean;
  canDenied?: boolean;
  canBeDeleted?: boolean;
}

export interface ShareRequestDetail extends PageRecord, RequestRecord {
  /** The colleague whose schedule the user wants to see. */
  sharedAssociateName?: string;
  canDelete?: boolean;
}

export interface EditedShift extends RequestShiftSegment {
  subDeptName?: string;
  payTypeName?: string;
}

export interface ScheduleEditRequest extends RequestRecord {
  submitHrName?: string;
  submitDesc?: string;
  processDateStr?: string | null;
  originalScheduleList?: EditedShift[] | null;
  newScheduleList?: EditedShift[] | null;
}

/** A change of shifts that needs the associate's consent. */
export interface ScheduleEditDetail extends PageRecord {
  mScheduleEditRequest?: ScheduleEditRequest | null;
}

export interface PunchUnit {
  punchTypeName?: string;
  /** Whether the punch is selected for correction. */
  selected?: boolean;
  scheduleTimeStr?: string | null;
  actualPunchTimeStr?: string | null;
  /** The requested time, as text and in parts. */
  punchTimeStr?: string;
  offsetTool?: OffsetTool | null;
}

export interface PunchRequestDetail extends PageRecord {
  mPunchUnitList?: PunchUnit[] | null;
  reasonItems?: Choice[] | null;
  reasonId?: Choice['value'] | null;
  easRequestMsg?: RequestMessage[] | null;
  mEasRequest?: RequestRecord | null;
}

/** The reply for all three kinds of the user's own requests. The request's type decides which fields are filled in. */
export type OwnRequestDetail = ReplaceShiftRequestDetail &
  SurrenderRequestDetail &
  PunchRequestDetail;

export function punchesForSending(detail: PunchRequestDetail): PunchRequestDetail {
  const mPunchUnitList = detail.mPunchUnitList?.map((punch) => ({
    ...punch,
    offsetTool: punch.offsetTool && offsetForSending(punch.offsetTool),
  }));
  return { ...detail, mPunchUnitList };
}
