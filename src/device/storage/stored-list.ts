import { storeGet, storeRemove, storeSet } from './key-value-store';
import { withLock } from './locks';

/** A list that the device keeps under one key, as JSON. */
export async function readList<T>(key: string): Promise<T[]> {
  return JSON.parse((await storeGet(key)) ?? '[]') as T[];
}

/** A failed read rejects: writing on would replace what is kept. */
export function changeList<T>(key: string, edit: (list: T[]) => T[]): Promise<void> {
  return withLock(key, async () => {
    const list = edit(await readList<T>(key));
    await (list.length ? storeSet(key, JSON.stringify(list)) : storeRemove(key));
  });
}
