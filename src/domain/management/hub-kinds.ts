import { isSameValue, labelOf } from '@app/common/records';
import {
  type RequestListData,
  type RequestListItem,
  RequestTypeCode as Type,
} from '@app/domain/requests/request-list';

/** One kind of request with the requests of that kind. */
export interface HubKind {
  value: number;
  label: string;
  items: RequestListItem[];
}

const COUNTED = [Type.ShiftBid, Type.TimeOff, Type.Benefit, Type.PTO];

/**
 * The requests by kind, as the hub counts them. Bids are one kind, whatever type they have. The portal may leave a kind
 * without a name.
 */
export function hubKinds({ requestTypeItems, mSpecificPageDataList }: RequestListData): HubKind[] {
  const isOf = ({ isBidRequest, mrequest }: RequestListItem, type: number) =>
    isBidRequest || type === Type.ShiftBid
      ? !!isBidRequest && type === Type.ShiftBid
      : isSameValue(mrequest?.requestTypeId, type);
  return COUNTED.map((value) => ({
    value,
    label: labelOf(requestTypeItems, value),
    items: (mSpecificPageDataList ?? []).filter((item) => isOf(item, value)),
  }));
}
