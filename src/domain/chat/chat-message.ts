import { isAlike, isSameValue } from '@app/common/records';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { ChatModerationReason } from './moderation';
import type { ChatReaction, ChatReactionCount } from './reactions';

/** The socket event that sends every message. */
export const CHAT_EVENT = 'chatevent';
/** The event that brings every new message of the user's channels, whichever room is open. */
export const CHANNEL_MESSAGE_EVENT = 'channelMessageAdd';

export const ChatMessageType = {
  EnterRoom: '0',
  New: '1',
  LeaveRoom: '2',
  Removed: '4',
  Edited: '6',
  Deleted: '8',
  Restored: '9',
  Reaction: '10',
  Flagged: '11',
  Unflagged: '12',
} as const;

export const ChatContentType = { Text: 0, Image: 1, Video: 2 } as const;

type Id = number | string;

/** What travels on the chat's socket, in both directions, and what a channel's history is made of. */
export interface ChatMessage {
  /** The portal's own number, which rises with time. */
  chatHistoryId?: Id | null;
  channelId: Id;
  associateId: Id;
  associateName?: string;
  /** Whom an answer of the assistant is for. */
  toAssociateId?: Id | null;
  messageType: string;
  /** HTML for a text, the source of an image, the address of a video. */
  content: string;
  /** The type of the content; a text has none. */
  contentType?: number | null;
  attach?: ChatAttachment;
  time?: string;
  timeInMs?: number | null;
  status?: string;
  selected?: boolean;
  deleted?: boolean;
  /** The agent of the assistant to whom the message is addressed. */
  agentCode?: string;
  referenceMsgId?: Id | null;
  /** The message that this one replies to, as it was then. */
  referenceChatObject?: Partial<ChatMessage> | null;
  edited?: boolean;
  editByAdmin?: boolean;
  flagged?: boolean;
  flagCount?: number | null;
  flaggedAsscoiateIds?: Id[] | null;
  reactionList?: ChatReaction[] | null;
  /** The kinds of reaction, in the order in which each was first used. */
  optionTimeOrderList?: Pick<ChatReaction, 'reactionOption'>[] | null;
  optionNumberOrderList?: ChatReactionCount[] | null;
  /** The user who acts on the message; `isAdmin` says whether as a moderator. */
  currentAssociateId?: Id;
  isAdmin?: boolean;
  reasonIds?: number[];
  additionalInput?: string;
  isNotify?: boolean;
}

/** Content that a page outside the chat shares to a room. */
export type SharedMessage = Pick<ChatMessage, 'contentType' | 'content'>;

interface ChatAttachment {
  attachContent: string;
  attachName: string;
  autoShrink: boolean;
}

/** A page of a channel's messages, the oldest first. */
export interface ChatHistory extends PortalReply {
  historyList?: ChatMessage[] | null;
  /** The number of flags from which only moderators see a message. Without it no message is hidden. */
  flagThreshold?: number | null;
  reasonCodeList?: ChatModerationReason[] | null;
}

/** The portal's answer to a single user of a room. */
export interface ChatAnswer {
  /** Why an action was refused. */
  content?: string;
  /** A moderator's edit or delete was done; the notice to the author names this id. */
  deleteActionId?: number;
  /** Sent to moderators when they enter a room and after each change. */
  flaggedMsgIds?: Id[];
}

export interface ChatAuthor {
  associateId: number;
  associateName: string;
}

/** A message of this type, empty except for the given fields. */
export function newChatMessage(
  channelId: number,
  { associateId, associateName }: ChatAuthor,
  fields: Pick<ChatMessage, 'messageType'> & Partial<ChatMessage>,
): ChatMessage {
  return {
    associateId,
    channelId,
    associateName,
    content: '',
    time: '',
    status: 'success',
    contentType: ChatContentType.Text,
    attach: { attachContent: '', attachName: '', autoShrink: false },
    selected: false,
    ...fields,
  };
}

/** The id as a number; NaN if the message has none. */
export function idOf(message: Partial<ChatMessage> | undefined): number {
  return Number(message?.chatHistoryId ?? NaN);
}

