import { MAX_BODY_BYTES } from './http';

const MAX_ENTRIES = 1000;

interface Entry {
  /** Characters of the text that the entry keeps. */
  size: number;
}

/** Adds an entry and drops the oldest ones beyond a number and a total size. */
export function keepRecent<T extends Entry>(entries: T[], entry: T): void {
  entries.push(entry);
  let total = entries.reduce((sum, { size }) => sum + size, 0);
  while (entries.length > MAX_ENTRIES || total > MAX_BODY_BYTES)
    total -= entries.shift()?.size ?? 0;
}
