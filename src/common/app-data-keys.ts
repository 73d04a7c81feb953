/*
 * Sorts the app's storage keys into lists that decide what persists, and completes the locales of
 * a portal from a small built-in table. A search by credential passes its result through the
 * merge, which can also be called alone. Nothing here changes after loading, and the functions use
 * the constants of the module instead of `this`, so they can be handed over as callbacks.
 */
import type { LocaleItem } from '@app/domain/session/configuration';

/**
 * A key persists only if it is in this list or one of the next two. Adding it to `AppDataKeys`
 * alone is not enough.
 */
const sharedKeys = [
  'portal_url',
  'language',
  'LOCALE',
  'MOBILE_FILE',
  'APP_FONT_SIZE',
  'DXU_AGENT_PORT',
  'ignore_sso',
  'SOLLANT_AUTO_CLEAR_NOTIFICATIONS',
];

const privateKeys = [
  'user_name',
  'remember_me',
  'shared_device',
  'access_token',
  'AUTO_CONNECT_BLE_DEVICE',
  'SPEAK_MAIN_SWITCH',
  'SPEAK_TIME_RANGE',
  'SPEAK_WHEN_CHARGING',
  'SPEAK_WHEN_HEADSET_PLUGGED_IN',
  'USE_SOLLANT30_DASHBOARD_LOCAL',
];

/**
 * `LOCALE` and `MOBILE_FILE` are not here but among the shared keys, so this list alone does not
 * cover everything about a locale.
 */
const localeKeys = [
  'LOCALE_NAME',
  'CURRENCY_FORMAT',
  'NUMBER_FORMAT',
  'STANDARD_DATE_FORMAT',
  'MONTH_AND_DAY_FORMAT',
  'TIME_ONLY_FORMAT',
  'TIME_ONLY_FORMAT_SECONDS',
  'MONTH_DAY_FORMAT',
];

/**
 * `as const` keeps the names as literal types, which lets the merge use them to index a
 * `LocaleItem`.
 */
const localeFormatKeys = [
  'standardDateFormat',
  'monthAndDayFormat',
  'timeOnlyFormat',
  'timeOnlyFormatSeconds',
  'monthDayFormat',
] as const;

/**
 * The first match wins. An item named 'English(UK)' with the file 'en-US' is completed from the
 * American entry, because that one stands first and its file matches.
 */
const builtInLocaleItems: readonly LocaleItem[] = [
  {
    locale: 'English(US)',
    language: 'en',
    mobileFile: 'en-US',
    standardDateFormat: 'MM/dd/yyyy',
    monthAndDayFormat: 'MM/dd',
    timeOnlyFormat: 'hh:mm a',
    timeOnlyFormatSeconds: 'hh:mm:ss a',
    monthDayFormat: 'MMM dd',
  },
  {
    locale: 'English(UK)',
    language: 'en',
    mobileFile: 'en-UK',
    standardDateFormat: 'dd/MM/yyyy',
    monthAndDayFormat: 'dd/MM',
    timeOnlyFormat: 'hh:mm a',
    timeOnlyFormatSeconds: 'hh:mm:ss a',
    monthDayFormat: 'dd MMM',
  },
  {
    locale: 'Spanish(MX)',
    language: 'es',
    mobileFile: 'es-MX',
    standardDateFormat: 'dd/MM/yyyy',
    monthAndDayFormat: 'dd/MM',
    timeOnlyFormat: 'HH:mm',
    timeOnlyFormatSeconds: 'HH:mm:ss',
    monthDayFormat: 'dd MMM',
  },
];

/** Whether the value under this key survives a restart of the app. */
function isPersistedKey(key: string): boolean {
  // The comparison is exact, including case. A key in none of the lists, such as
  // `APP_IMAGE_EFFECTS`, gives false.
  return sharedKeys.includes(key) || privateKeys.includes(key) || localeKeys.includes(key);
}

/** The portal's locale for the language of a credential, which may name a locale or a language. */
function findLocaleItemForCredential(
  list: readonly LocaleItem[] | null | undefined,
  language: string | null | undefined,
): LocaleItem | null {
  // Without this, an empty credential would match the first item whose own language is empty.
  if (!language) return null;
  // Both fields are tested in one pass, so the order of the list decides between items that share
  // a language. No match gives undefined, which the merge turns into null.
  const item = list?.find(({ locale, language: code }) => locale === language || code === language);
  return mergeLocaleItemWithBuiltInDefaults(item);
}

