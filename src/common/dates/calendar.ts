import { appState } from '../app-state';

export function getCurrentDate(): Date {
  return new Date();
}

/** Keeps the time of day, also across a clock change. */
export function addDayToDate(date: Date, days: number): Date {
  const moved = new Date(date);
  moved.setDate(moved.getDate() + days);
  return moved;
}

export function subtractDayToDate(date: Date, days: number): Date {
  return addDayToDate(date, -days);
}

/** The first day of the user's week, 0 Sunday to 6 Saturday; null where the portal sets none. */
export function getWeekStartDay(): number | null {
  return appState.userInfo?.weekStartDay ?? null;
}

/** Midnight of the first day of the week that holds the date. */
export function getWeekStart(date = getCurrentDate()): Date {
  const daysSince = (date.getDay() - (getWeekStartDay() ?? 0) + 7) % 7;
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() - daysSince);
}

/** Midnight of the last day of the week that holds the date. */
export function getWeekEnd(date = getCurrentDate()): Date {
  return addDayToDate(getWeekStart(date), 6);
}

export function getFirstDayOfMonth(date: Date): Date {
  return new Date(date.getFullYear(), date.getMonth(), 1);
}

export function getLastDayOfMonth(date: Date): Date {
  return new Date(date.getFullYear(), date.getMonth() + 1, 0);
}

/** Whether both fall on the same calendar day. */
export function isToday(date: Date, today: Date): boolean {
  return date.toDateString() === today.toDateString();
}

export function isTomorrow(date: Date, today: Date): boolean {
  return isToday(date, addDayToDate(today, 1));
}

export function sevenDaysFrom(first: Date): Date[] {
  return Array.from({ length: 7 }, (_, day) => addDayToDate(first, day));
}
