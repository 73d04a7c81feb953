/*
 * Serves the move of a clocked-in person to another department during a shift: one function lists
 * the charges on offer, the other finds the one a punch asks for. Both draw on `otherCharges`, so
 * a department that would not be offered cannot be reached either. Nothing is recorded here.
 */
import type { PortalReply } from '@app/domain/portal/portal-reply';
import { type ClockPunch, type ClockTransData, PunchType } from '@app/domain/time/punch';
import { type LoggedInContext, refuse } from '../../operations';
import type { Store } from '../../store';
import { clock } from '../schedule/shifts';
import { type Charge, chargeLabels, departmentsOf, usualCharge } from './charges';
import { NOT_CLOCKED_IN, openShift, orderFault, pressedAt, timeText } from './clock-state';
import { startOf, type WorkedShift } from './punches';

/** A department's transition code is its id plus this: 106 is the front end. */
const FIRST_CODE = 100;

export function enterTransition(
  punch: ClockPunch,
  { store, session }: LoggedInContext,
): ClockTransData | PortalReply {
  const now = { at: pressedAt(store, session.person, punch) };
  const shift = openShift(store, session.person, now.at);
  const fault = orderFault(PunchType.TRANS, shift);
  if (fault || !shift) return refuse(fault || NOT_CLOCKED_IN);
  // The current charge runs from the start of the shift and the others from now. All end with the
  // planned shift, or now if none was planned.
  const detail = (charge: Charge, start = now) => ({
    orgId: charge.department,
    storeNum: String(charge.store),
    orgName: chargeLabels(store, charge).department,
    startTimeStr: timeText(start),
    endTimeStr: shift.planned ? clock(shift.planned.end) : timeText(now),
  });
  return {
    message: '',
    mtcAssociate: punch,
    curTransDetail: detail(shift.charge, startOf(shift)),
    transDetails: otherCharges(store, shift).map((charge) => detail(charge)),
  };
}

/** The charge to which a transition punch leads; undefined if it is not allowed. */
export function transitionTarget(store: Store, shift: WorkedShift, punch: ClockPunch) {
  // The department's id takes precedence over the code. With neither, the result is NaN and no
  // charge is found.
  const wanted = Number(punch.transitionOrgId ?? Number(punch.transitionCode) - FIRST_CODE);
  return otherCharges(store, shift).find(({ department }) => department === wanted);
}

/**
 * A transition stays within the store of the current charge.
 */
function otherCharges(store: Store, { charge }: WorkedShift): Charge[] {
  return departmentsOf(store, charge.store)
    .filter(({ value }) => value !== charge.department)
    .map(({ value }) => usualCharge({ store: charge.store, department: Number(value) }));
}
