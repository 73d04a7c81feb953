import { isSameValue } from '@app/common/records';
import { text } from '@app/common/text';
import {
  type RequestListData,
  type RequestListItem,
  RequestTypeCode as Type,
} from '@app/domain/requests/request-list';
import type { Choice } from '@app/domain/session/choice';
import type { EasRequest } from './request-detail';

/** A card of the request board, and the requests behind it. */
export interface RequestCard {
  type: 'bidShifts' | 'pending' | 'approved' | 'denied';
  title: string;
  count: number;
  items: RequestListItem[];
  status: 'pending' | 'approved' | 'denied' | null;
  /** Null if the card has requests of several types. */
  requestTypeId: Choice['value'] | null;
}

/** Requests of one type. */
export type TypeGroup = Pick<RequestCard, 'title' | 'items' | 'requestTypeId'>;

/** Types of requests that concern shifts of the schedule. */
const SHIFT_TYPES: readonly number[] = [Type.Relinquish, Type.Replace, Type.Swap];

const STATUS_CODES = { pending: ['P', 'PA'], approved: ['A'], denied: ['D', 'DE'] };

/** The cards of the board: bids, pending requests by type, then decided ones. */
export function requestCards({
  mSpecificPageDataList = [],
  requestTypeItems,
}: RequestListData): RequestCard[] {
  const [bids, requests] = [true, false].map((isBid) =>
    mSpecificPageDataList.filter(({ isBidRequest }) => !!isBidRequest === isBid),
  );
  const ofStatus = (status: keyof typeof STATUS_CODES) =>
    requests.filter(({ mrequest }) => hasStatus(mrequest, status));
  const decided = (status: 'approved' | 'denied') => ({
    type: status,
    status,
    title: text('supervisor.supRequestList.title'),
    items: ofStatus(status),
    requestTypeId: null,
  });
  const pending = groupByType(ofStatus('pending'), requestTypeItems).map((group) => ({
    type: 'pending' as const,
    status: 'pending' as const,
    ...group,
  }));
  const bidCard = {
    type: 'bidShifts' as const,
    status: null,
    title: text('manageRequest.BidShifts'),
    items: bids,
    requestTypeId: null,
  };
  return [bidCard, ...pending, decided('approved'), decided('denied')]
    .filter(({ items }) => items.length)
    .map((card) => ({ ...card, count: card.items.length }));
}

/** Whether a request has the card's status. A card without a status shows pending requests. */
export function hasStatus(
  request: EasRequest | null | undefined,
  status: RequestCard['status'],
): boolean {
  return STATUS_CODES[status ?? 'pending'].includes(request?.requestStatusCode ?? '');
}

export function isAboutShifts({ requestTypeId }: Pick<RequestCard, 'requestTypeId'>): boolean {
  return SHIFT_TYPES.includes(Number(requestTypeId));
}

/** The requests of a card in a reloaded list. Decided requests remain on their card, except those about shifts. */
export function itemsBehind(
  card: RequestCard,
  { mSpecificPageDataList = [] }: RequestListData,
): RequestListItem[] {
  const { requestTypeId, status } = card;
  return mSpecificPageDataList
    .filter(({ isBidRequest }) => !isBidRequest)
    .filter(
      ({ mrequest }) =>
        !Number(requestTypeId) || isSameValue(mrequest?.requestTypeId, requestTypeId),
    )
    .filter(({ mrequest }) => !isAboutShifts(card) || hasStatus(mrequest, status));
}

/** In the order of the types that the portal lists; types that it does not list follow under their own names. */
export function groupByType(
  items: readonly RequestListItem[],
  listedTypes?: readonly Choice[] | null,
): TypeGroup[] {
  const types = listedTypes ?? [];
  const typeOf = ({ mrequest }: RequestListItem) => mrequest?.requestTypeId ?? null;
  const isListed = (item: RequestListItem) =>
    types.some(({ value }) => isSameValue(value, typeOf(item)));
  const others = items
    .filter((item) => !isListed(item))
    .map((item) => ({ value: typeOf(item), label: item.mrequest?.requestTypeDesc }));
  const inTurn = others.filter(
    ({ value }, index) => others.findIndex((one) => isSameValue(one.value, value)) === index,
  );
  return [...types, ...inTurn]
    .map(({ value, label }) => ({
      requestTypeId: value,
      title: label || text('supervisor.supRequestList.title'),
      items: items.filter((item) => isSameValue(typeOf(item), value)),
    }))
    .filter((group) => group.items.length);
}

/** The first form of the total that the portal has filled in, with its label. */
export function totalTimeLabel(request: EasRequest): string {
  const { requestTotalStr, totalHoursStr, hoursStr, totalHours, requestHours } = request;
  const total = requestTotalStr || totalHoursStr || hoursStr || totalHours || requestHours;
  if (!total || /total\s*time/i.test(total)) return total ?? '';
  return `${text('ManageTor.TotalTime')} - ${total}`;
}
