import type { PageRecord } from '@app/domain/schedule/page-record';
import { offsetForSending, type OffsetTool } from '@app/domain/schedule/quarter-hours';
import type { Choice } from '@app/domain/session/choice';
import type { RequestMessage, RequestRecord } from './request-list';
import type { SurrenderRequestDetail } from './surrender';

/** The credential slots that name a request: its id and its type. Whatever changes it sends those it was opened with. */
export interface RequestSlots {
  paramLong1?: number;
  paramLong2?: number | string;
}

/** The part of a shift that is worked in one job. */
export interface RequestShiftSegment {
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

/** An own swap or replacement that has gone on to the supervisor. */
export interface ReplaceShiftRequestDetail extends PageRecord {
  mEasRequest?: RequestRecord | null;
  mEasReplaceShiftRequest?: ShiftExchange | null;
  easRequestMsg?: RequestMessage[] | null;
}

export interface ColleagueRequest extends ShiftExchange {
  transientPendingTime?: string;
  processDateStr?: string | null;
  /** The supervisor's side of it. The misspelt name is the portal's. */
  mEasReqeust?: RequestRecord | null;
}

/** A swap or a replacement between the two colleagues. */
export interface ScheduleRequestDetail extends PageRecord {
  curRequest?: ColleagueRequest | null;
  isToMe?: boolean;
  isFromMe?: boolean;
  canAccepted?: boolean;
  canDenied?: boolean;
  canBeDeleted?: boolean;
}

export interface ShareRequestDetail extends PageRecord, RequestRecord {
  /** Whose schedule is asked for. */
  sharedAssociateName?: string;
  canDelete?: boolean;
}

export interface EditedShift extends RequestShiftSegment {
  dayCalStartDate?: string;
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
  /** Ticked for correction. */
  selected?: boolean;
  scheduleTimeStr?: string | null;
  actualPunchTimeStr?: string | null;
  /** The time that is asked for, as a text and in parts. */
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

/** One operation opens and one deletes all three; the type of the request tells which fields are filled. */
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
