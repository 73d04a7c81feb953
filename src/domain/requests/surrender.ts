/*
 * Describes the data for giving up a shift or part of it, and checks the chosen hours and the pay
 * type. New and existing surrenders share the reason, the message and the two times, but each
 * keeps its shift under a different field name.
 */
import { isMissing } from '@app/common/blank';
import type { PageRecord } from '@app/domain/schedule/page-record';
import type { OffsetTool, SentTimes } from '@app/domain/schedule/quarter-hours';
import { quartersBetween } from '@app/domain/schedule/week-time';
import type { Choice } from '@app/domain/session/choice';
import type { RequestShiftSegment } from './request-details';
import type { ChoiceValue } from './request-form';
import type { RequestMessage, RequestRecord } from './request-list';

export interface SurrenderShift {
  startDate?: string;
  endDate?: string;
  /** Date and time at which the surrendered part starts. */
  surrenderStartTimeStr?: string;
  surrenderEndTimeStr?: string;
  transientScheduleEjcList?: RequestShiftSegment[] | null;
  /** The hours can be paid from a benefit. */
  isNeedShowPayType?: boolean;
  payTypeItems?: Choice[] | null;
  payTypeId?: ChoiceValue;
  taReasonCodeItems?: Choice[] | null;
  taReasonCodeId?: ChoiceValue;
}

/** The fields that new and existing surrenders have in common. */
export interface SurrenderForm extends PageRecord {
  reasonItems?: Choice[] | null;
  reasonId?: ChoiceValue;
  logContent?: string | null;
  checkBenefitBalance?: boolean;
  /**
   * With `endOffsetTool`, the part to give up, which `isPartOf` compares with the shift's own
   * times.
   */
  startOffsetTool?: OffsetTool | null;
  endOffsetTool?: OffsetTool | null;
}

export interface SurrenderRequestData extends SurrenderForm {
  surrenderRequest?: SurrenderShift | null;
  actionByDate?: string;
  isNeedAcknowledge?: boolean;
  acknowledgeMsg?: string;
}

export interface SurrenderRequestDetail extends SurrenderForm {
  mSurrenderRequest?: SurrenderShift | null;
  mEasRequest?: RequestRecord | null;
  orgName?: string;
  easRequestMsg?: RequestMessage[] | null;
}

/** Whether a part starts before it ends and is within the shift. */
export function isPartOf(shift: SentTimes, part: SentTimes): boolean {
  // Measuring everything from the shift's start lets a shift run past midnight or the end of the
  // week. For 22:00 to 6:00 with a part from 1:00 to 5:00, the distances are 12, 28 and 32
  // quarters, so the part fits.
  const [start, end, last] = [part.startOffsetTool, part.endOffsetTool, shift.endOffsetTool].map(
    (time) => quartersBetween(shift.startOffsetTool, time),
  );
  return start >= 0 && start < end && end <= last;
}

/**
 * The text '0' counts as no pay type, just like a missing id.
 */
export function hasPayType(shift?: SurrenderShift | null): boolean {
  return !isMissing(shift?.payTypeId) && shift?.payTypeId !== '0';
}
