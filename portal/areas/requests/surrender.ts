/*
 * Lets employees give up a shift, or some of its hours, through a request of type Relinquish.
 * newSurrender fills the form once shiftToGiveUp has accepted the shift, and withPayType updates
 * it for the chosen pay type. saveSurrender and changeSurrender differ in where the shift comes
 * from, but both end in saveRequest, which checks the hours and the balance before it stores
 * anything. A request holds two sets of hours: shift has those of the whole shift, otherShift
 * those given up. surrenderDetail turns both back into a form.
 */
import type {
  SurrenderForm,
  SurrenderRequestData,
  SurrenderRequestDetail,
  SurrenderShift,
} from '@app/domain/requests/surrender';
import type { CheckedReply } from '@app/domain/schedule/checked-reply';
import { choices } from '../../choices';
import { dateText, dateTimeText } from '../../dates';
import { DONE, type LoggedInContext, refuse } from '../../operations';
import { hourOf, offsetTool } from '../schedule/offsets';
import { findPart, findShift, type Hours, labelsOf, paidHours, timeOf } from '../schedule/shifts';
import { balanceFor, balanceQuestion, paidHoursOf } from './balances';
import { PAY_TYPES, payTypeOf, REASONS, TA_REASON_CODES } from './catalogue';
import { actionBy, NOT_PENDING, segmentOf } from './records';
import {
  addRequest,
  type AskedShift,
  changeRequest,
  findRequest,
  liveRequestsOf,
  type SampleRequest,
  withComment,
} from './requests';

/**
 * The slice picks by position, so the order of PAY_TYPES decides which two can be chosen here.
 */
const PAID_FROM = [{ value: 0, label: 'Unpaid' }, ...choices(PAY_TYPES.slice(0, 2))];

export function newSurrender(shiftId: unknown, context: LoggedInContext): SurrenderRequestData {
  const shift = shiftToGiveUp(shiftId, context);
  if (typeof shift === 'string') return { message: shift };
  const due = actionBy({ start: shift.date, sent: new Date() });
  return {
    message: '',
    ...formFields(shift),
    actionByDate: dateTimeText(due, context.session.person),
    surrenderRequest: shiftFields(shift, shift, context),
    isNeedAcknowledge: false,
  };
}

/** Hours paid by a benefit need an acknowledgement. */
export function withPayType(form: SurrenderRequestData): SurrenderRequestData {
  // If no pay type is found, the acknowledgement and its text are cleared again, so a user can
  // switch back to unpaid hours.
  const payType = payTypeOf(form.surrenderRequest?.payTypeId);
  return {
    ...form,
    message: '',
    isNeedAcknowledge: !!payType,
    acknowledgeMsg: payType && `These hours will be taken from your balance (${payType.name}).`,
  };
}

export function saveSurrender(form: SurrenderRequestData, context: LoggedInContext): CheckedReply {
  const shift = shiftToGiveUp(form.credential?.paramLong1, context);
  if (typeof shift === 'string') return refuse(shift);
  // The request gets its own copy of the shift, because moveShift and giveShift change the
  // scheduled object in place.
  return saveRequest(form, form.surrenderRequest ?? {}, { shift: { ...shift } }, context);
}

export function changeSurrender(
  form: SurrenderRequestDetail,
  context: LoggedInContext,
): CheckedReply {
  // Here paramLong1 is the id of the request, while in saveSurrender it is the id of the shift. An
  // unknown id is refused like a request that is no longer pending.
  const edited = findRequest(form.credential?.paramLong1, context);
  if (edited?.type !== 'Relinquish' || edited.status !== 'P' || !edited.shift)
    return refuse(NOT_PENDING);
  return saveRequest(form, form.mSurrenderRequest ?? {}, { shift: edited.shift, edited }, context);
}

/**
 * saveRequest stores no pay type for unpaid hours, so payTypeId falls back to 0, the value of the
 * Unpaid choice.
 */
