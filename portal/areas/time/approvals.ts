/*
 * Shows a supervisor the exceptions of one person's day and saves the decisions on them, either
 * for a whole shift in one form or for a single exception. Exceptions are recomputed from the
 * timesheet rows on each request; what is stored is the decision, under the computed id of its
 * exception. Both ways of saving find the exception again, let decide check the request and build
 * the decision, and hand it to storeDecision, from where exceptionsOf picks it up next time.
 */
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type {
  Approval,
  DailyExceptionData,
  ExceptionApprovalRequest,
  ShiftExceptionData,
} from '@app/domain/time/exception-approval';
import { choices } from '../../choices';
import { dateTimeText } from '../../dates';
import { DONE, type LoggedInContext } from '../../operations';
import type { Store } from '../../store';
import { type Decision, decisions, exceptionsOf, type ShiftException } from './exceptions';
import { dayOf, mustBeOpen, type PersonDay, Refused } from './supervision';
import { rowsOf } from './timesheet-rows';

const REASONS = [
  { id: 1, name: 'Excused, unpaid', paid: false, partialPaid: false },
  { id: 2, name: 'Excused, paid', paid: true, partialPaid: false },
  { id: 3, name: 'Partly paid', paid: true, partialPaid: true },
];

type Request = ExceptionApprovalRequest;

export function enterShiftApproval(
  { associateId, dayid, shiftId }: Request,
  context: LoggedInContext,
): ShiftExceptionData {
  const day = dayOf(context, associateId, dayid);
  // A null shiftId is turned into undefined and so matches the rows without a worked shift, such
  // as a planned shift that nobody punched.
  const rows = rowsOf(context.store, day).filter(
    ({ worked }) => worked?.id === (shiftId ?? undefined),
  );
  return {
    message: '',
    employee: day.person.name,
    enableScheduleDeviation: true,
    approveShiftExceptionList: rows
      .flatMap((row) => exceptionsOf(context.store, row))
      .map((exception) => ({
        ...approvalOf(exception, context),
        exceptionId: exception.id,
        exceptionStr: exception.name,
        approvalAllowed: day.person.id !== context.session.person.id,
        reasonCodeList: REASONS,
        hours: exception.hours,
        paidHours: exception.decision?.paidHours ?? 0,
      })),
  };
}

export function saveShiftApproval(data: ShiftExceptionData, context: LoggedInContext): PortalReply {
  const day = dayOf(context, data.associateId, data.dayId);
  // The whole list is decided before anything is stored, so a refusal of one entry leaves the
  // others unsaved as well.
  const decided = (data.approveShiftExceptionList ?? []).map((entry) => {
    const exception = findException(context, day, entry.exceptionId);
    return { exception, decision: decide(context, day, entry, Number(entry.paidHours)) };
  });
  for (const { exception, decision } of decided) storeDecision(context.store, exception, decision);
  return DONE;
}

export function enterApproval(
  { associateId, dayid, exceptionId }: Request,
  context: LoggedInContext,
): DailyExceptionData {
  const day = dayOf(context, associateId, dayid);
  const exception = findException(context, day, exceptionId);
  return {
    message: '',
    ...approvalOf(exception, context),
    employee: day.person.name,
    exceptionSelected: exception.id,
  };
}

/** This form has no field for paid hours: they follow from the reason. */
export function saveApproval(request: Request, context: LoggedInContext): PortalReply {
  const { associateId, dayid, exceptionId, approved, approveReason } = request;
  const day = dayOf(context, associateId, dayid);
  const exception = findException(context, day, exceptionId);
  const reason = REASONS.find(({ id }) => id === Number(approveReason));
  // A partly paid reason keeps the paid hours stored earlier and falls back to all lost hours if
  // there are none. With 4 hours lost and 1.5 stored, "Partly paid" grants 1.5, "Excused, paid"
  // grants 4, and an unpaid or unknown reason passes 0.
  const granted = (reason?.partialPaid && exception.decision?.paidHours) || exception.hours;
  storeDecision(
    context.store,
    exception,
    decide(context, day, { approve: approved, approveReason }, reason?.paid ? granted : 0),
  );
  return DONE;
}

function approvalOf({ decision }: ShiftException, { session }: LoggedInContext): Approval {
  return {
    approve: !!decision?.approved,
    approveReason: decision?.reason ?? null,
    approveReasonList: choices(REASONS),
    modifiedBy: decision?.by.name,
    modifiedDate: decision && dateTimeText(decision.at, session.person),
  };
}

function findException(
  { store }: LoggedInContext,
  day: PersonDay,
  exceptionId: unknown,
): ShiftException {
  const exceptions = rowsOf(store, day).flatMap((row) => exceptionsOf(store, row));
  // An exception can vanish between opening and saving the form, because a corrected punch removes
  // it. An id that is not a number matches nothing and ends in the same refusal.
  const exception = exceptions.find(({ id }) => id === Number(exceptionId));
  if (!exception) throw new Refused('This exception no longer exists.');
  return exception;
}

function decide(
  { store, session }: LoggedInContext,
  day: PersonDay,
  { approve, approveReason }: Approval,
  paidHours: number,
): Decision {
  mustBeOpen(store, day.date);
  if (day.person.id === session.person.id)
    throw new Refused('You cannot approve your own exceptions.');
  // A reason is needed for approving only; a rejection without one is stored with null.
  if (approve && !approveReason) throw new Refused('Please select an approve reason.');
  // Missing or unreadable numbers become null or 0 here. A NaN would never equal the stored value
  // in storeDecision, so each save would look like a change.
  return {
    approved: !!approve,
    reason: Number(approveReason) || null,
    paidHours: paidHours || 0,
    by: session.person,
    at: new Date(),
  };
}

/** Stores a decision. An unchanged one is skipped, so that its last modifier stays. */
function storeDecision(
  store: Store,
  { id, decision: before }: ShiftException,
  decision: Decision,
): void {
  // No earlier decision counts as not approved, without reason and with 0 hours. Saving an
  // untouched form therefore stores nothing, and the exception still shows no modifier.
  const { approved = false, reason = null, paidHours = 0 } = before ?? {};
  const isSame =
    decision.approved === approved &&
    decision.reason === reason &&
    decision.paidHours === paidHours;
  if (!isSame) store.records(decisions).set(id, decision);
}
