import type { ChatMessage } from './chat-message';

export interface MessageGroup {
  key: number;
  messages: readonly ChatMessage[];
}

/** Small enough to draw a block within one frame when it scrolls into view. */
const BLOCK_SIZE = 4;

/**
 * Cuts the messages from index `from` on into blocks. They are counted from the message at index `origin`, so that
 * neither older nor newer messages move a row into another block. A block that has not changed stays the same object.
 */
export function messageBlocks(
  messages: readonly ChatMessage[],
  { from, origin }: { from: number; origin: number },
  previous: readonly MessageGroup[] = [],
): MessageGroup[] {
  const known = new Map(previous.map((block) => [block.key, block]));
  const blocks: MessageGroup[] = [];
  for (let start = from; start < messages.length;) {
    const key = Math.floor((start - origin) / BLOCK_SIZE);
    const end = origin + (key + 1) * BLOCK_SIZE;
    const rows = messages.slice(start, end);
    const old = known.get(key);
    const isSame =
      old?.messages.length === rows.length && rows.every((row, i) => row === old.messages[i]);
    blocks.push(isSame ? old : { key, messages: rows });
    start = end;
  }
  return blocks;
}
