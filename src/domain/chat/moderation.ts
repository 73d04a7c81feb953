import { isSameValue } from '@app/common/records';
import { type ChatMessage, ChatContentType } from './chat-message';

export interface ChatModerationReason {
  id: number;
  /** The displayed text. */
  code: string;
  /** The text that is searched. */
  label?: string | null;
  disabled?: boolean;
  additionalInputRequired?: boolean;
}

/** The reasons for which a moderator changes somebody else's message, and whether its author is notified. */
export type Explanation = Required<Pick<ChatMessage, 'reasonIds' | 'additionalInput' | 'isNotify'>>;

/** The user who reads a room, and the moderation rules of that room. */
export interface Reader {
  associateId: number;
  isAdmin: boolean;
  showFlag: boolean;
  flagThreshold?: number | null;
}

export type MessageAction = 'reply' | 'edit' | 'delete' | 'flag' | 'unflag';

export function isOwn(message: Partial<ChatMessage>, { associateId }: Reader): boolean {
  return isSameValue(message.associateId, associateId);
}

export function hasFlagged({ flaggedAsscoiateIds }: Partial<ChatMessage>, reader: Reader): boolean {
  return !!flaggedAsscoiateIds?.some((id) => isSameValue(id, reader.associateId));
}

export function isHidden(message: Partial<ChatMessage>, reader: Reader): boolean {
  const { isAdmin, flagThreshold } = reader;
  if (isAdmin || !flagThreshold || isOwn(message, reader)) return false;
  return Number(message.flagCount) >= flagThreshold;
}

export function actionsOn(message: ChatMessage, reader: Reader): MessageAction[] {
  const { isAdmin, showFlag } = reader;
  const mayChange = isAdmin || isOwn(message, reader);
  const mayFlag = showFlag && !isOwn(message, reader);
  const isText = Number(message.contentType ?? 0) === ChatContentType.Text;
  const offered: Record<MessageAction, boolean> = {
    reply: true,
    edit: mayChange && isText,
    delete: mayChange,
    flag: mayFlag && !isAdmin && !hasFlagged(message, reader),
    unflag: mayFlag && (hasFlagged(message, reader) || (isAdmin && !!message.flagged)),
  };
  return (Object.keys(offered) as MessageAction[]).filter((action) => offered[action]);
}

/**
 * A moderator's position among the flagged messages. If the current message is no longer flagged, the flagged ones on
 * both sides of it are its neighbors. Without a current message the newest flagged one comes first.
 */
export function flagCursor(flaggedIds: readonly number[], current = Infinity) {
  const ids = [...flaggedIds].sort((one, other) => other - one);
  return {
    /** Counted from 1 for the newest; 0 if the current message is not flagged. */
    position: ids.indexOf(current) + 1,
    older: ids.find((id) => id < current),
    newer: ids.filter((id) => id > current).at(-1),
  };
}
