/*
 * Sets up the test bed for tests that need a working local database: a fixed locale, locks, a real
 * SQL engine over a fake IndexedDB, and an HttpClient that has nothing but `post`. Call it before
 * the first `TestBed.inject`, because the module can't be configured after that.
 */
import 'fake-indexeddb/auto';
import { HttpClient } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import initSqlJs from 'sql.js';
import { useLocale } from '@app/common/locale.fixture';
import { useLocks } from '@app/device/storage/locks.fixture';
import { SqliteService } from '@app/providers/storage/sqlite.service';
import { StorageService } from '@app/providers/storage/storage.service';

let devices = 0;

/** Gives a test a device with an empty database; `post` stands for the portal. */
export async function openDevice(post: HttpClient['post']): Promise<void> {
  useLocale('en-US');
  useLocks();
  vi.stubGlobal('initSqlJs', () => initSqlJs());
  vi.spyOn(console, 'log').mockReturnValue();
  TestBed.configureTestingModule({ providers: [{ provide: HttpClient, useValue: { post } }] });
  const sqlite = TestBed.inject(SqliteService);
  await sqlite.initializePlugin();
  await sqlite.initWebStore();
  // A new name for each call keeps the stored files of earlier tests out.
  await TestBed.inject(StorageService).initializeDatabase(`device ${++devices}`);
}
