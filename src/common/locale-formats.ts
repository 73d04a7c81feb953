import { appState, configurationText } from './app-state';

/** The language of the default patterns: Spanish for all Spanish locales, English for any other. */
export function getTimeFormatLanguage(): 'en' | 'es' {
  return /^(es\b|spanish)/i.test(appState.language) ? 'es' : 'en';
}

/** The user wants dates day first, whatever the locale says. */
export function isDayFirstUser(): boolean {
  return !!appState.userInfo?.showDateFormatAsddMMyyyy;
}

function getStandardDateFormat(): string {
  return configurationText('STANDARD_DATE_FORMAT') || byLanguage('MM/dd/yyyy', 'dd/MM/yyyy');
}

export function getTimeOnlyFormat(): string {
  return configurationText('TIME_ONLY_FORMAT') || byLanguage('hh:mm a', 'HH:mm');
}

/** The display pattern of a date for this user. */
export function datePattern(): string {
  return isDayFirstUser() ? 'dd/MM/yyyy' : getStandardDateFormat();
}

/** The display pattern of a date with its time for this user. */
export function dateTimePattern(): string {
  if (isDayFirstUser()) return 'dd/MM/yyyy h:mm a';
  const date = configurationText('STANDARD_DATE_FORMAT');
  const time = configurationText('TIME_ONLY_FORMAT');
  return date && time ? `${date} ${time}` : byLanguage('MM/dd/yyyy h:mm a', 'dd/MM/yyyy HH:mm');
}

/** The display pattern of a numeric date without its year for this user. */
export function monthAndDayPattern(): string {
  if (isDayFirstUser()) return 'dd/MM';
  return configurationText('MONTH_AND_DAY_FORMAT') || byLanguage('MM/dd', 'dd/MM');
}

/** The display pattern of a month's name with the day for this user. */
export function monthDayPattern(): string {
  if (isDayFirstUser()) return 'dd MMM';
  return configurationText('MONTH_DAY_FORMAT') || byLanguage('MMM dd', 'dd MMM');
}

export function uses24HourClock(): boolean {
  return getTimeOnlyFormat().includes('H');
}

/** The portal chooses how a meridiem is written: "am" and "pm", or "a" and "p". */
export function hasLongMeridiem(): boolean {
  return Number(configurationText('MOBILE_TIME_FORMAT')) === 2;
}

function byLanguage(english: string, spanish: string): string {
  return getTimeFormatLanguage() === 'es' ? spanish : english;
}
