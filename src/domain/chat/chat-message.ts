import { isSameValue } from '@app/common/records';
import type { PortalReply } from '@app/domain/portal/portal-reply';

/** The event with which every message goes out. */
export const CHAT_EVENT = 'chatevent';

export const ChatMessageType = {
  EnterRoom: '0',
  New: '1',
  LeaveRoom: '2',
  Removed: '4',
  Edited: '6',
  Deleted: '8',
  Reaction: '10',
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
  /** Nothing stands for a text. */
  contentType?: number | null;
  attach?: ChatAttachment;
  time?: string;
  status?: string;
  selected?: boolean;
  deleted?: boolean;
  /** The assistant's agent that is meant. */
  agentCode?: string;
  referenceMsgId?: Id | null;
  /** The message that this one replies to, as it was then. */
  referenceChatObject?: Partial<ChatMessage> | null;
}

export interface ChatAttachment {
  attachContent: string;
  attachName: string;
  autoShrink: boolean;
}

/** A page of a channel's messages, the oldest first. */
export interface ChatHistory extends PortalReply {
  historyList?: ChatMessage[] | null;
}

export interface ChatAuthor {
  associateId: number;
  associateName: string;
}

/** What the app sends: an empty message of this type, with what is given in place. */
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

/** The conversation after a message has arrived. A new one is taken in only where it is shown. */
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
    case ChatMessageType.Reaction:
      return updated();
    default:
      // What waited for the user while the app was away can be in the history too.
      if (messages.some(isSame)) return updated();
      return isShown ? [...messages, message] : messages;
  }
}

/** A reply shows what became of the message that it quotes. */
function withQuote(
  reply: ChatMessage,
  { chatHistoryId, content, deleted }: ChatMessage,
): ChatMessage {
  const quote = reply.referenceChatObject;
  if (!quote || !isSameId(reply.referenceMsgId, chatHistoryId)) return reply;
  return {
    ...reply,
    referenceChatObject: { ...quote, content, deleted: deleted ?? quote.deleted },
  };
}

/**
 * Puts a page of the history in its place. What has arrived since the portal wrote the page stays behind it, and older
 * messages before it, unless some between them are missing.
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

/** Messages without an id are never the same. */
function isSameId(one: unknown, other: unknown): boolean {
  return one != null && isSameValue(one, other);
}
