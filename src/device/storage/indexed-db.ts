/** A database of the browser, opened when it is first needed. */
export class IndexedDatabase {
  private opening?: Promise<IDBDatabase>;

  constructor(
    private readonly name: string,
    private readonly createStores: (database: IDBDatabase) => void,
  ) {}

  /**
   * Runs `work` in one transaction and resolves when its changes are stored. A writing transaction blocks the store for
   * all other tabs until it ends. `work` may await only requests to this store.
   */
  async inStore<T>(
    name: string,
    mode: IDBTransactionMode,
    work: (store: IDBObjectStore) => Promise<T>,
  ): Promise<T> {
    const transaction = (await this.database()).transaction(name, mode);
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

  private database(): Promise<IDBDatabase> {
    this.opening ??= this.open().catch((error: unknown) => {
      this.opening = undefined;
      throw error;
    });
    return this.opening;
  }

  private async open(): Promise<IDBDatabase> {
    const request = indexedDB.open(this.name, 1);
    request.onupgradeneeded = () => this.createStores(request.result);
    const database = await answer(request);
    // The browser closes the database when the user clears the site's data, and a newer app in another tab asks to
    // close it.
    database.onclose = () => (this.opening = undefined);
    database.onversionchange = () => {
      database.close();
      this.opening = undefined;
    };
    return database;
  }
}

export function answer<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error ?? new Error('The store gave no answer.'));
  });
}

const STORES = ['databases', 'secrets', 'keys'] as const;

export type StoreName = (typeof STORES)[number];

const appDatabase = new IndexedDatabase('kerova-zorvi', (database) => {
  for (const name of STORES) database.createObjectStore(name);
});

/** `IndexedDatabase.inStore` for the app's own database. */
export function inStore<T>(
  name: StoreName,
  mode: IDBTransactionMode,
  work: (store: IDBObjectStore) => Promise<T>,
): Promise<T> {
  return appDatabase.inStore(name, mode, work);
}
