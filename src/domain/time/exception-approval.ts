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
  /** This record has the misspelt name; all others use `dayId`. */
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

/** Whether the user has selected a reason but forgotten to mark the exception as approved. */
export function lacksTick(now: Approval, opened: Approval): boolean {
  const { approve, approveReason } = now;
  return (
    !approve && !isNullOrEmpty(approveReason) && !isSameValue(approveReason, opened.approveReason)
  );
}

/**
 * Whether somebody else has made the present decision. `known` has those that the user has opened or sent: after a lost
 * reply, one of the latter is the present one.
 */
export function isDecidedByOthers(
  present: ApproveShiftException,
  known: readonly ApproveShiftException[],
): boolean {
  return !known.some((one) => decisionOf(one) === decisionOf(present));
}

/** A shown exception as it is now. Its place can differ: a corrected punch adds and removes exceptions. */
export function presentOf(
  place: number,
  shown: readonly ApproveShiftException[],
  present: readonly ApproveShiftException[],
): ApproveShiftException | undefined {
  const hasSameName = ({ exceptionStr }: ApproveShiftException) =>
    exceptionStr === shown[place].exceptionStr;
  return present.filter(hasSameName)[shown.slice(0, place).filter(hasSameName).length];
}

/** The present exceptions of the shift with those that the user has changed since they were opened. */
export function withOwnChanges(
  present: readonly ApproveShiftException[],
  opened: readonly ApproveShiftException[],
  shown: readonly ApproveShiftException[],
): ApproveShiftException[] {
  return shown.map((exception, place) => {
    const now = presentOf(place, shown, present);
    return now && exception === opened[place] ? asOpened(now) : exception;
  });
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

/**
 * The exception as the page shows it first. The paid hours stay if it is already decided, or if the user may not decide
 * it.
 */
export function asOpened(exception: ApproveShiftException): ApproveShiftException {
  return exception.approve || !exception.approvalAllowed ? exception : withPayOfReason(exception);
}

/** Cleans the typed hours: a number with at most two decimals, limited to the hours of the exception. */
export function typedPaidHours(typed: string, hours: number | null | undefined): string {
  // Some number keyboards have a comma instead of a point.
  const decimal = typed.replace(',', '.').replace(/^\./, '0.');
  const kept = /^\d+\.?\d{0,2}/.exec(decimal)?.[0] ?? '';
  return Number(kept) > Number(hours ?? Infinity) ? String(hours) : kept;
}

function decisionOf({ approve, approveReason, paidHours }: ApproveShiftException): string {
  return [!!approve, approveReason ?? '', Number(paidHours ?? 0)].join();
}

function payRule({ reasonCodeList, approveReason }: ApproveShiftException) {
  if (isNullOrEmpty(approveReason)) return undefined;
  return reasonCodeList?.find(({ id }) => isSameValue(id, approveReason));
}
