import { isNullOrEmpty, isSameValue } from '@app/common/records';
import type { ChoiceValue } from '@app/domain/requests/request-form';
import type {
  ColleagueRequest,
  PunchUnit,
  RequestShiftSegment,
  RequestSlots,
} from '@app/domain/requests/request-details';
import { type RequestRecord, RequestTypeCode as Type } from '@app/domain/requests/request-list';
import type { SurrenderShift } from '@app/domain/requests/surrender';
import type { PageRecord } from '@app/domain/schedule/page-record';
import type { ScheduleViolation } from '@app/domain/master-schedule/violation';
import type { Choice } from '@app/domain/session/choice';

/** A requested day with its paid hours or its times. Without a date it is a day of the week. */
export interface RequestedDay {
  dayDateStr?: string | null;
  /** 0 Sunday to 6 Saturday. */
  dayIndex?: number | string | null;
  dayName?: string | null;
  dayOfWeekOfDayOfWeek?: string | null;
  ptoHours?: number | string | null;
  dayHours?: string | null;
  transientFromTimeStr?: string | null;
  transientToTimeStr?: string | null;
  transientDurationStr?: string | null;
  /** Ranges such as "9:00 AM - 5:00 PM", and those that the associate prefers. */
  detailList?: string[] | null;
  preferDetailList?: string[] | null;
}

/** A request as supervisors see it. The misspelt name is the portal's. */
export interface EasRequest extends RequestRecord {
  /** 22 is a gig, whatever the type. */
  requestSubTypeId?: number | string;
  /** The associate as the lists name them. */
  displayName?: string;
  positionName?: string;
  startDate?: string;
  endDate?: string;
  startTime?: string;
  actionDate?: string;
  message?: string;
  reasonCodeDesc?: string;
  rotationDescriptionStr?: string;

  /** The pay source of time off: paid time off, or the personal days below. */
  timeOffWithPto?: boolean;
  timeOffWithPersonalDays?: boolean;
  timeOffWithBenefit?: boolean;
  payTypeName?: string;
  /** 0 whole days, 1 hours, 2 hours and minutes. */
  payTypeTimeLevel?: number | string;
  benefitBlanance?: string | string[] | null;
  requestBenefitDetailList?: { detailList?: string[] | null }[] | null;

  totalRequestHours?: number | string | null;
  totalRequestHoursShowStr?: string | null;
  /** Other forms of the total. */
  requestTotalStr?: string;
  totalHoursStr?: string;
  hoursStr?: string;
  totalHours?: string;
  requestHours?: string;

  /** Whether the request deletes what was granted earlier. It has no days of its own then. */
  clearData?: boolean;
  mTransientRequestTimeOffList?: RequestedDay[] | null;
  mTransientRequestPreferList?: RequestedDay[] | null;
  requestDayList?: RequestedDay[] | null;
  requestTimeDetailList?: RequestedDay[] | null;

  /** A gig: where the associate wants to work, and at what. */
  toStoreName?: string;
  toDeptName?: string;
  laborTaskList?: Choice[] | null;
  toEjcIdList?: Choice['value'][] | null;

  canCancel?: RequestRecord['canApprove'];
}

/** A shift that an associate gives up; a supervisor can post it for bids. */
export interface SurrenderToDecide extends SurrenderShift {
  canPost?: boolean;
  transientScheduleEjcList?: RequestShiftSegment[] | null;
  associateName?: string;
  payTypeName?: string;
  taReasonCodeName?: string;
  reasonDesc?: string;
  postMessage?: string;
  /** The types of employees who may bid. */
  primaryTypeSelected?: boolean;
  borrowedTypeSelected?: boolean;
  gigTypeSelected?: boolean;
  crowdSourcedTypeSelected?: boolean;
  disabledGigOfEmployeeType?: boolean;
}

/** A request with all that a decision on it needs. The decision sends it back whole. */
export interface RequestDetail extends PageRecord {
  mEasRequest?: EasRequest | null;
  mSurrenderRequest?: SurrenderToDecide | null;
  mEasReplaceShiftRequest?: ColleagueRequest | null;
  mEaaRequestAddWork?: {
    canOutofAvailability?: boolean | string | null;
    transientSelectDayStr?: string | null;
  } | null;
  mPunchUnitList?: PunchUnit[] | null;
  totalRequestHoursShowStr?: string | null;
  benefitBlanance?: string | string[] | null;
  requestBenefitDetailList?: { detailList?: string[] | null }[] | null;

  /** The associate's shifts during the requested time, and the options for what happens to them. */
  overlapScheduleList?: RequestShiftSegment[] | null;
  deleteOverlapScheduleOrNotOptions?: Choice[] | null;
  deleteOverlapScheduleOrNotWhenApproveTOR?: ChoiceValue;
  /**
   * The people for whom the decision would violate a scheduling rule: the applicant, and the other party of an
   * exchange.
   */
  fromHrName?: string;
  mViolationListFrom?: ScheduleViolation[] | null;
  toHrName?: string;
  mViolationListTo?: ScheduleViolation[] | null;

  approveReasonItemsForSupervisor?: Choice[] | null;
  approveReasonId?: ChoiceValue;
  approveMessage?: string | null;
  /** False once the supervisor has confirmed the portal's question about the balance. */
  checkBenefitBalance?: boolean;
  denyReasonItemsForSupervisor?: Choice[] | null;
  denyReasonId?: ChoiceValue;
  denyMessage?: string | null;
}

/** Under which type a request is shown. */
export interface ShownType {
  id: number;
  name: string;
}

/**
 * The displayed type of a request. Time off is shown by what pays for it, but requests to the portal keep the type of
 * the list entry.
 */
export function shownTypeOf(entry: EasRequest, detail?: EasRequest | null): ShownType {
  const { requestTypeId, timeOffWithPto, timeOffWithPersonalDays } = entry;
  if (isSameValue(requestTypeId, Type.TimeOff)) {
    if (timeOffWithPto) return { id: Type.PTO, name: 'Vacation' };
    if (timeOffWithPersonalDays) return { id: Type.PersonalDay, name: 'Personal Day' };
  }
  // The detail can reveal that a benefit request is really time off paid by a benefit.
  const isBenefit = isSameValue(requestTypeId, Type.Benefit);
  const id = (isBenefit ? detail?.requestTypeId : undefined) ?? requestTypeId;
  return { id: Number(id), name: detail?.requestTypeDesc || entry.requestTypeDesc || '' };
}

/** The slots that identify a request when it is opened, decided, canceled or posted. */
export function slotsOfRequest({ requestId, requestTypeId }: EasRequest): RequestSlots {
  return { paramLong1: requestId, paramLong2: requestTypeId };
}

/** The list entry's request with what its detail adds. */
export function wholeRequest(entry?: EasRequest | null, detail?: EasRequest | null): EasRequest {
  const known = Object.entries(detail ?? {}).filter(([, value]) => !isNullOrEmpty(value));
  return { ...entry, ...Object.fromEntries(known) };
}

/** The applicant's name. If the request is about shifts, the name is written as in the schedule. */
export function applicantOf(request: EasRequest, detail: RequestDetail): string {
  const { mEasReplaceShiftRequest: exchange, mSurrenderRequest: surrender } = detail;
  const names = [exchange?.associateName, surrender?.associateName];
  return [...names, request.displayName, request.associateName].find(Boolean) ?? '';
}

/** Removes the long list of candidates for a shift, which decisions don't need. */
export function withoutCandidates({
  associateSelectorList,
  ...detail
}: RequestDetail): RequestDetail {
  return detail;
}
