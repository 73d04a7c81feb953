/**
 * Fixed texts that code outside the screens shows. They start in English and take the user's language once
 * translations are loaded, so read the field at the moment of use.
 */
export const CommonLabel = {
  ERROR: 'Error',
  WARN: 'Warning',
  WAIT: 'Please wait...',
  SYSTEM_ERROR: 'One system error happened, please contact your system admin for help. ',
  START_OVER: 'Start Over',
  EXIT: 'Exit',
  OK: 'OK',
  AM: 'AM',
  PM: 'PM',
  MON: 'Mon',
  TUE: 'Tue',
  WED: 'Wed',
  THU: 'Thu',
  FRI: 'Fri',
  SAT: 'Sat',
  SUN: 'Sun',
  MONDAY: 'Monday',
  TUESDAY: 'Tuesday',
  WEDNESDAY: 'Wednesday',
  THURSDAY: 'Thursday',
  FRIDAY: 'Friday',
  SATURDAY: 'Saturday',
  SUNDAY: 'Sunday',
  JANUARY: 'January',
  FEBRUARY: 'February',
  MARCH: 'March',
  APRIL: 'April',
  MAY: 'May',
  JUNE: 'June',
  JULY: 'July',
  AUGUST: 'August',
  SEPTEMBER: 'September',
  OCTOBER: 'October',
  NOVEMBER: 'November',
  DECEMBER: 'December',
  NETWORK_ERROR: 'Please check your network connection.',
  UNKNOWN_ERROR: 'Unknown Error. Please try it again later.',
};

/** The names of the weekdays in the order of `Date`, and those of the months. */
export const WEEKDAYS = [
  'SUNDAY',
  'MONDAY',
  'TUESDAY',
  'WEDNESDAY',
  'THURSDAY',
  'FRIDAY',
  'SATURDAY',
] as const;

export const MONTHS = [
  'JANUARY',
  'FEBRUARY',
  'MARCH',
  'APRIL',
  'MAY',
  'JUNE',
  'JULY',
  'AUGUST',
  'SEPTEMBER',
  'OCTOBER',
  'NOVEMBER',
  'DECEMBER',
] as const;

type CommonLabelName = keyof typeof CommonLabel;

/** The translation keys that do not follow from the field's name. */
const IRREGULAR_KEYS: Partial<Record<CommonLabelName, string>> = {
  SYSTEM_ERROR: 'common.systemError',
  START_OVER: 'common.startOver',
  NETWORK_ERROR: 'common.networkError',
  UNKNOWN_ERROR: 'common.unknowError',
};

export function translateCommonLabels(translate: (key: string) => string): void {
  for (const name of Object.keys(CommonLabel) as CommonLabelName[]) {
    CommonLabel[name] = translate(IRREGULAR_KEYS[name] ?? `common.${name.toLowerCase()}`);
  }
}
