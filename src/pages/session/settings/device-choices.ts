import { inject, Injectable } from '@angular/core';
import { AppDataKeys } from '@app/common/app-data-keys';
import { appState } from '@app/common/app-state';
import { sollant30DashboardEnabledByServer } from '@app/common/home-routes';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { forgetUser } from '@app/providers/session/remembered-user';

export interface DeviceChoices {
  /** The portal's address, ending in "/". */
  portalUrl: string;
  sharedDevice: boolean;
  ignoreSSO: boolean;
  rememberMe: boolean;
  appFontSize: number;
  homeDashboardLayout: 'new' | 'classic';
}

/** Settings that are kept when the portal changes: the home layout and the language. */
const OWN_KEYS = [
  'USE_SOLLANT30_DASHBOARD',
  AppDataKeys.USE_SOLLANT30_DASHBOARD_LOCAL,
  AppDataKeys.LANGUAGE,
  AppDataKeys.LOCALE,
  AppDataKeys.MOBILE_FILE,
  ...AppDataKeys.localeKeys,
];
/**
 * Settings that are also kept as long as the portal stays the same. Saving the settings during an outage must not log
 * the user out.
 */
const SESSION_KEYS = [AppDataKeys.USER_NAME, AppDataKeys.REMEMBER_ME, AppDataKeys.ACCESS_TOKEN];

/** Stores the settings of the settings page. */
@Injectable()
export class DeviceChoicesStore {
  private readonly appData = inject(AppDataService);

  save(choices: DeviceChoices): void {
    if (!appState.userInfo) this.forgetPortal(choices.portalUrl);
    this.appData.set(AppDataKeys.PORTAL_URL, choices.portalUrl);
    this.appData.set(AppDataKeys.SHARED_DEVICE, String(choices.sharedDevice));
    this.appData.set(AppDataKeys.IGNORE_SSO, String(choices.ignoreSSO));
    this.appData.set(AppDataKeys.APP_FONT_SIZE, String(choices.appFontSize));
    if (sollant30DashboardEnabledByServer(this.appData)) {
      const isNew = choices.homeDashboardLayout === 'new';
      this.appData.set(AppDataKeys.USE_SOLLANT30_DASHBOARD_LOCAL, String(isNew));
    }
    if (choices.rememberMe) this.appData.set(AppDataKeys.REMEMBER_ME, choices.portalUrl);
    else if (!appState.userInfo) forgetUser(this.appData);
    // The user name is kept while the user is logged in, since switching roles needs it.
    else this.appData.remove(AppDataKeys.REMEMBER_ME);
  }

  /** Removes the data of the previous portal, which must not apply to the users of another one. */
  private forgetPortal(next: string): void {
    const isSamePortal = this.appData.get(AppDataKeys.PORTAL_URL) === next;
    const keys = isSamePortal ? [...OWN_KEYS, ...SESSION_KEYS] : OWN_KEYS;
    const kept = keys.map((key) => [key, this.appData.get(key)] as const);
    this.appData.clear();
    for (const [key, value] of kept) if (value) this.appData.set(key, value);
  }
}
