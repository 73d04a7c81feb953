import { plainText } from '@app/common/plain-text';
import { ChatContentType, type ChatMessage, idOf } from './chat-message';

/** A message, or the correction of one, that the portal has not echoed yet. Its id is negative. */
export interface PendingMessage extends ChatMessage {
  /** A failed message is never sent again automatically. */
  status: 'pending' | 'failed';
  /** The message as it is sent over the socket; undefined while a video uploads. */
  outgoing?: Partial<ChatMessage>;
  /** The id of the socket that sent the message. Each connection has a new one. */
  connection?: string;
  /** The newest message of the room at that time. */
  after: number;
  /** For a correction, the original message. */
  corrected?: ChatMessage;
}

/**
 * Compares plain text, since the markup can differ: sending turns web addresses into links, and the portal may write
 * HTML its own way.
 */
export function isSameText(one: Partial<ChatMessage>, other: Partial<ChatMessage>): boolean {
  return plainText(one.content) === plainText(other.content);
}

/**
 * The pending message that arrived as this echo from the portal: the one with the same text, the video with the same
 * address, or else the oldest photo or video. A text can still arrive after it was marked as failed.
 */
export function pendingRowOf(
  echo: ChatMessage,
  pending: readonly PendingMessage[],
): PendingMessage | undefined {
  const contentType = Number(echo.contentType ?? ChatContentType.Text);
  const alike = pending.filter(
    (row) => row.contentType === contentType && !row.corrected && row.after < idOf(echo),
  );
  const waiting = alike.filter(({ status }) => status === 'pending');
  if (contentType === ChatContentType.Text)
    return [...waiting, ...alike].find((row) => isSameText(row, echo));
  const isAtAddress = ({ outgoing }: PendingMessage) => outgoing?.content === echo.content;
  return waiting.find(isAtAddress) ?? waiting.at(0);
}

/** The pending messages without the one that has arrived. The same echo can't match another one. */
export function withoutArrived(
  pending: readonly PendingMessage[],
  arrived: PendingMessage,
  echo: ChatMessage,
): PendingMessage[] {
  const after = idOf(echo);
  return pending
    .filter((row) => row !== arrived)
    .map((row) => (row.after < after ? { ...row, after } : row));
}
