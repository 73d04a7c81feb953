import {
  addDayToDate,
  getCurrentDate,
  getWeekStart,
  sevenDaysFrom,
} from '@app/common/dates/calendar';

/** The seven days of the week that the portal calls by this one: its first, or with the week option "6" its last. */
export function namedWeek(day: Date, weekOption: string | undefined): Date[] {
  return sevenDaysFrom(addDayToDate(day, weekOption === '6' ? -6 : 0));
}

/** The day by which the portal calls the week that holds today. */
export function currentWeekName(weekOption: string | undefined): Date {
  return weekOption === '6' ? weekName(getCurrentDate(), weekOption) : getWeekStart();
}

/** The day by which the portal calls the week that begins on this one. With the option "6" that is a Sunday. */
export function weekName(first: Date, weekOption: string | undefined): Date {
  return weekOption === '6' ? addDayToDate(first, (7 - first.getDay()) % 7) : first;
}
