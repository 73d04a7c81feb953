import { isNullOrEmpty, isSameValue } from '@app/common/records';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Choice } from '@app/domain/session/choice';

type Id = Choice['value'];

/** What a supervisor decides about one exception, alone or with the others of its shift. */
export interface Approval {
  approve?: boolean | null;
  approveReason?: Id | null;
  approveReasonList?: Choice[] | null;
  modifiedBy?: string | null;
  modifiedDate?: string | null;
}

export interface ExceptionApprovalRequest {
  associateId: number;
  /** The portal spells it so here, and `dayId` everywhere else. */
  dayid: number;
  exceptionId?: Id | null;
  shiftId?: number | null;
  approved?: boolean | null;
  approveReason?: Id | null;
}

export interface DailyExceptionData extends Approval, PortalReply {
  employee?: string;
  exceptionSelected?: Id | null;
}

export interface ShiftExceptionData extends PortalReply {
  employee?: string;
  /** The hours of an exception can be paid. */
  enableScheduleDeviation?: boolean;
  approveShiftExceptionList?: ApproveShiftException[] | null;
  associateId?: number;
  dayId?: number;
  shiftId?: number | null;
}

export interface ApproveShiftException extends Approval {
  exceptionId?: number;
  exceptionStr?: string;
  approvalAllowed?: boolean;
  reasonCodeList?: { id: Id; paid?: boolean; partialPaid?: boolean }[] | null;
  hours?: number | null;
  paidHours?: number | string | null;
}

/** A reason was chosen since the page opened, but the exception is not ticked as approved. */
export function lacksTick(now: Approval, opened: Approval): boolean {
  const { approve, approveReason } = now;
  return (
    !approve && !isNullOrEmpty(approveReason) && !isSameValue(approveReason, opened.approveReason)
  );
}

export function isPartlyPaid(exception: ApproveShiftException): boolean {
  return !!payRule(exception)?.partialPaid;
}

/** The paid hours follow the chosen reason: none for an unpaid one, all for a paid one unless some are entered. */
export function withPayOfReason(exception: ApproveShiftException): ApproveShiftException {
  const rule = payRule(exception);
  if (!rule) return exception;
  if (!rule.paid) return { ...exception, paidHours: 0 };
  const isZero = Number(exception.paidHours ?? NaN) === 0;
  return isZero ? { ...exception, paidHours: exception.hours } : exception;
}

/** Opening the page must not change the pay of what is decided already, or is another's to decide. */
export function asOpened(exception: ApproveShiftException): ApproveShiftException {
  return exception.approve || !exception.approvalAllowed ? exception : withPayOfReason(exception);
}

/** What stays of typed hours: a number with up to two decimals, and no more than the exception has. */
export function typedPaidHours(typed: string, hours: number | null | undefined): string {
  // Some keyboards have only a comma.
  const decimal = typed.replace(',', '.').replace(/^\./, '0.');
  const kept = /^\d+\.?\d{0,2}/.exec(decimal)?.[0] ?? '';
  return Number(kept) > Number(hours ?? Infinity) ? String(hours) : kept;
}

function payRule({ reasonCodeList, approveReason }: ApproveShiftException) {
  if (isNullOrEmpty(approveReason)) return undefined;
  return reasonCodeList?.find(({ id }) => isSameValue(id, approveReason));
}
