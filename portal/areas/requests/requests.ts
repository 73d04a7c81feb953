import {
  type RequestListData,
  type RequestListItem,
  type RequestRecord,
  RequestTypeCode,
} from '@app/domain/requests/request-list';
import { dateText } from '../../dates';
import type { LoggedInContext } from '../../operations';
import type { Person, Store } from '../../store';

export interface SampleRequest {
  id: number;
  from: string;
  /** The colleague who is asked; other requests go to the supervisor. */
  to?: string;
  type: keyof typeof RequestTypeCode;
  name: string;
  day: number;
  status: 'PA' | 'A' | 'D';
  sent?: Date;
  /** The open shift of a bid. */
  bidPostId?: number;
}

/** Who has asked for what, on which day from today. */
export const requests = (): SampleRequest[] => [
  { id: 8101, from: 'maya.ortiz', type: 'PTO', name: 'Vacation', day: 12, status: 'PA' },
  { id: 8102, from: 'maya.ortiz', type: 'TimeOff', name: 'Time off', day: -9, status: 'A' },
  {
    ...{ id: 8103, from: 'ana.ruiz', to: 'maya.ortiz', type: 'Swap', name: 'Swap' },
    ...{ day: 2, status: 'PA' },
  },
  { id: 8104, from: 'priya.nair', type: 'PTO', name: 'Vacation', day: 3, status: 'PA' },
  { id: 8105, from: 'luis.herrera', type: 'TimeOff', name: 'Time off', day: 9, status: 'PA' },
  {
    id: 8106,
    from: 'tom.wagner',
    type: 'ShiftBid',
    name: 'Bid',
    day: 1,
    status: 'PA',
    bidPostId: 3001,
  },
  {
    id: 8107,
    from: 'sam.okafor',
    type: 'Availability',
    name: 'Availability',
    day: 7,
    status: 'PA',
  },
];

const requestIds = () => ({ last: 8200 });

export function addRequest(store: Store, request: Omit<SampleRequest, 'id' | 'status'>): void {
  const id = ++store.records(requestIds).last;
  store.records(requests).push({ ...request, id, status: 'PA', sent: new Date() });
}

/** What the user has asked for, and what colleagues ask of the user. */
export function enterRequestList(
  _request: unknown,
  { store, session }: LoggedInContext,
): RequestListData {
  const { person } = session;
  const own = store
    .records(requests)
    .filter(({ from, to }) => [from, to].includes(person.login))
    .map((request): RequestListItem => ({
      requestFrom: request.from === person.login ? 1 : 2,
      requestSource: 1,
      isBidRequest: request.type === 'ShiftBid',
      mrequest: requestRecord(store, request, person),
    }));
  return { message: '', mSpecificPageDataList: own };
}

export function requestRecord(store: Store, request: SampleRequest, reader: Person): RequestRecord {
  const isAsked = request.to === reader.login;
  return {
    requestId: request.id,
    requestTypeId: RequestTypeCode[request.type],
    requestTypeDesc: request.name,
    requestStatusCode: request.status,
    startDate: dateText(store.day(request.day), reader),
    endDate: dateText(store.day(request.day), reader),
    associateName: store.person(request.from)?.name,
    canApprove: isAsked,
    canDeny: isAsked,
  };
}
