/*
 * Turns stored requests into the records that pages show, with dates and times written as texts
 * for the person who reads them. requestRecord builds the common fields, and exchangeRecord
 * spreads that result and adds the shifts of both sides. outdated stands beside this path: it
 * looks up the current shifts and compares them with the copies kept in the request. None of these
 * functions writes to the store or the request, so they need no order of calls.
 */
import type { RequestShiftSegment, ShiftExchange } from '@app/domain/requests/request-details';
import type { RequestMessage, RequestRecord } from '@app/domain/requests/request-list';
import { dateText, dateTimeText, MINUTE_MS, weekdayTimeText } from '../../dates';
import type { Person, Store } from '../../store';
import { clock, findPart, findShift, type Hours, labelsOf, timeOf } from '../schedule/shifts';
import { labelOf, reasonsFor, STATUSES, TYPE_IDS, TYPE_NAMES } from './catalogue';
import type { RequestType, SampleRequest } from './requests';

/* Converts stored requests to the records that lists and detail pages read. */

export const GONE = 'This request no longer exists.';
export const NOT_PENDING = 'This request is no longer pending.';

/** Who has to have the shift of a request, and who the other one. */
const OWNERS: Partial<Record<RequestType, readonly ('from' | 'to')[]>> = {
  Swap: ['from', 'to'],
  Replace: ['from'],
  Relinquish: ['from'],
  ScheduleEdit: ['to'],
};

/** Why a request can no longer take effect: since it was made, one of its shifts was changed, removed or given away. */
export function outdated(store: Store, request: SampleRequest): string | undefined {
  // The index pairs an owner with a shift: 0 stands for shift and 1 for otherShift. In a swap,
  // from must still have shift and to must still have otherShift. A ScheduleEdit has to at index
  // 0, so its single check is that the colleague still has shift.
  const isAsAsked = (owner: 'from' | 'to', index: number) => {
    const asked = [request.shift, request.otherShift][index];
    // A part with this id goes before a whole shift. If neither is found, there is no login to
    // match the owner's and the request counts as outdated.
    const shift = findPart(store, asked?.id)?.part ?? findShift(store, asked?.id);
    return shift?.person.login === request[owner] && timesOf(shift) === timesOf(asked);
  };
  // Kinds without an entry in OWNERS, such as PTO, depend on no shift and fall through to true, so
  // they never become outdated.
  if (OWNERS[request.type]?.every(isAsAsked) ?? true) return undefined;
  return 'The schedule has changed since this was asked.';
}

/**
 * Joins the values into one string because two Date objects with the same time are not equal under
 * ===. The id and the person are left out, so a move to another person has to be checked
 * separately.
 */
const timesOf = (hours?: Hours) => [hours?.date.getTime(), hours?.start, hours?.end].join();

export function statusOf({ status }: Pick<SampleRequest, 'status'>) {
  return { requestStatusCode: status, requestStatusDesc: STATUSES[status].name };
}

/** "26:05" */
export function pendingTime({ sent }: SampleRequest): string {
  // 1565 minutes give 26 and 5, hence "26:05". The hours run on past 24 instead of turning into
  // days.
  const minutes = Math.floor((Date.now() - sent.getTime()) / MINUTE_MS);
  return [Math.floor(minutes / 60), minutes % 60]
    .map((part) => String(part).padStart(2, '0'))
    .join(':');
}

/** The deadline for the decision: noon of the day before, but never before the end of the day of the request. */
export function actionBy({ start, sent }: Pick<SampleRequest, 'start' | 'sent'>): Date {
  // The later of the two times wins. A request sent today for tomorrow would be due at noon today,
  // so 23:45 today is taken instead.
  const times = [timeOf({ date: start }, -12), timeOf({ date: sent }, 23.75)];
  return new Date(Math.max(...times.map(Number)));
}

export function messagesOf({ messages = [] }: SampleRequest, reader: Person): RequestMessage[] {
  return messages.map(({ at, content }) => ({ msgTime: dateTimeText(at, reader), content }));
}

export function nameOf(store: Store, login = ''): string {
  return store.person(login)?.name ?? '';
}

export function requestRecord(store: Store, request: SampleRequest, reader: Person): RequestRecord {
  const { id, type, from, start, end, entered } = request;
  const asker = store.person(from) ?? reader;
  // A request that names a store, as a gig does, is shown under that store; an absent or empty
  // toStoreId leads to the asker's home.
  const org = entered?.toStoreId ? store.org(Number(entered.toStoreId)) : store.homeOrg(asker);
  const due = dateTimeText(actionBy(request), reader);
  return {
    requestId: id,
    requestTypeId: TYPE_IDS[type],
    requestTypeDesc: TYPE_NAMES[type],
    ...statusOf(request),
    associateName: asker.name,
    orgName: org.name,
    startCalendarStartDateStr: dateText(start, reader),
    endCalendarStartDateStr: end ? dateText(end, reader) : '',
    reasonDesc: labelOf(reasonsFor(type), request.reasonId),
    submitDateStr: dateTimeText(request.sent, reader),
    actionByDate: due,
    actionByDateStr: due,
    transientRequestLogList: messagesOf(request, reader),
  };
}

/**
 * Offsets count quarter hours from the start of the shift's day. A night shift from 22 to 30.5
 * gives 88 and 122, so an end beyond 96 means the next morning.
 */
export function segmentOf(store: Store, hours: Hours): RequestShiftSegment {
  return {
    startOffset: hours.start * 4,
    endOffset: hours.end * 4,
    startOffsetStr: clock(hours.start),
    endOffsetStr: clock(hours.end),
    deptName: labelsOf(store, hours).orgTypeName,
    ejcName: 'Associate',
    jobCodeName: 'Clerk',
  };
}

/** A request about a shift, with the shifts of both sides. */
export function exchangeRecord(
  store: Store,
  request: SampleRequest,
  reader: Person,
): ShiftExchange {
  const { shift, otherShift } = request;
  // Gives undefined for an absent shift, so a request with one shift has no swap dates, while its
  // second segment list is null.
  const text = (hours: Hours | undefined, end: 'start' | 'end') =>
    hours && weekdayTimeText(timeOf(hours, hours[end]), reader);
  return {
    ...requestRecord(store, request, reader),
    id: request.id,
    startDateStr: text(shift, 'start'),
    endDateStr: text(shift, 'end'),
    transientFromScheduleList: shift ? [segmentOf(store, shift)] : null,
    newTakerHrName: nameOf(store, request.to),
    swapStartDateStr: text(otherShift, 'start'),
    swapEndDateStr: text(otherShift, 'end'),
    transientToScheduleList: otherShift ? [segmentOf(store, otherShift)] : null,
  };
}
