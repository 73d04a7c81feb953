import { isSameValue } from '@app/common/records';
import type { UserInfo } from '@app/domain/session/user-info';

/** A notification that the portal's socket sends to everybody. The app ignores those that don't concern its user. */
export interface NewNotify {
  /** "1" a message in the store chat, "2" an internal message. */
  notifyType: string | number;
  /** The author of the chat message. */
  associateId?: string | number;
  channelId?: string | number;
  receiverAssociateIdList?: readonly (string | number)[];
}

/** The unread counter that the notification increases, if any. */
export function raisedCounter(
  notify: NewNotify | null | undefined,
  { credential, channelIdList }: UserInfo,
): 'chat' | 'messages' | undefined {
  const isUser = (id: unknown): boolean => isSameValue(id, credential.associateId);
  if (isSameValue(notify?.notifyType, 1)) {
    const isInChannel = channelIdList?.some((id) => isSameValue(id, notify?.channelId));
    return isInChannel && !isUser(notify?.associateId) ? 'chat' : undefined;
  }
  if (!isSameValue(notify?.notifyType, 2)) return undefined;
  return notify?.receiverAssociateIdList?.some(isUser) ? 'messages' : undefined;
}
