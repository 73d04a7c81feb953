import type { RequestSummary } from '@app/domain/management/manage-requests';
import type { LoggedInContext } from '../../operations';
import { requestRecord } from '../requests/records';
import { requests, type SampleRequest } from '../requests/requests';

/** What waits for a supervisor in the stores of their focus. */
export function enterRequestsOfOthers(
  _request: unknown,
  { store, session }: LoggedInContext,
): RequestSummary {
  const stores = store.storesOf(session.focus.org).map(({ id }) => id);
  const waiting = store.records(requests).filter(({ from, status }) => {
    const asker = store.person(from);
    return status === 'P' && !!asker?.store && stores.includes(asker.store);
  });
  const ofType = (wanted: SampleRequest['type']) =>
    waiting
      .filter(({ type }) => type === wanted)
      .map((request) => requestRecord(store, request, session.person));
  return {
    message: '',
    bidShiftRequestArray: ofType('ShiftBid'),
    ptoRequestArray: ofType('PTO'),
    timeoffRequestArray: ofType('TimeOff'),
    availabilityRequestArray: ofType('Availability'),
    mSpecificPageDataList: waiting.map((request) => ({
      requestSource: 1,
      mrequest: requestRecord(store, request, session.person),
    })),
  };
}
