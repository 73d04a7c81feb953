import { isOn } from './form-rules';
import type { RequestSlots } from './request-details';
import { isSubmittedRequest, type RequestListItem, requestOf, RequestSource } from './request-list';

export type RequestAction = 'approve' | 'deny';

/** The pages on which a supervisor decides. */
export const DECISION_PAGES = { approve: 'request-approve', deny: 'request-deny' } as const;

/** The permission fields, whose names differ between the sources of requests. */
const RIGHTS = { approve: ['canApprove', 'canAccepted'], deny: ['canDeny', 'canDenied'] } as const;

/** Whether the action is allowed. The first field that exists decides, even if it is null. */
export function allows(item: RequestListItem, action: RequestAction): boolean {
  const record = requestOf(item) ?? {};
  const field = RIGHTS[action].find((name) => name in record);
  return !!field && isOn(record[field]);
}

/** Whether the user can accept or decline a colleague's request. */
export function canActOnReceivedRequest(item: RequestListItem): boolean {
  const waits = requestOf(item)?.requestStatusCode === 'PA';
  const isAsked = !item.isBidRequest && !isSubmittedRequest(item);
  return waits && isAsked && allows(item, 'approve') && allows(item, 'deny');
}

export function slotsOf(item: RequestListItem): RequestSlots {
  const { id, requestId, requestTypeId } = requestOf(item) ?? {};
  const source = Number(item.requestSource);
  if (source === RequestSource.ScheduleEdit) return { paramLong1: requestId };
  return {
    paramLong1: source === RequestSource.Schedule ? id : requestId,
    paramLong2: requestTypeId,
  };
}