/** Whether this user wrote the message or is its addressee. */
export function concerns({ associateId, toAssociateId }: ChatMessage, user: number): boolean {
  return [associateId, toAssociateId].some((id) => isSameId(id, user));
}

/**
 * The conversation after a message from the socket. A new message is added if `isShown`; an edit, a deletion or a flag
 * updates the message that it is about.
 */
export function withReceived(
  messages: readonly ChatMessage[],
  message: ChatMessage,
  isShown = true,
): readonly ChatMessage[] {
  const isSame = ({ chatHistoryId }: ChatMessage) => isSameId(chatHistoryId, message.chatHistoryId);
  const updated = () =>
    messages.map((held) => withQuote(isSame(held) ? { ...held, ...message } : held, message));
  switch (message.messageType) {
    case ChatMessageType.EnterRoom:
    case ChatMessageType.LeaveRoom:
      return messages;
    case ChatMessageType.Removed:
      return messages.filter((held) => !isSame(held));
    case ChatMessageType.Edited:
    case ChatMessageType.Deleted:
    case ChatMessageType.Restored:
    case ChatMessageType.Reaction:
    case ChatMessageType.Flagged:
    case ChatMessageType.Unflagged:
      return updated();
    default:
      // The history can already include a message that waited for the user while the app was closed.
      if (messages.some(isSame)) return updated();
      return isShown ? withAdded(messages, [message]) : messages;
  }
}

/** Merges messages, the oldest first, into the conversation by their ids. Those that it holds stay as they are. */
export function withAdded(
  messages: readonly ChatMessage[],
  stretch: readonly ChatMessage[],
): readonly ChatMessage[] {
  const held = new Set(messages.map(idOf).filter(Number.isFinite));
  const added = stretch.filter((message) => !held.has(idOf(message)));
  if (!added.length) return messages;
  const merged: ChatMessage[] = [];
  for (const message of messages) {
    while (idOf(added[0]) < idOf(message)) merged.push(...added.splice(0, 1));
    merged.push(message);
  }
  return [...merged, ...added];
}

/** Updates the quoted message of a reply. */
function withQuote(
  reply: ChatMessage,
  { chatHistoryId, content, deleted, flagCount }: ChatMessage,
): ChatMessage {
  const quote = reply.referenceChatObject;
  if (!quote || !isSameId(reply.referenceMsgId, chatHistoryId)) return reply;
  return {
    ...reply,
    referenceChatObject: {
      ...quote,
      content: content ?? quote.content,
      deleted: deleted ?? quote.deleted,
      flagCount: flagCount ?? quote.flagCount,
    },
  };
}

/**
 * Inserts a page of the history. Newer messages stay behind it. Older ones stay before it only if the page connects to
 * them, so that there is no gap.
 */
export function withHistory(
  messages: readonly ChatMessage[],
  page: readonly ChatMessage[],
): readonly ChatMessage[] {
  if (!page.length) return messages;
  const [oldest, newest] = [page[0], page[page.length - 1]].map((one) => Number(one.chatHistoryId));
  const joint = messages.findIndex(({ chatHistoryId }) => Number(chatHistoryId) === oldest);
  const newer = messages.filter(({ chatHistoryId }) => Number(chatHistoryId) > newest);
  return [...messages.slice(0, Math.max(joint, 0)), ...page, ...newer];
}

/**
 * Updates the messages in the range of a history page, and removes those that the page lacks. Unchanged messages keep
 * their objects.
 */
export function withRefreshed(
  messages: readonly ChatMessage[],
  page: readonly ChatMessage[],
): readonly ChatMessage[] {
  const oldest = idOf(page[0]);
  const newest = idOf(page.at(-1));
  const known = new Map(page.map((message) => [idOf(message), message]));
  return messages.flatMap((held) => {
    if (idOf(held) < oldest || idOf(held) > newest) return held;
    const now = known.get(idOf(held));
    return now && isAlike(now, held) ? held : (now ?? []);
  });
}

/** Messages without an id are never the same. */
function isSameId(one: unknown, other: unknown): boolean {
  return one != null && isSameValue(one, other);
}
