/** The unread messages of the store chat, and what was read on this device without the portal knowing yet. */
export interface ChatUnread {
  readonly count: number;
  /** The count when the first of those messages was read. */
  readonly baseline: number | null;
  readonly cleared: number;
}

export const NOTHING_UNREAD: ChatUnread = { count: 0, baseline: null, cleared: 0 };

/** The user has read so many messages. */
export function readHere(unread: ChatUnread, messages: unknown): ChatUnread {
  const read = countOf(messages);
  if (read === 0) return unread;
  return {
    count: Math.max(0, unread.count - read),
    baseline: unread.baseline ?? unread.count,
    cleared: unread.cleared + read,
  };
}

/**
 * The portal reports its count. Until that falls below the baseline, or below what was read here, it still holds those
 * messages.
 */
export function countedByPortal(unread: ChatUnread, reported: unknown): ChatUnread {
  const count = countOf(reported);
  const { baseline, cleared } = unread;
  if (baseline === null || count < Math.max(baseline, cleared)) return { ...NOTHING_UNREAD, count };
  return { ...unread, count: count - cleared };
}

/** What is no number above 0 counts as 0. */
export function countOf(value: unknown): number {
  const count = Number(value);
  return count > 0 ? count : 0;
}
