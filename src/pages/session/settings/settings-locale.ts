import { inject, Injectable, signal } from '@angular/core';
import { AppDataKeys } from '@app/common/app-data-keys';
import { appState } from '@app/common/app-state';
import { LocaleItem } from '@app/domain/session/configuration';
import { AppDataService } from '@app/providers/app-data.service';
import { AuthService } from '@app/providers/auth.service';
import { LanguageService } from '@app/providers/language.service';

const OWN_NAMES: Partial<Record<string, string>> = { 'Spanish(MX)': 'Español(MX)' };

/** The languages that the screen offers, whatever the portal lists; the portal's list may give them other formats. */
const LOCALES: readonly LocaleItem[] = AppDataKeys.builtInLocaleItems.map((item) => ({
  ...item,
  localName: OWN_NAMES[item.locale] ?? item.locale,
  currencyFormat: '$0.00',
  numberFormat: '0.00',
}));
const [DEFAULT_LOCALE] = LOCALES;

/** The language chosen on the settings screen, with its formats. */
@Injectable()
export class SettingsLocale {
  private readonly appData = inject(AppDataService);
  private readonly auth = inject(AuthService);
  private readonly language = inject(LanguageService);
  private list = LOCALES;

  readonly selected = signal(DEFAULT_LOCALE);
  readonly choices = LOCALES.map(({ locale, localName }) => ({
    value: locale,
    label: localName ?? locale,
  }));

  /** Takes what the device last stored, and the default where that is no locale of the app. */
  read(): void {
    const stored = {
      ...DEFAULT_LOCALE,
      language: this.appData.get(AppDataKeys.LANGUAGE, ''),
      locale: this.appData.get(AppDataKeys.LOCALE, ''),
      localName: this.appData.get(AppDataKeys.LOCALE_NAME, ''),
      mobileFile: this.appData.get(AppDataKeys.MOBILE_FILE, ''),
    };
    const isComplete = stored.language && stored.locale && isSupported(stored);
    this.selected.set(isComplete ? { ...stored, ...this.listed(stored.locale) } : DEFAULT_LOCALE);
  }

  /** Switches the app to a language at once. */
  async choose(locale: string): Promise<void> {
    this.selected.update((current) => this.listed(locale) ?? { ...current, locale });
    await this.apply();
  }

  /** The portal's list may have other formats for the language in use. */
  async refresh(): Promise<void> {
    try {
      const list = await this.auth.getLocaleList();
      if (Array.isArray(list)) this.list = list;
    } catch (error) {
      console.log('The locale list was not loaded:', error);
    }
    await this.choose(this.selected().locale);
  }

  /** A portal can have its English texts in another variant. */
  async chooseEnglish(file: string | null): Promise<void> {
    const wanted = this.selected().mobileFile === 'en-US' ? file : null;
    const item = this.list.find(({ locale, mobileFile }) =>
      [locale, mobileFile].includes(wanted ?? ''),
    );
    await this.choose(item?.locale ?? this.selected().locale);
  }

  private async apply(): Promise<void> {
    if (!isSupported(this.selected())) this.selected.set(DEFAULT_LOCALE);
    const item = this.selected();
    this.appData.applyLocaleItem(item);
    await this.language.use(item.mobileFile);
    this.language.updateLabels(item.language);
  }

  private listed(locale: string): LocaleItem | undefined {
    const item = this.list.findLast((one) => one.locale === locale);
    return AppDataKeys.mergeLocaleItemWithBuiltInDefaults(item) ?? undefined;
  }
}

function isSupported({ mobileFile }: LocaleItem): boolean {
  return appState.supportMobileFiles.includes(mobileFile);
}
