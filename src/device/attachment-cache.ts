import { answer } from './indexed-db';

const DATABASE = 'sollant-attachment-cache';
const STORE = 'attachments';
const MOST_RECORDS = 40;

/** What is kept of an attachment, as data URLs: its content and its thumbnail. */
export interface CachedAttachment {
  base64?: string;
  thumb?: string;
}

let opening: Promise<IDBDatabase> | undefined;

/** The record of the first key that has one. */
export async function readCached(keys: readonly string[]): Promise<CachedAttachment | undefined> {
  const store = (await database()).transaction(STORE).objectStore(STORE);
  for (const key of keys) {
    const record = await answer<CachedAttachment | undefined>(store.get(key));
    if (record) return record;
  }
  return undefined;
}

/** Keeps something of an attachment under each of its keys, beside what is kept already. The oldest records go. */
export async function writeCached(
  keys: readonly string[],
  values: CachedAttachment,
): Promise<void> {
  await change(async (store) => {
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

export async function deleteCached(keys: readonly string[]): Promise<void> {
  await change((store) => {
    for (const key of keys) store.delete(key);
  });
}

async function change(work: (store: IDBObjectStore) => Promise<void> | void): Promise<void> {
  const transaction = (await database()).transaction(STORE, 'readwrite');
  const stored = new Promise<void>((resolve, reject) => {
    transaction.oncomplete = () => resolve();
    transaction.onabort = () => reject(transaction.error ?? new Error('Nothing was stored.'));
  });
  await Promise.all([work(transaction.objectStore(STORE)), stored]);
}

function database(): Promise<IDBDatabase> {
  opening ??= open().catch((error: unknown) => {
    opening = undefined;
    throw error;
  });
  return opening;
}

async function open(): Promise<IDBDatabase> {
  const request = indexedDB.open(DATABASE, 1);
  request.onupgradeneeded = () => {
    const store = request.result.createObjectStore(STORE, { keyPath: 'key' });
    // Old records are found by their age, without reading their contents.
    store.createIndex('updatedAt', 'updatedAt');
  };
  const opened = await answer(request);
  // The browser closes it when the user clears the site's data.
  opened.onclose = () => (opening = undefined);
  return opened;
}
