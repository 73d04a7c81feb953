import { inject, Injectable } from '@angular/core';
import { pause } from '@app/common/pause';
import { SqliteService } from '@app/providers/storage/sqlite.service';
import { StorageService } from '@app/providers/storage/storage.service';

const DATABASE = 'Kerova_Sollant';

/** In a browser the engine runs in the page itself: it waits until the first screen should be there. */
const FIRST_SCREEN_MS = 1500;

/** Opens the local database beside the first screen; without it the app starts all the same. */
@Injectable({ providedIn: 'root' })
export class AppInitService {
  private readonly sqlite = inject(SqliteService);
  private readonly storage = inject(StorageService);
  private opening?: Promise<void>;
  isAppInit = false;

  /** Every caller waits for the one opening. */
  initializeApp(): Promise<void> {
    if (!this.opening) this.storage.waitFor((this.opening = this.open()));
    return this.opening;
  }

  private async open(): Promise<void> {
    try {
      await this.sqlite.initializePlugin();
      const isBrowser = this.sqlite.platform === 'web';
      if (isBrowser) {
        await pause(FIRST_SCREEN_MS);
        await this.sqlite.initWebStore();
      }
      await this.storage.initializeDatabase(DATABASE);
      if (isBrowser) await this.sqlite.saveToStore(DATABASE);
      this.isAppInit = true;
    } catch (error) {
      console.error('initializeAppError: ', error);
    }
  }
}
