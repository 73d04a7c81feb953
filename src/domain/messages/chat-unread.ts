/**
 * Counts the unread messages of the store chat. Messages read on this device are subtracted until the portal's count
 * reflects them.
 */
export interface ChatUnread {
  readonly count: number;
  /** The unread count before the first of those messages was read; null if the portal's count is up to date. */
  readonly baseline: number | null;
  readonly cleared: number;
}

export const NOTHING_UNREAD: ChatUnread = { count: 0, baseline: null, cleared: 0 };

/** Subtracts messages that the user has read on this device. */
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
 * Takes over the portal's count. Until it drops below the baseline, or below the number of messages read here, it still
 * includes those messages.
 */
export function countedByPortal(unread: ChatUnread, reported: unknown): ChatUnread {
  const count = countOf(reported);
  const { baseline, cleared } = unread;
  if (baseline === null || count < Math.max(baseline, cleared)) return { ...NOTHING_UNREAD, count };
  return { ...unread, count: count - cleared };
}

/** Reads a count. Anything but a number above 0 counts as 0. */
export function countOf(value: unknown): number {
  const count = Number(value);
  return count > 0 ? count : 0;
}
