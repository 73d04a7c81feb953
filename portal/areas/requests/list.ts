/*
 * Answers the list of requests with its filters and choices. The opening call only prepares a
 * default query, so both entry points share one path: build the filter, narrow the stored requests
 * to those the user sent or received, sort them, and turn each into a list item. The kind of item
 * depends on the request's type and on how far it has come, which is why the same request can look
 * different to its two sides. In the filters, 0 stands for no restriction throughout.
 */
import {
  type RequestListData,
  type RequestListItem,
  RequestSource,
} from '@app/domain/requests/request-list';
import { dateText, inWords, readDateText, WRONG_ORDER } from '../../dates';
import { type LoggedInContext, refuse } from '../../operations';
import { clock, dayNumber } from '../schedule/shifts';
import { numbered, STATUSES, TYPE_IDS, TYPE_NAMES, typeChoices } from './catalogue';
import { colleagueRecord, editRecord, shareRecord } from './colleagues';
import { requestRecord } from './records';
import { requests, type RequestType, type SampleRequest } from './requests';

/**
 * The value has to stay 0, because `isChosen` lets everything through when it meets a 0.
 */
const ALL = { value: 0, label: 'All' };
/**
 * Must match the position of "Submit Date" in `viewDateType`, where it comes second.
 */
const BY_SUBMIT_DATE = 2;
/**
 * From this configured level on, the filter reads the lists of types and statuses; below it, the
 * single fields.
 */
const MIN_LEVEL_FOR_LISTS = 20;

/** The user's own requests and those of colleagues to the user, from last month on. */
export function enterRequestList(_request: unknown, context: LoggedInContext): RequestListData {
  const { store, session } = context;
  // The dates are made into text because `queryRequestList` reads its days as text in the same
  // person's format.
  const [startDate, endDate] = [-30, 120].map((day) => dateText(store.day(day), session.person));
  // The first view goes by request date (1) and includes requests from both sides (0).
  return queryRequestList({ startDate, endDate, viewByDate: 1, requestFrom: 0, page: 0 }, context);
}

export function queryRequestList(
  query: RequestListData,
  context: LoggedInContext,
): RequestListData {
  const { store, session } = context;
  const { person } = session;
  const isAskedFor = filterOf(query, context);
  if (!isAskedFor) return refuse(WRONG_ORDER);
  // Requests between other people drop out first. Of the rest, 1 means sent by the user and 2 sent
  // to the user, the same numbers as in `requestFromType`. The newest comes first. Sorting works
  // in place, but on the new array that `filter` returns, so the order of the records does not
  // change.
  const found = store
    .records(requests)
    .filter(({ from, to }) => [from, to].includes(person.login))
    .filter(({ from }) => isChosen([query.requestFrom], from === person.login ? 1 : 2))
    .filter(isAskedFor)
    .sort((one, other) => +other.sent - +one.sent);
  return {
    ...query,
    ...filterChoices(Object.keys(TYPE_NAMES) as RequestType[]),
    message: '',
    requestFromType: [ALL, ...numbered('Me', 'Colleagues')],
    mSpecificPageDataList: found.map((request) => ({
      requestFrom: request.from === person.login ? 1 : 2,
      ...entryOf(request, context),
    })),
  };
}

/** The filter of a query; undefined if its days are in the wrong order. */
export function filterOf(
  query: RequestListData,
  { session: { person }, configuration }: LoggedInContext,
): ((request: SampleRequest) => boolean) | undefined {
  const first = dayNumber(readDateText(query.startDate ?? '', person));
  // Without an end date the period stays open. Whole days are compared, so a period that starts
  // and ends on the same day is valid.
  const last = query.endDate ? dayNumber(readDateText(query.endDate, person)) : Infinity;
  if (last < first) return undefined;
  const [types, statuses] =
    Number(configuration['NEED_SEVER_CODE_VERSION']) >= MIN_LEVEL_FOR_LISTS
      ? [query.requestTypeIds, query.statusIds]
      : [[query.requestTypeId], [query.statusId]];
  const bySubmitDate = Number(query.viewByDate) === BY_SUBMIT_DATE;
  return ({ type, status, sent, start, end }) => {
    // By submit date, a request counts as the single day on which it was sent.
    const [from, to] = bySubmitDate ? [sent, sent] : [start, end];
    // Overlapping is enough. For a query over days 10 to 20, a request from 18 to 25 is in, as 18
    // <= 20 and 10 <= 25, while one from 21 is out. A request without an end is taken to go on, so
    // one from day 5 is in.
    const isInPeriod = dayNumber(from) <= last && (!to || first <= dayNumber(to));
    return isInPeriod && isChosen(types, TYPE_IDS[type]) && isChosen(statuses, STATUSES[status].id);
  };
}

/** The choices of the list's filter. */
export function filterChoices(types: readonly RequestType[]): RequestListData {
  const { A, D, P, C } = STATUSES;
  return {
    requestTypeItems: [...typeChoices(types), ALL],
    statusItems: [ALL, ...[P, A, D, C].map(({ id, name }) => ({ value: id, label: name }))],
    viewDateType: numbered('Request Date', 'Submit Date'),
  };
}

/** No choice means all, and so does the choice 0. */
function isChosen(choice: readonly unknown[] | null | undefined, id: number): boolean {
  // A null or missing entry becomes 0, so a single field that was not sent, wrapped as
  // `[undefined]`, also means all. Ids sent as text are turned into numbers.
  const ids = (choice ?? []).map((one) => Number(one ?? 0));
  return !ids.length || ids.includes(0) || ids.includes(id);
}

/**
 * The order of the checks matters: shares and schedule edits are recognised by type before `to` is
 * looked at, so they keep their own kind of record whether or not a colleague is named.
 */
function entryOf(request: SampleRequest, context: LoggedInContext): RequestListItem {
  const { person } = context.session;
  const { type, from, to, answer, shift } = request;
  if (type === 'ShareSchedule') {
    const mScheduleShareRequest = shareRecord(request, context);
    return { requestSource: RequestSource.Share, mScheduleShareRequest };
  }
  if (type === 'ScheduleEdit') {
    const mScheduleEditRequest = editRecord(request, context);
    return { requestSource: RequestSource.ScheduleEdit, mScheduleEditRequest };
  }
  // Once the colleague has agreed, the requester sees it like any other request to the supervisor.
  if (to && !(answer?.isYes && from === person.login)) {
    const mScheduleRequest = colleagueRecord(request, context);
    return { requestSource: RequestSource.Schedule, mScheduleRequest };
  }
  // What arrives here has no colleague, or is the user's own and the colleague has said yes.
  const mrequest = requestRecord(context.store, request, person);
  const entry = { requestSource: RequestSource.Request, mrequest };
  if (type !== 'ShiftBid' || !shift) return entry;
  // Builds a text such as "Mon" and the first five characters of the date in the reader's format.
  const day = `${shift.date.toDateString().slice(0, 3)} ${dateText(shift.date, person).slice(0, 5)}`;
  // The waiting time is counted from sending to now, and is left empty once the request has been
  // decided.
  return {
    ...entry,
    isBidRequest: true,
    mbidPost: { scheduleStartEndTimeStr: `${day} ${clock(shift.start)} - ${clock(shift.end)}` },
    pendingTime: request.status === 'P' ? inWords(Date.now() - request.sent.getTime()) : '',
  };
}
