const DATABASE = 'kerova-zorvi';
const STORES = ['databases', 'secrets', 'keys'] as const;

export type StoreName = (typeof STORES)[number];

let opening: Promise<IDBDatabase> | undefined;

/**
 * Does `work` in one transaction and resolves when it is stored. A writing transaction keeps all other tabs out of
 * the store until it ends. `work` may wait for requests of this store and for nothing else.
 */
export async function inStore<T>(
  name: StoreName,
  mode: IDBTransactionMode,
  work: (store: IDBObjectStore) => Promise<T>,
): Promise<T> {
  const transaction = (await database()).transaction(name, mode);
  const stored = new Promise<void>((resolve, reject) => {
    transaction.oncomplete = () => resolve();
    transaction.onabort = () => reject(transaction.error ?? new Error('The store took nothing.'));
  });
  const done = work(transaction.objectStore(name)).catch((error: unknown) => {
    if (!transaction.error) transaction.abort();
    throw error;
  });
  return (await Promise.all([done, stored]))[0];
}

export function answer<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error ?? new Error('The store gave no answer.'));
  });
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
    for (const name of STORES) request.result.createObjectStore(name);
  };
  const database = await answer(request);
  // The browser closes it when the user clears the site's data; a newer app in another tab asks for it.
  database.onclose = () => (opening = undefined);
  database.onversionchange = () => {
    database.close();
    opening = undefined;
  };
  return database;
}
