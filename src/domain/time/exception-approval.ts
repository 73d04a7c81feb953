import { isNullOrEmpty, isSameValue, labelOf } from '@app/common/records';
import { text } from '@app/common/text';
import { fieldRules, mapVersions, mergeLists, type RecordRules } from '@app/domain/portal/merge';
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

/** For one exception on its own. */
export const DAILY_APPROVAL_RULES = fieldRules<DailyExceptionData>([
  {
    label: 'supervisor.ta.exceptionApprove.Approve',
    fields: ['approve', 'approveReason'],
    words: decisionWords,
  },
]);

/** For the exceptions of a shift, which go out together. */
export const SHIFT_APPROVAL_RULES: RecordRules<readonly ApproveShiftException[], Numbered> = {
  merge(versions, decide) {
    const rules = {
      isSame: (one: Numbered, other: Numbered) =>
        one.number === other.number && one.exception.exceptionStr === other.exception.exceptionStr,
      content: ({ exception }: Numbered) => decisionOf(exception),
    };
    const merged = mergeLists(rules, mapVersions(versions, numbered), decide);
    return merged.map(({ exception }) => exception);
  },
  shown: ({ mine, present }) => ({
    label: (mine ?? present)?.exception.exceptionStr ?? '',
    mine: mine && decisionWords(mine.exception),
    present: present && decisionWords(present.exception),
  }),
};

/** Tells exceptions of the same name apart. Their places can differ: a corrected punch adds and removes some. */
interface Numbered {
  number: number;
  exception: ApproveShiftException;
}

function numbered(exceptions: readonly ApproveShiftException[]): Numbered[] {
  return exceptions.map((exception, place) => {
    const before = exceptions.slice(0, place);
    const isTwin = ({ exceptionStr }: ApproveShiftException) =>
      exceptionStr === exception.exceptionStr;
    return { number: before.filter(isTwin).length, exception };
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

/** "Yes, Traffic, 0.5 (Grace Lindt)" */
function decisionWords(approval: ApproveShiftException): string {
  const { approve, approveReason, approveReasonList, paidHours, modifiedBy } = approval;
  const reason = labelOf(approveReasonList, approveReason);
  const words = [text(approve ? 'common.yes' : 'common.no'), reason, paidHours].filter(Boolean);
  return words.join(', ') + (modifiedBy ? ` (${modifiedBy})` : '');
}

function payRule({ reasonCodeList, approveReason }: ApproveShiftException) {
  if (isNullOrEmpty(approveReason)) return undefined;
  return reasonCodeList?.find(({ id }) => isSameValue(id, approveReason));
}
