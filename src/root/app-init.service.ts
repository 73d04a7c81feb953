import { inject, Injectable } from '@angular/core';
import { pause } from '@app/common/pause';
import { SqliteService } from '@app/providers/storage/sqlite.service';
import { StorageService } from '@app/providers/storage/storage.service';

const DATABASE = 'Kerova_Sollant';

/** In a browser, SQLite runs in the page itself, so it starts only when the first screen should be visible. */
const FIRST_SCREEN_MS = 1500;

/** Opens the local database in the background. The app starts without it too. */
@Injectable({ providedIn: 'root' })
export class AppInitService {
  private readonly sqlite = inject(SqliteService);
  private readonly storage = inject(StorageService);
  private readonly firstScreen = pause(FIRST_SCREEN_MS);
  private opening?: Promise<void>;
  isAppInit = false;

  constructor() {
    this.storage.openWith(() => this.initializeApp());
  }

  /** Opens the database once; every caller waits for that. After a failure, the next caller tries again. */
  initializeApp(): Promise<void> {
    return (this.opening ??= this.open());
  }

  private async open(): Promise<void> {
    try {
      await this.sqlite.initializePlugin();
      const isBrowser = this.sqlite.platform === 'web';
      if (isBrowser) {
        await this.firstScreen;
        await this.sqlite.initWebStore();
      }
      await this.storage.initializeDatabase(DATABASE);
      if (isBrowser) await this.sqlite.saveToStore(DATABASE);
      this.isAppInit = true;
    } catch (error) {
      this.opening = undefined;
      console.error('initializeAppError: ', error);
    }
  }
}
