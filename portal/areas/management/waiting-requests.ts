/*
 * Lists the requests of others for a supervisor, first as an overview of what is pending and then
 * as the paged result of a query. Both ways take their requests from `requestsInReach` and turn
 * them into entries with `entriesOf`, which merges the bids for a shift. They also send the same
 * choices, whose sort ids are the positions in `ordersOf`.
 */
import { paging } from '@app/common/records';
import type { RequestSummary } from '@app/domain/management/manage-requests';
import type { RequestListData, RequestListItem } from '@app/domain/requests/request-list';
import { dateText, inWords, WRONG_ORDER } from '../../dates';
import { type LoggedInContext, refuse } from '../../operations';
import type { Store } from '../../store';
import { numbered, TYPE_NAMES } from '../requests/catalogue';
import { filterChoices, filterOf } from '../requests/list';
import { nameOf } from '../requests/records';
import type { RequestType, SampleRequest } from '../requests/requests';
import { bidEntries } from './bids';
import { easRequest } from './eas-request';
import { requestsInReach, storesInReach } from './reach';
import { isInRange, REPORTS_RANGES } from './reports-range';

const PAGE_SIZE = 10;
/**
 * Kept out of the type filter because `requestsInReach` never returns these types, so choosing one
 * would find nothing.
 */
const HIDDEN_TYPES = ['ShareSchedule', 'ScheduleEdit'];

type Order = (one: SampleRequest, other: SampleRequest) => number;

/** The pending requests in the stores of a supervisor's focus, and the query that lists them. */
export function enterRequestsOfOthers(_request: unknown, context: LoggedInContext): RequestSummary {
  const { store, session } = context;
  // No date limits this list. A request that has waited longer than the seven days preset in
  // `startDate` is still shown.
  const waiting = requestsInReach(context).filter(({ status }) => status === 'P');
  const ofType = (wanted: RequestType) =>
    waiting.filter(({ type }) => type === wanted).map((request) => easRequest(request, context));
  return {
    ...listChoices(),
    message: '',
    startDate: dateText(store.day(-7), session.person),
    endDate: '',
    viewByDate: 1,
    bidShiftRequestArray: bidEntries(context),
    ptoRequestArray: ofType('PTO'),
    timeoffRequestArray: ofType('TimeOff'),
    availabilityRequestArray: ofType('Availability'),
    mSpecificPageDataList: entriesOf(waiting, context),
  };
}

export function queryRequestsOfOthers(
  query: RequestListData,
  context: LoggedInContext,
): RequestListData {
  const { store, session } = context;
  // There is no filter when the dates are in the wrong order, so this has to be checked before the
  // requests are searched.
  const isAskedFor = filterOf(query, context);
  if (!isAskedFor) return refuse(WRONG_ORDER);
  // Without chosen organizations the default of `storesInReach` applies, which is the whole focus.
  // An empty list, in contrast, yields no stores and so no requests.
  const stores = storesInReach(context, query.orgSelector?.selectedOrgsList);
  // The filters create a new array, so sorting it leaves the order of the stored records alone. A
  // query without a sort id uses position 0.
  const found = requestsInReach(context, stores)
    .filter(isAskedFor)
    .filter(({ from }) => isInRange(query.selectedReportsRange, store.person(from), store))
    .sort(ordersOf(store)[Number(query.sortById ?? 0)]);
  return {
    ...query,
    ...listChoices(),
    message: '',
    selectName: session.focus.org.name,
    mpagingDataList: paging(entriesOf(found, context), PAGE_SIZE),
  } as RequestListData;
}

/** Bids come first, with one entry for each shift. */
function entriesOf(found: readonly SampleRequest[], context: LoggedInContext): RequestListItem[] {
  // Several bids for one shift share a post, so three of them lead to a single entry. Requests
  // that are no bids add undefined here.
  const posts = found.map(({ bidPostId }) => bidPostId);
  // The -1 keeps an entry without a post from matching those undefined values. Bids stay in the
  // order of `bidEntries`, whatever sort order was chosen.
  const bids = bidEntries(context).filter(({ mbidPost }) => posts.includes(mbidPost?.id ?? -1));
  // Bids are left out here because they are already in `bids`. The waiting time is empty once a
  // request is decided.
  const others = found
    .filter(({ type }) => type !== 'ShiftBid')
    .map((request) => ({
      mrequest: easRequest(request, context),
      pendingTime: request.status === 'P' ? inWords(Date.now() - request.sent.getTime()) : '',
    }));
  return [...bids, ...others];
}

function listChoices(): RequestListData {
  const types = (Object.keys(TYPE_NAMES) as RequestType[]).filter(
    (type) => !HIDDEN_TYPES.includes(type),
  );
  return {
    ...filterChoices(types),
    sortByItems: numbered('Newest first', 'By date', 'By employee'),
    reportsRangeItems: REPORTS_RANGES,
  };
}

/** The sort orders, by the ids of `sortByItems`. */
function ordersOf(store: Store): Order[] {
  const newest: Order = (one, other) => +other.sent - +one.sent;
  // The ids start at 1, so position 0 repeats the newest first for a query that names no order. A
  // new order must be added at the same place in `sortByItems`.
  return [
    newest,
    newest,
    (one, other) => +one.start - +other.start,
    (one, other) => nameOf(store, one.from).localeCompare(nameOf(store, other.from)),
  ];
}