/** A locale whose empty formats, language and translation file are filled from the built-in one that it names. */
function mergeLocaleItemWithBuiltInDefaults(
  item: LocaleItem | null | undefined,
): LocaleItem | null {
  if (!item) return null;
  // Either value may match either field, so an item that carries 'es-MX' as its `locale` is
  // recognized too. The language is left out, since two built-in locales share 'en'. Empty names
  // match nothing, as no built-in name is empty.
  const names = [item.locale, item.mobileFile];
  const builtIn = builtInLocaleItems.find(
    ({ locale, mobileFile }) => names.includes(locale) || names.includes(mobileFile),
  );
  // An unknown locale comes back as the same object, while a known one comes back as a copy.
  if (!builtIn) return item;
  // The item's values win, but its empty ones also cover the built-in ones, which the loop below
  // repairs. Spreading into a new object leaves both the item and the shared table unchanged.
  const merged: LocaleItem = { ...builtIn, ...item };
  for (const key of [...localeFormatKeys, 'language', 'mobileFile'] as const) {
    // `||=` and not `??=`, because an empty string counts as missing. For 'en-US' an empty
    // `monthAndDayFormat` becomes 'MM/dd', while a `standardDateFormat` of 'yyyy-MM-dd' stays.
    // `locale` is not in the loop and keeps the name that was sent.
    merged[key] ||= builtIn[key] ?? '';
  }
  return merged;
}

/**
 * The keys under which the app itself stores values, and the locales that it knows without a portal.
 * The portal's own configuration codes are read by their names.
 */
export const AppDataKeys = {
  PORTAL_URL: 'portal_url',
  LANGUAGE: 'language',
  LOCALE: 'LOCALE',
  LOCALE_NAME: 'LOCALE_NAME',
  CURRENCY_FORMAT: 'CURRENCY_FORMAT',
  NUMBER_FORMAT: 'NUMBER_FORMAT',
  MOBILE_FILE: 'MOBILE_FILE',
  STANDARD_DATE_FORMAT: 'STANDARD_DATE_FORMAT',
  MONTH_AND_DAY_FORMAT: 'MONTH_AND_DAY_FORMAT',
  TIME_ONLY_FORMAT: 'TIME_ONLY_FORMAT',
  TIME_ONLY_FORMAT_SECONDS: 'TIME_ONLY_FORMAT_SECONDS',
  MONTH_DAY_FORMAT: 'MONTH_DAY_FORMAT',
  APP_IMAGE_CORRECTIONS: 'APP_IMAGE_CORRECTIONS',
  APP_IMAGE_EFFECTS: 'APP_IMAGE_EFFECTS',
  AUTO_EDIT_ON_PHOTO_CAPTURE: 'AUTO_EDIT_ON_PHOTO_CAPTURE',
  SOLLANT_PACKAGE_NAME: 'SOLLANT_PACKAGE_NAME',
  SOLLANT_MIN_VERSION: 'SOLLANT_MIN_VERSION',
  SOLLANT_RECOMMAND_VERSION: 'SOLLANT_RECOMMAND_VERSION',
  SOLLANT_LOGIN_TIMEOUT: 'SOLLANT_LOGIN_TIMEOUT',
  SOLLANT_TASK_TIMEOUT: 'SOLLANT_TASK_TIMEOUT',
  APP_FONT_SIZE: 'APP_FONT_SIZE',
  USER_NAME: 'user_name',
  REMEMBER_ME: 'remember_me',
  DXU_AGENT_PORT: 'DXU_AGENT_PORT',
  SHARED_DEVICE: 'shared_device',
  ACCESS_TOKEN: 'access_token',
  IGNORE_SSO: 'ignore_sso',
  SCHEDULE_ORG_DISPLAY_TYPE: 'SCHEDULE_ORG_DISPLAY_TYPE',
  SPEAK_MAIN_SWITCH: 'SPEAK_MAIN_SWITCH',
  SPEAK_TIME_RANGE: 'SPEAK_TIME_RANGE',
  SPEAK_WHEN_CHARGING: 'SPEAK_WHEN_CHARGING',
  SPEAK_WHEN_HEADSET_PLUGGED_IN: 'SPEAK_WHEN_HEADSET_PLUGGED_IN',
  AUTO_CONNECT_BLE_DEVICE: 'AUTO_CONNECT_BLE_DEVICE',
  SOLLANT_AUTO_CLEAR_NOTIFICATIONS: 'SOLLANT_AUTO_CLEAR_NOTIFICATIONS',
  USE_SOLLANT30_DASHBOARD_LOCAL: 'USE_SOLLANT30_DASHBOARD_LOCAL',
  MODULES_DISABLED_ON_SHARED_DEVICE: 'MODULES_DISABLED_ON_SHARED_DEVICE',
  MODULES_DISABLED_ON_PERSONAL_DEVICE: 'MODULES_DISABLED_ON_PERSONAL_DEVICE',

  sharedKeys,
  privateKeys,
  localeKeys,
  localeFormatKeys,
  builtInLocaleItems,

  isPersistedKey,
  findLocaleItemForCredential,
  mergeLocaleItemWithBuiltInDefaults,
} as const;
