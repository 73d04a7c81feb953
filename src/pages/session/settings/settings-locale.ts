import { computed, inject, Injectable, signal } from '@angular/core';
import { AppDataKeys } from '@app/common/app-data-keys';
import { appState } from '@app/common/app-state';
import { LocaleItem } from '@app/domain/session/configuration';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { AuthService } from '@app/providers/session/auth.service';
import { LanguageService } from '@app/providers/ui/language.service';

const OWN_NAMES: Partial<Record<string, string>> = { 'Spanish(MX)': 'Español(MX)' };

/** The available languages. The portal's list can change their formats, but not add languages. */
const LOCALES: readonly LocaleItem[] = AppDataKeys.builtInLocaleItems.map((item) => ({
  ...item,
  localName: OWN_NAMES[item.locale] ?? item.locale,
  currencyFormat: '$0.00',
  numberFormat: '0.00',
}));
const [DEFAULT_LOCALE] = LOCALES;

/** The language selected on the settings page, with its formats. */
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
  /** As the list of languages names it; the portal can have another name for it. */
  readonly selectedLabel = computed(() => {
    const { locale, localName } = this.selected();
    return this.choices.find(({ value }) => value === locale)?.label ?? localName;
  });

  /** Reads the stored locale, or the default one if the app does not support it. */
  read(): void {
    const stored = this.appData.storedLocale();
    const isComplete = stored.language && stored.locale && isSupported(stored);
    this.selected.set(isComplete ? stored : DEFAULT_LOCALE);
  }

  /** Switches the app to another language immediately. */
  async choose(locale: string): Promise<void> {
    this.selected.update((current) => this.listed(locale) ?? { ...current, locale });
    await this.apply();
  }

  /** The portal's list may have other formats for the language in use. */
  async refresh(): Promise<void> {
    try {
      this.list = await this.auth.getLocaleList();
      await this.choose(this.selected().locale);
    } catch (error) {
      console.log('The locale list was not loaded:', error);
    }
  }

  /** A portal can have its English texts in another variant. */
  async chooseEnglish(file: string | null): Promise<void> {
    const isWanted = ({ locale, mobileFile }: LocaleItem) =>
      [locale, mobileFile].includes(file ?? '');
    const variant =
      file && this.selected().mobileFile === 'en-US' ? this.list.find(isWanted) : undefined;
    await this.choose(variant?.locale ?? this.selected().locale);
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
