import { isSameValue } from '@app/common/records';
import { type ChatMessage, ChatContentType } from './chat-message';

export interface ChatModerationReason {
  id: number;
  /** The text that is shown. */
  code: string;
  /** The text that is searched. */
  label?: string | null;
  disabled?: boolean;
  additionalInputRequired?: boolean;
}

/** Why a moderator changes another's message, and whether its author hears of it. */
export type Explanation = Required<Pick<ChatMessage, 'reasonIds' | 'additionalInput' | 'isNotify'>>;

/** Who reads a room, and under which rules. */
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
 * A moderator's place among the flagged messages. The current one need not be flagged any more: its neighbours are
 * then those that it stood between. Before the first step there is none, and the newest comes first.
 */
export function flagCursor(flaggedIds: readonly number[], current = Infinity) {
  const ids = [...flaggedIds].sort((one, other) => other - one);
  return {
    /** From 1, the newest; 0 while no flagged message is the current one. */
    position: ids.indexOf(current) + 1,
    older: ids.find((id) => id < current),
    newer: ids.filter((id) => id > current).at(-1),
  };
}
