import { inject, Injectable } from '@angular/core';
import { AppDataKeys } from '@app/common/app-data-keys';
import { appState } from '@app/common/app-state';
import { lockOrientation } from '@app/device/orientation';
import { ownTexts, SystemConfigurationItem } from '@app/domain/session/configuration';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { LanguageService } from '@app/providers/ui/language.service';
import { StorageService } from '@app/providers/storage/storage.service';
import { ThemeSwitcherService } from '@app/providers/ui/theme-switcher.service';

/** Never cached: the local database is not encrypted, and every start loads these again. */
const SECRETS = ['SOLLANT_SSO_TOKEN', 'CLOCK_INIT_SECRET_KEY'];

/** The cache is written once the first screen is there, because only the next start needs it. */
const CACHED_AFTER_MS = 3000;

/** Puts the portal's system configuration to work: values, texts, looks. */
@Injectable({ providedIn: 'root' })
export class SystemConfiguration {
  private readonly appData = inject(AppDataService);
  private readonly language = inject(LanguageService);
  private readonly storage = inject(StorageService);
  private readonly themes = inject(ThemeSwitcherService);

  /** Stores every code, for the next start too; answers the English texts that the portal wants, if it names any. */
  store(items: readonly SystemConfigurationItem[]): string | null {
    for (const item of items) {
      this.appData.set(item.paraCode, item.paraValue);
      if (item.paraCode === 'TRANSLATION' && item.paraValue)
        this.language.override(item.paraValue, ownTexts(item));
    }
    const cached = this.withPortal(items);
    setTimeout(() => this.cache(cached), CACHED_AFTER_MS);
    const english = this.appData.get('TRANSLATION_EN_FILE');
    return english && appState.supportMobileFiles.includes(english) ? english : null;
  }

  /** What follows from the stored codes for theme, orientation and modules. */
  apply(): void {
    this.themes.setTheme(this.appData.get('SOLLANT_THEME', 'day'));
    if (appState.isNative && this.appData.getBoolean('MOBILE_PORTRAIT_ONLY'))
      void lockOrientation('portrait');
    this.appData.initModuleEnabled();
  }

  /** The cache names the portal that it comes from; by the time it is written the user may have chosen another. */
  private withPortal(items: readonly SystemConfigurationItem[]): SystemConfigurationItem[] {
    const paraValue = this.appData.get(AppDataKeys.PORTAL_URL, '');
    return [
      { paraCode: AppDataKeys.PORTAL_URL, paraValue },
      ...items.filter(({ paraCode }) => !SECRETS.includes(paraCode)),
    ];
  }

  private cache(items: readonly SystemConfigurationItem[]): void {
    this.storage
      .saveSysConfigs(items)
      .catch((error: unknown) => console.log('The configuration was not cached:', error));
  }

  /** Whether users of this portal sign on at a page of its own. */
  hasSingleSignOn(): boolean {
    const page = this.appData.get('MOBILE_SAML_LOGIN_URL');
    return !!page && page !== 'null';
  }

  /**
   * Whether users log in on that page. In a browser they don't, since the app could not read who has signed on there.
   */
  usesSignOnPage(): boolean {
    const isIgnored = this.appData.getBoolean(AppDataKeys.IGNORE_SSO);
    return appState.isNative && this.hasSingleSignOn() && !isIgnored;
  }

  get mobileFile(): string {
    return this.appData.get(AppDataKeys.MOBILE_FILE, 'en-US');
  }
}
