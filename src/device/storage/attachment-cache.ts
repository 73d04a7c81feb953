import { answer, IndexedDatabase } from './indexed-db';

const STORE = 'attachments';
const MOST_RECORDS = 40;

/** What is kept of an attachment, as data URLs: its content and its thumbnail. */
export interface CachedAttachment {
  base64?: string;
  thumb?: string;
}

const database = new IndexedDatabase('sollant-attachment-cache', (created) => {
  const store = created.createObjectStore(STORE, { keyPath: 'key' });
  // Old records are found by their age, without reading their contents.
  store.createIndex('updatedAt', 'updatedAt');
});

/** The record of the first key that has one. */
export function readCached(keys: readonly string[]): Promise<CachedAttachment | undefined> {
  return database.inStore(STORE, 'readonly', async (store) => {
    for (const key of keys) {
      const record = await answer<CachedAttachment | undefined>(store.get(key));
      if (record) return record;
    }
    return undefined;
  });
}

/** Keeps something of an attachment under each of its keys, beside what is kept already. The oldest records go. */
export async function writeCached(
  keys: readonly string[],
  values: CachedAttachment,
): Promise<void> {
  await database.inStore(STORE, 'readwrite', async (store) => {
    for (const key of keys) {
      const known = await answer<CachedAttachment | undefined>(store.get(key));
      store.put({ ...known, ...values, key, updatedAt: Date.now() });
    }
    const surplus = (await answer(store.count())) - MOST_RECORDS;
    if (surplus <= 0) return;
    const oldest = await answer(store.index('updatedAt').getAllKeys(null, surplus));
    for (const key of oldest) store.delete(key);
  });
}

export async function clearCached(): Promise<void> {
  await database.inStore(STORE, 'readwrite', (store) => answer(store.clear()));
}

export async function deleteCached(keys: readonly string[]): Promise<void> {
  await database.inStore(STORE, 'readwrite', async (store) => {
    for (const key of keys) store.delete(key);
  });
}
