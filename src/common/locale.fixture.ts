/*
 * Resets the shared `appState` for tests that depend on the locale: it empties the configuration,
 * drops the user, fills in the formats of a built-in locale and then applies the language.
 */
import { AppDataKeys } from './app-data-keys';
import { appState } from './app-state';
import { updateLanguage } from './option-lists';

/** Puts a test into one of the built-in locales, or, with a language alone, into none. */
export function useLocale(file: 'en-US' | 'en-UK' | 'es-MX' | 'en' | 'es'): void {
  const configuration = appState.SingletonConfigMap;
  configuration.clear();
  appState.userInfo = null;
  const locale = AppDataKeys.builtInLocaleItems.find(({ mobileFile }) => mobileFile === file);
  configuration.set('MOBILE_FILE', locale ? file : '');
  configuration.set('STANDARD_DATE_FORMAT', locale?.standardDateFormat ?? '');
  configuration.set('MONTH_AND_DAY_FORMAT', locale?.monthAndDayFormat ?? '');
  configuration.set('MONTH_DAY_FORMAT', locale?.monthDayFormat ?? '');
  configuration.set('TIME_ONLY_FORMAT', locale?.timeOnlyFormat ?? '');
  // Has to come last: it reads MOBILE_FILE from the configuration and rebuilds the week list for
  // the user, who is null by now, so the week begins on Monday.
  updateLanguage(locale?.language ?? file);
}
