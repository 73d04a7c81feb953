/*
 * Runs StorageService and SqliteService over a real SQL engine: sql.js executes the statements,
 * and fake-indexeddb takes the place of the browser's IndexedDB. `openTab` builds a new set of
 * services for a database name, so a second call with the same name acts as another tab or as a
 * restart. The tests write through one set and read back through the same or another, as bytes or
 * as configuration items.
 */
import 'fake-indexeddb/auto';
import { Injector } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import initSqlJs from 'sql.js';
import { DbVersionService } from './db-version.service';
import { SqliteService } from './sqlite.service';
import { StorageService } from './storage.service';

const bytes = (text: string) => new TextEncoder().encode(text);
const text = (file: Uint8Array) => new TextDecoder().decode(file);

/**
 * The fake IndexedDB outlives a single test, so a new number for each test keeps the rows of one
 * out of the next.
 */
let databases = 0;

/** The services of one browser tab, with the database open. */
async function openTab(database: string) {
  // An injector of its own gives each tab its own instances, so two tabs share nothing in memory.
  const injector = Injector.create({
    providers: [DbVersionService, SqliteService, StorageService],
  });
  const sqlite = injector.get(SqliteService);
  const storage = injector.get(StorageService);
  await sqlite.initializePlugin();
  await sqlite.initWebStore();
  await storage.initializeDatabase(database);
  return { sqlite, storage };
}

describe('the local database', () => {
  let name: string;

  // The wrapper drops whatever arguments the global is called with, so sql.js loads with its
  // defaults.
  beforeAll(() => vi.stubGlobal('initSqlJs', () => initSqlJs()));
  afterAll(() => vi.unstubAllGlobals());
  beforeEach(() => (name = `database ${++databases}`));

  it('opens once', async () => {
    const { sqlite, storage } = await openTab(name);
    const first = await sqlite.retrieveConnection(name, false);
    expect(await firstValueFrom(storage.sysConfigState())).toBe(true);
    // By now the version of this name is noted, so the second call registers no upgrade again, and
    // it must end with the same connection object.
    await storage.initializeDatabase(name);
    expect(await sqlite.retrieveConnection(name, false)).toBe(first);
    await sqlite.closeConnection(name);
    await expect(sqlite.retrieveConnection(name, false)).rejects.toThrow(name);
  });

  it('keeps a file under its name until it is replaced or deleted', async () => {
    const { storage } = await openTab(name);
    await storage.replaceOfflineTaskFile({ fileName: '7.task', file: bytes('first') });
    // The accented letter takes two bytes, so the text has six characters but seven bytes, and
    // mixing up the two lengths would show.
    await storage.replaceOfflineTaskFile({ fileName: '7.task', file: bytes('sécond') });
    expect(await storage.ifExistsOfflineTaskFile('7.task')).toBe(true);
    expect(text((await storage.getOfflineTaskFile('7.task')).file)).toBe('sécond');

    await storage.deleteOfflineTaskFile('7.task');
    expect(await storage.ifExistsOfflineTaskFile('7.task')).toBe(false);
    await expect(storage.getOfflineTaskFile('7.task')).rejects.toThrow('7.task');
  });

  it('keeps files of any length byte by byte, and a shorter one leaves nothing of a longer one', async () => {
    const { storage } = await openTab(name);
    // With pieces of 786,432 bytes, the first length needs two pieces, the second of them holding
    // one byte. The next fits one exactly, and 0 still gets one empty piece, without which the
    // file would not exist. The lengths fall, so each write has to remove the pieces of the one
    // before.
    for (const length of [3 * 256 * 1024 + 1, 3 * 256 * 1024, 1, 0]) {
      const file = new Uint8Array(length).map((_, index) => (index * 31) % 251);
      await storage.replaceOfflineTaskFile({ fileName: 'photo', file });
      const stored = await storage.getOfflineTaskFile('photo');
      expect(stored.file.length).toBe(length);
      expect(stored.file.every((byte, index) => byte === file[index])).toBe(true);
    }
  });

  it('loses no file when several tabs write', async () => {
    const tabs = await Promise.all([openTab(name), openTab(name)]);
    const names = Array.from({ length: 8 }, (_, index) => `${index}.task`);
    await Promise.all(
      names.map((fileName, index) =>
        tabs[index % 2].storage.replaceOfflineTaskFile({ fileName, file: bytes(fileName) }),
      ),
    );
    // The third tab opens only after the writes, so it can know the files from the store alone.
    for (const { storage } of [...tabs, await openTab(name)]) {
      for (const fileName of names) {
        expect(text((await storage.getOfflineTaskFile(fileName)).file)).toBe(fileName);
      }
    }
  });

  it('stays as it was when a change fails half-way', async () => {
    const { sqlite, storage } = await openTab(name);
    await storage.replaceOfflineTaskFile({ fileName: 'kept', file: bytes('kept') });
    const connection = await sqlite.retrieveConnection(name, false);
    // The first statement is valid and would empty the table. Only if the failure of the second
    // also undoes the first can 'kept' still be read.
    const failing = connection.executeSet([
      { statement: 'DELETE FROM file_pieces', values: [] },
      { statement: 'DELETE FROM no_such_table', values: [] },
    ]);
    await expect(failing).rejects.toThrow('no_such_table');
    expect(text((await storage.getOfflineTaskFile('kept')).file)).toBe('kept');
  });

  it("gives the portal's configuration back whole, also after a restart", async () => {
    const items = [
      { paraCode: 'SHOW_DOLLARS', paraValue: 'true' },
      { paraCode: 'EMPTY', paraValue: null },
      {
        paraCode: 'TRANSLATION',
        paraValue: 'es-MX',
        dataList: [{ paraCode: 'common.ok', paraValue: '¡Vale!' }],
      },
    ];
    const { storage } = await openTab(name);
    expect(await firstValueFrom(storage.fetchSysConfigs())).toEqual([]);
    // The later save has to replace this item, not add to it: the table holds one row, with id 1.
    await storage.saveSysConfigs([{ paraCode: 'OLD', paraValue: '1' }]);
    await storage.saveSysConfigs(items);
    const restarted = await openTab(name);
    expect(await firstValueFrom(restarted.storage.fetchSysConfigs())).toEqual(items);
  });

  it('rejects when it was never opened', async () => {
    const injector = Injector.create({
      providers: [DbVersionService, SqliteService, StorageService],
    });
    const storage = injector.get(StorageService);
    await expect(storage.ifExistsOfflineTaskFile('7.task')).rejects.toThrow('not open');
    // The error is thrown inside `defer`, so it arrives through the observable and not at the
    // call.
    await expect(firstValueFrom(storage.fetchSysConfigs())).rejects.toThrow('not open');
  });
});
