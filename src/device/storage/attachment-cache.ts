import { answer, IndexedDatabase } from './indexed-db';

const STORE = 'attachments';
const MAX_RECORDS = 40;

/** The content and the thumbnail of an attachment, as data URLs. */
export interface CachedAttachment {
  base64?: string;
  thumb?: string;
}

const database = new IndexedDatabase('sollant-attachment-cache', (created) => {
  const store = created.createObjectStore(STORE, { keyPath: 'key' });
  // Finds the oldest records without reading their contents.
  store.createIndex('updatedAt', 'updatedAt');
});

/** The record of the first key that is cached. */
export function readCached(keys: readonly string[]): Promise<CachedAttachment | undefined> {
  return database.inStore(STORE, 'readonly', async (store) => {
    for (const key of keys) {
      const record = await answer<CachedAttachment | undefined>(store.get(key));
      if (record) return record;
    }
    return undefined;
  });
}

/** Adds to the record of each key, and deletes the oldest records beyond the limit. */
export async function writeCached(
  keys: readonly string[],
  values: CachedAttachment,
): Promise<void> {
  await database.inStore(STORE, 'readwrite', async (store) => {
    for (const key of keys) {
      const known = await answer<CachedAttachment | undefined>(store.get(key));
      store.put({ ...known, ...values, key, updatedAt: Date.now() });
    }
    const surplus = (await answer(store.count())) - MAX_RECORDS;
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
