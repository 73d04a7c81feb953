import {
  addDayToDate,
  getCurrentDate,
  getWeekStart,
  sevenDaysFrom,
} from '@app/common/dates/calendar';

/** The seven days of a week. The portal identifies a week by its first day, or with the week option "6" by its last. */
export function namedWeek(day: Date, weekOption: string | undefined): Date[] {
  return sevenDaysFrom(addDayToDate(day, weekOption === '6' ? -6 : 0));
}

/** The day that identifies the current week. */
export function currentWeekName(weekOption: string | undefined): Date {
  return weekOption === '6' ? weekName(getCurrentDate(), weekOption) : getWeekStart();
}

/** The day that identifies the week with this first day. With the week option "6" that is a Sunday. */
export function weekName(first: Date, weekOption: string | undefined): Date {
  return weekOption === '6' ? addDayToDate(first, (7 - first.getDay()) % 7) : first;
}
