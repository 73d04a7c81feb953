import { plainText } from '@app/common/plain-text';
import { ChatContentType, type ChatMessage, idOf } from './chat-message';

/** A message, or the correction of one, that the portal has not echoed yet. Its id is negative. */
export interface PendingMessage extends ChatMessage {
  /** What has failed is never sent again by itself. */
  status: 'pending' | 'failed';
  /** What travels on the socket; nothing while a video uploads. */
  outgoing?: Partial<ChatMessage>;
  /** The id of the socket on which it went out. It changes with every connection. */
  connection?: string;
  /** The newest message of the room at that time. */
  after: number;
  /** For a correction, the message as it was. */
  corrected?: ChatMessage;
}

/** Sending makes links of web addresses, and the portal may write its markup differently. */
export function isSameText(one: Partial<ChatMessage>, other: Partial<ChatMessage>): boolean {
  return plainText(one.content) === plainText(other.content);
}

/**
 * The row that one of the user's own messages stands for: the same text, the video uploaded to its address, else the
 * oldest photo or video. A text can come after it was given up.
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

/** What is still on its way once a row has arrived. Each message is the echo of one row. */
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