export function surrenderDetail(
  { shift, otherShift, reasonId, payTypeId = 0, taReasonCodeId }: SampleRequest,
  context: LoggedInContext,
): SurrenderRequestDetail {
  if (!shift || !otherShift) return {};
  return {
    ...formFields(otherShift),
    reasonId,
    checkBenefitBalance: false,
    orgName: labelsOf(context.store, shift).orgName,
    mSurrenderRequest: { ...shiftFields(shift, otherShift, context), payTypeId, taReasonCodeId },
  };
}

/** The shift, or why it cannot be given up. */
export function shiftToGiveUp(
  id: unknown,
  { store, session }: LoggedInContext,
): AskedShift | string {
  // The id can name a whole shift or one part of a moved shift.
  const shift = findShift(store, id) ?? findPart(store, id)?.part;
  // This also refuses an id that finds nothing, so shift is defined from here on.
  if (shift?.person.id !== session.person.id) return 'This shift is no longer yours.';
  if (shift.date <= store.day(0)) return 'A shift can be given up until the day before.';
  const isAsked = liveRequestsOf(store, session.person).some((one) => one.shift?.id === shift.id);
  return isAsked ? 'You have a request for this shift already.' : shift;
}

function saveRequest(
  form: SurrenderForm,
  { payTypeId, taReasonCodeId }: SurrenderShift,
  { shift, edited }: { shift: AskedShift; edited?: SampleRequest },
  { store, session: { person } }: LoggedInContext,
): CheckedReply {
  // hourOf counts forward from midnight of the shift's date. For a shift from 22 to 30, an end at
  // 6:00 the next day gives 24 + 6 = 30.
  const [start, end] = [form.startOffsetTool, form.endOffsetTool].map((one) => hourOf(shift, one));
  // A time on the day before wraps to six days later: 9:00 becomes 144 + 9 = 153. The last
  // condition catches such a start, which would otherwise get the message about the order of the
  // times.
  if (start < shift.start || end > shift.end || start > shift.end)
    return refuse('The times must lie within the shift.');
  if (start >= end) return refuse('The start time must be before the end time.');
  const paidBy = payTypeOf(payTypeId)?.id;
  const request = {
    type: 'Relinquish' as const,
    from: person.login,
    start: shift.date,
    end: shift.date,
    shift,
    otherShift: { ...shift, start, end },
    reasonId: Number(form.reasonId) || undefined,
    taReasonCodeId: Number(taReasonCodeId) || undefined,
    payTypeId: paidBy,
    paidDays: paidBy && [{ date: shift.date, hours: paidHours(store, shift, start, end) }],
    messages: withComment(edited, form.logContent),
  };
  // The question is returned before anything is stored. Sending the form again with
  // checkBenefitBalance off skips it and saves.
  const balance = balanceFor(store, person, paidBy, edited);
  const question = form.checkBenefitBalance && balanceQuestion(balance, paidHoursOf(request));
  if (question) return question;
  if (edited) changeRequest(edited, request);
  else addRequest(store, request);
  return DONE;
}

function formFields(given: Hours): SurrenderForm {
  return {
    reasonItems: REASONS,
    logContent: '',
    startOffsetTool: offsetTool(given, given.start),
    endOffsetTool: offsetTool(given, given.end),
  };
}

/**
 * shift gives the dates and the segment, given the hours to surrender. newSurrender passes the
 * same shift for both and so proposes all of it.
 */
function shiftFields(shift: Hours, given: Hours, context: LoggedInContext): SurrenderShift {
  const { person } = context.session;
  return {
    startDate: dateText(shift.date, person),
    endDate: dateText(timeOf(shift, shift.end), person),
    surrenderStartTimeStr: dateTimeText(timeOf(given, given.start), person),
    surrenderEndTimeStr: dateTimeText(timeOf(given, given.end), person),
    transientScheduleEjcList: [segmentOf(context.store, shift)],
    isNeedShowPayType: true,
    payTypeItems: PAID_FROM,
    payTypeId: 0,
    taReasonCodeItems: TA_REASON_CODES,
  };
}
