import type { Page } from 'playwright-core';
import initSqlJs from 'sql.js';
import { expect } from 'vitest';
import type { TaskData } from '../src/domain/tasks/task-data';

const DATABASE = 'Kerova_Sollant';

/** Stores a task in the browser's database, as on a device that has downloaded it for offline use. */
export async function putOfflineCopy(page: Page, task: TaskData): Promise<void> {
  const { nodeDetailId, nodeId: taskId, associateId, focusId } = task;
  const entry = { nodeDetailId, taskId, associateId, focusId, offline: true, synced: true };
  const stored = await databaseStores(page);
  const { file, encrypted } = await stored.evaluate(
    async ({ read, write }, { name, text }) => {
      const cipher = 'AES-GCM';
      const key =
        (await read<CryptoKey | undefined>('keys', cipher)) ??
        (await crypto.subtle.generateKey({ name: cipher, length: 256 }, false, [
          'encrypt',
          'decrypt',
        ]));
      await write('keys', cipher, key);
      const iv = crypto.getRandomValues(new Uint8Array(12));
      const bytes = await crypto.subtle.encrypt(
        { name: cipher, iv },
        key,
        new TextEncoder().encode(text),
      );
      return {
        file: [...(await read<Uint8Array>('databases', name))],
        encrypted: [...iv, ...new Uint8Array(bytes)],
      };
    },
    { name: DATABASE, text: JSON.stringify(task) },
  );

  const database = new (await initSqlJs()).Database(file);
  const add = (name: string, content: Buffer) =>
    database.run('INSERT INTO file_pieces VALUES (?, 0, ?)', [name, content.toString('base64')]);
  add('offline_task.data', Buffer.from(JSON.stringify([entry])));
  add(`${nodeDetailId}.task`, Buffer.from(encrypted));

  await stored.evaluate(
    async ({ read, write }, { name, bytes }) => {
      await write('databases', name, new Uint8Array(bytes));
      const revision = `${name} revision`;
      await write('databases', revision, (await read<number>('databases', revision)) + 1);
    },
    { name: DATABASE, bytes: [...database.export()] },
  );
}

/** Waits until the app has created its database, which needs the network: it downloads the engine first. */
export async function databaseStores(page: Page) {
  const stored = await page.evaluateHandle(openStores);
  const isStored = () =>
    stored.evaluate(async ({ read }, name) => !!(await read('databases', name)), DATABASE);
  await expect.poll(isStored, { timeout: 20_000 }).toBe(true);
  return stored;
}

/** Takes the network away, once the browser's database has loaded: what is completed without it is stored there. */
export async function goOffline(page: Page): Promise<void> {
  await databaseStores(page);
  await page.context().setOffline(true);
}

/** Runs in the page, so it can use nothing from this file. */
async function openStores() {
  const answer = <T>(request: IDBRequest<T>) =>
    new Promise<T>((resolve) => (request.onsuccess = () => resolve(request.result)));
  const database = await answer(indexedDB.open('kerova-zorvi'));
  const storeOf = (name: string) => database.transaction(name, 'readwrite').objectStore(name);
  return {
    read: <T>(store: string, key: string) => answer<T>(storeOf(store).get(key)),
    write: (store: string, key: string, value: unknown) => answer(storeOf(store).put(value, key)),
  };
}
