/*
 * Checks which keys persist and how a locale is found and completed, by calling the functions of
 * `AppDataKeys` directly on small made-up locales.
 */
import type { LocaleItem } from '@app/domain/session/configuration';
import { AppDataKeys } from './app-data-keys';

/**
 * Fields are empty unless a case sets them, and the merge treats empty as missing.
 */
const locale = (item: Partial<LocaleItem>): LocaleItem => ({
  locale: '',
  language: '',
  mobileFile: '',
  ...item,
});

describe('AppDataKeys', () => {
  it('keeps the keys of device, user and locale, and none of the portal', () => {
    // One key from each of the three lists, then one that is in none of them.
    const kept = ['portal_url', 'access_token', 'TIME_ONLY_FORMAT', 'NEED_SEVER_CODE_VERSION'];
    expect(kept.map(AppDataKeys.isPersistedKey)).toEqual([true, true, true, false]);
  });

  it.each([
    [
      'by its file',
      { locale: 'X', mobileFile: 'es-MX' },
      { language: 'es', timeOnlyFormat: 'HH:mm' },
    ],
    ['by its name', { locale: 'English(UK)' }, { mobileFile: 'en-UK', monthDayFormat: 'dd MMM' }],
    [
      'but for its own formats',
      { mobileFile: 'en-US', standardDateFormat: 'yyyy-MM-dd', monthAndDayFormat: '' },
      { standardDateFormat: 'yyyy-MM-dd', monthAndDayFormat: 'MM/dd' },
    ],
  ])('completes a locale from the built-in one %s', (_, item, expected) => {
    const sent = locale(item);
    expect(AppDataKeys.mergeLocaleItemWithBuiltInDefaults(sent)).toMatchObject(expected);
    // The merge must work on a copy: the locale that was passed in still has its empty fields.
    expect(sent).toEqual(locale(item));
  });

  it('leaves a locale alone that it does not know', () => {
    const item = locale({ locale: 'French', mobileFile: 'fr' });
    expect(AppDataKeys.mergeLocaleItemWithBuiltInDefaults(item)).toBe(item);
  });

  it('finds the locale of a credential by name or by language', () => {
    const list = [
      locale({ locale: 'English(UK)', language: 'en' }),
      locale({ locale: 'Spanish(MX)' }),
    ];
    const find = (language: string) =>
      AppDataKeys.findLocaleItemForCredential(list, language)?.locale;
    // 'en' finds the first item with that language. The Spanish item has an empty language, so the
    // last search would find it if an empty credential were not turned away first.
    expect([find('en'), find('Spanish(MX)'), find('fr'), find('')]).toEqual([
      'English(UK)',
      'Spanish(MX)',
      undefined,
      undefined,
    ]);
  });
});
