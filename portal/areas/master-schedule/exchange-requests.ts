/*
 * Handles the requests by which an associate wants to pass a shift to a colleague, with or without
 * one of the colleague's shifts in return. The asked id first goes through `shiftToGiveUp`, which
 * gives either the shift or a string that becomes the refusal. The operations that open a form
 * only read; those that save look the ids up again, since the store may have changed in between,
 * and then record a request with `addRequest`. This code itself moves no shift.
 */
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { ReplaceRequestData } from '@app/domain/master-schedule/shift-requests';
import type { RequestOperations } from '@app/domain/requests/operations';
import type { Credential } from '@app/domain/session/credential';
import { choices } from '../../choices';
import { dateTimeText, weekdayTimeText } from '../../dates';
import { DONE, type LoggedInContext, type Operations, refuse } from '../../operations';
import type { Person, Store } from '../../store';
import { addRequest, type AskedShift } from '../requests/requests';
import { shiftToGiveUp } from '../requests/surrender';
import { clock, findShift, timeOf } from '../schedule/shifts';
import { violationsOf } from '../schedule/violations';
import { colleaguesOf, swapShift, swapShiftsOf } from './swap-shifts';

/** The type of a violation that nobody can allow, such as an overlap with another shift. */
const FORBIDDEN = 4;

/** An associate asks a colleague to exchange a shift, or to take one. */
export const exchangeRequests: Partial<Operations<RequestOperations>> = {
  getAllSwapSchedule4Request: ({ paramLong1 }, context) => {
    const shift = shiftToGiveUp(paramLong1, context);
    if (typeof shift === 'string') return refuse(shift);
    const { store, session } = context;
    const start = weekdayTimeText(timeOf(shift, shift.start), session.person);
    return {
      message: '',
      startEndStr: `${start} - ${clock(shift.end)}`,
      mEasSwapRequestList: colleaguesOf(session.person, store).map((colleague) => ({
        associateId: colleague.id,
        employName: colleague.name,
        mDdsScheduleMasterScheduleList: swapShiftsOf(colleague, store).map((one) =>
          swapShift(one, session.person, store),
        ),
      })),
    };
  },
  // The reply of the form is not relied on: both shifts are looked up again by id before a request
  // is recorded.
  saveCreateNewSwapRequest: (form, context) => {
    const { store, session } = context;
    const shift = shiftToGiveUp(form.credential?.paramLong1, context);
    if (typeof shift === 'string') return refuse(shift);
    const other = findShift(store, form.selectMasterScheduleId);
    // The id alone finds the shift whoever has it now, so its owner is compared with the chosen
    // colleague. A missing `hrId` becomes NaN, which equals no id, and is refused too.
    if (!other || other.person.id !== Number(form.hrId))
      return refuse('Your colleague no longer has this shift.');
    // The spreads copy both shifts, so hours or an owner assigned to the live shift later do not
    // alter what was asked for.
    addRequest(store, {
      from: session.person.login,
      to: other.person.login,
      type: 'Swap',
      shift: { ...shift },
      otherShift: { ...other },
      start: shift.date,
      end: shift.date,
    });
    return DONE;
  },

  enterCreateNewReplaceRequestForMaster: startReplacement,
  // The part's id goes out as `partId` and comes back with the form, where the save reads it.
  enterCreateNewReplaceRequestForTransition: (credential, context) => ({
    ...startReplacement(credential, context),
    partId: credential.paramLong1,
  }),
  saveCreateNewReplaceRequestForMaster: (form, context) =>
    askToReplace(form.credential?.paramLong1, form, context),
  // Here the credential names the whole shift, so the id of the part comes with the form.
  saveCreateNewReplaceRequestForTransition: (form, context) =>
    askToReplace(form['partId'], form, context),
};

function startReplacement({ paramLong1 }: Credential, context: LoggedInContext) {
  const shift = shiftToGiveUp(paramLong1, context);
  if (typeof shift === 'string') return refuse(shift);
  const { store, session } = context;
  const [startStr, endStr] = [shift.start, shift.end].map((hour) =>
    dateTimeText(timeOf(shift, hour), session.person),
  );
  const associateItems = choices(freeFor(shift, session.person, store));
  return { message: '', associateItems, startStr, endStr };
}

function askToReplace(
  id: unknown,
  form: ReplaceRequestData,
  context: LoggedInContext,
): PortalReply {
  const { store, session } = context;
  const shift = shiftToGiveUp(id, context);
  if (typeof shift === 'string') return refuse(shift);
  // The free colleagues are worked out again, so somebody who got an overlapping shift after the
  // form was opened is no longer found.
  const colleague = freeFor(shift, session.person, store).find(
    ({ id }) => id === Number(form.hrId),
  );
  if (!colleague) return refuse('Your colleague works at that time.');
  addRequest(store, {
    from: session.person.login,
    to: colleague.login,
    type: 'Replace',
    shift: { ...shift },
    start: shift.date,
    end: shift.date,
  });
  return DONE;
}

/**
 * Only a type 4 violation rules a colleague out. One with types 2 and 4 is dropped, one with type
 * 2 alone stays on offer.
 */
function freeFor(shift: AskedShift, person: Person, store: Store): Person[] {
  return colleaguesOf(person, store).filter(
    (colleague) =>
      !violationsOf(store, colleague, shift).some((one) => one.violationType === FORBIDDEN),
  );
}
