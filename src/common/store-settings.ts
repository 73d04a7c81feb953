import type { UserInfo } from '@app/domain/session/user-info';
import { appState } from './app-state';

/** What a portal may tell about the user's store with the login. */
interface StoreSettings {
  /** IANA name, "America/Chicago" for example. */
  timeZone?: string | null;
  /** 0 Sunday to 6 Saturday. */
  weekStartDay?: number | null;
}

export function storeSettings(user: UserInfo | null = appState.userInfo): StoreSettings {
  return (user ?? {}) as StoreSettings;
}
