import type { ScheduleRequestData } from '@app/domain/requests/request-form';
import type { RequestTypeCode } from '@app/domain/requests/request-list';
import type { LoggedInContext } from '../../operations';
import type { Person, Store } from '../../store';
import type { Hours } from '../schedule/shifts';
import { sampleRequests } from './samples';

export type RequestType = keyof typeof RequestTypeCode | 'ScheduleEdit';

/** PA waits for the colleague, P for the supervisor; A is approved, D denied and C cancelled. */
export type Status = 'PA' | 'P' | 'A' | 'D' | 'C';

/** A shift as it was when the request was made. */
export type AskedShift = Hours & { id: number };

/** A request of any kind. People are named by their logins. */
export interface SampleRequest {
  id: number;
  type: RequestType;
  status: Status;
  /** The requester, also where a supervisor has entered the request. */
  from: string;
  /** The colleague who has to agree, and the answer once it is given. */
  to?: string;
  answer?: { isYes: boolean; at: Date };
  /** The supervisor's decision. */
  decision?: { by: string; at: Date; reason?: string };
  sent: Date;
  /** When the requester changed it last. */
  changed?: Date;
  /** The first and the last day; an availability or a gig may have no end. */
  start: Date;
  end?: Date;
  reasonId?: number;
  taReasonCodeId?: number;
  messages?: { at: Date; content: string }[];
  /** The benefit that pays for time off, and the hours of each day. */
  payTypeId?: number;
  paidDays?: { date: Date; hours: number }[];
  /** The other fields of the form: ranges, weekdays, recurrence, the store of a gig. */
  entered?: ScheduleRequestData;
  punches?: { type: number; at: Date; org?: number }[];
  /** The shift that is bid for, given up, exchanged or changed. */
  shift?: AskedShift;
  /** The shift offered in return, the hours that are given up, or the changed shift. */
  otherShift?: AskedShift;
  bidPostId?: number;
}

export type NewRequest = Omit<SampleRequest, 'id' | 'status' | 'sent' | 'changed'>;

export const requests = (store: Store): SampleRequest[] => sampleRequests(store);

const requestIds = () => ({ last: 8200 });

export function addRequest(store: Store, request: NewRequest): void {
  const id = ++store.records(requestIds).last;
  const status = request.to ? 'PA' : 'P';
  store.records(requests).push({ ...request, id, status, sent: new Date() });
}

export function changeRequest(request: SampleRequest, changes: NewRequest): void {
  Object.assign(request, changes, { changed: new Date() });
}

export function removeRequest(store: Store, request: SampleRequest): void {
  const all = store.records(requests);
  all.splice(all.indexOf(request), 1);
}

/** A request that the caller has made or is asked to answer. */
export function findRequest(
  id: unknown,
  { store, session: { person } }: LoggedInContext,
): SampleRequest | undefined {
  return store
    .records(requests)
    .find((one) => one.id === Number(id) && [one.from, one.to].includes(person.login));
}

/** A person's pending and approved requests. */
export function liveRequestsOf(store: Store, { login }: Person): SampleRequest[] {
  return store
    .records(requests)
    .filter(({ from, status }) => from === login && ['PA', 'P', 'A'].includes(status));
}

/** The message history with one more comment, unless that is blank. */
export function withComment(
  request: Pick<SampleRequest, 'messages'> | undefined,
  comment?: string | null,
): SampleRequest['messages'] {
  const content = comment?.trim();
  return [...(request?.messages ?? []), ...(content ? [{ at: new Date(), content }] : [])];
}
