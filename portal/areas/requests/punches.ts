/*
 * Handles punches an employee forgot, from sending them to showing and correcting them. Sending
 * sorts the punches by time and files them as one request that spans the first to the last day.
 * The detail sets each punch beside the planned time of that day's shift. Correcting pairs the
 * returned units with the stored punches by position, so both lists must keep the same order.
 */
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { PunchRequestDetail } from '@app/domain/requests/request-details';
import type { ScheduleRequestData } from '@app/domain/requests/request-form';
import { dateTimeText, readDateTimeText } from '../../dates';
import { DONE, type LoggedInContext, refuse } from '../../operations';
import { hourOf, offsetTool } from '../schedule/offsets';
import { MEAL, shiftsOf, timeOf } from '../schedule/shifts';
import { labelOf, PUNCH_REASONS, PUNCH_TYPES } from './catalogue';
import { employeeOf, NO_EMPLOYEE } from './employee';
import { NOT_PENDING } from './records';
import { addRequest, findRequest, type SampleRequest, withComment } from './requests';

/**
 * Hour 0 drops the time of day: a punch at 14:30 gives the start of its day.
 */
const dayOf = (time: Date) => ({ date: timeOf({ date: time }, 0) });

export function submitPunches(form: ScheduleRequestData, context: LoggedInContext): PortalReply {
  const employee = employeeOf(form, context);
  if (!employee) return refuse(NO_EMPLOYEE);
  // Sorting matters later, as the first and last punch supply the request's start and end. A
  // department that is missing or 0 becomes undefined.
  const punches = (form.punchList ?? [])
    .map(({ punchType, punchTimeStr = '', punchOrgId }) => ({
      type: Number(punchType),
      at: readDateTimeText(punchTimeStr, context.session.person),
      org: Number(punchOrgId) || undefined,
    }))
    .sort((one, other) => +one.at - +other.at);
  // Must come before the next check, because `every` is true for an empty list, and before
  // `punches[0]` is read.
  if (!punches.length) return refuse('Please add at least one punch.');
  if (!punches.every(({ at }) => at < context.store.day(1)))
    return refuse('A punch cannot be in the future.');
  // The request is filed under the employee, even if a supervisor enters it.
  addRequest(context.store, {
    type: 'MissingPunch',
    from: employee.login,
    start: dayOf(punches[0].at).date,
    end: dayOf(punches[punches.length - 1].at).date,
    reasonId: Number(form.reasonId) || undefined,
    messages: withComment(undefined, form.logContent),
    punches,
  });
  return DONE;
}

export function punchDetail(request: SampleRequest, context: LoggedInContext): PunchRequestDetail {
  const { store, session } = context;
  const owner = store.person(request.from) ?? session.person;
  const mPunchUnitList = request.punches?.map(({ type, at }) => {
    const day = dayOf(at);
    const shift = shiftsOf(store, owner, day.date).at(0);
    // The order follows the punch types, which count from 1: type 3 reads index 2, the end of the
    // meal. Without a shift or a meal the planned time is undefined and shown as null.
    const planned = shift && [shift.start, shift.meal, shift.meal && shift.meal + MEAL, shift.end];
    const hour = planned?.[type - 1];
    return {
      punchTypeName: labelOf(PUNCH_TYPES, type),
      selected: true,
      scheduleTimeStr: hour === undefined ? null : dateTimeText(timeOf(day, hour), session.person),
      actualPunchTimeStr: null,
      punchTimeStr: dateTimeText(at, session.person),
      offsetTool: offsetTool(day, at.getHours() + at.getMinutes() / 60),
    };
  });
  return { mPunchUnitList, reasonItems: PUNCH_REASONS, reasonId: request.reasonId };
}

export function correctPunches(detail: PunchRequestDetail, context: LoggedInContext): PortalReply {
  const request = findRequest(detail.mEasRequest?.requestId, context);
  // A request that was not found fails this test as well and gets the same answer.
  if (request?.status !== 'P') return refuse(NOT_PENDING);
  if (!detail.mPunchUnitList?.some(({ selected }) => selected))
    return refuse('Please select at least one punch.');
  // Punches whose unit is not selected keep their time.
  request.punches?.forEach((punch, index) => {
    const unit = detail.mPunchUnitList?.[index];
    // The form names only a weekday, which means the nearest such day before or after the punch.
    const from = { date: timeOf(dayOf(punch.at), -3 * 24) };
    // The window starts three days before the punch's day, so its seven days hold each weekday
    // once. For a Thursday punch it starts on Monday, and Thursday at 8:00 is 3 * 24 + 8 = 80
    // hours in. Both calls must use the same `from`.
    if (unit?.selected) punch.at = timeOf(from, hourOf(from, unit.offsetTool));
  });
  return DONE;
}
