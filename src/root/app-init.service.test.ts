/*
 * Checks that a database whose opening failed at the start is opened by the next query.
 */
import 'fake-indexeddb/auto';
import { TestBed } from '@angular/core/testing';
import initSqlJs from 'sql.js';
import { StorageService } from '@app/providers/storage/storage.service';
import { AppInitService } from './app-init.service';

it('opens the database for a later query if it could not be loaded at the start', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  vi.stubGlobal('initSqlJs', () => Promise.reject(new Error('No network')));
  // Resolves in spite of the failure: open logs it and resets opening, so a later call starts
  // anew.
  await TestBed.inject(AppInitService).initializeApp();
  const storage = TestBed.inject(StorageService);

  vi.stubGlobal('initSqlJs', () => initSqlJs());
  expect(await storage.ifExistsOfflineTaskFile('7.task')).toBe(false);
  vi.unstubAllGlobals();
});
