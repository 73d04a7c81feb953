import { chosenLocale } from './request-locale';
import type { Person } from './store';

export const MINUTE_MS = 60_000;
export const HOUR_MS = 60 * MINUTE_MS;
export const DAY_MS = 24 * HOUR_MS;

const two = (number: number) => String(number).padStart(2, '0');

/** Such an account sees days first in every locale. Spanish has its own formats, with a 24-hour clock. */
export function isDayFirstAccount({ language }: Person): boolean {
  return language === 'English(UK)';
}

function isMonthFirst(person: Person): boolean {
  return !isDayFirstAccount(person) && localeOf(person) === 'English(US)';
}

export function isSpanish(person: Person): boolean {
  return localeOf(person).startsWith('Spanish');
}

function localeOf({ language }: Person): string {
  return chosenLocale() ?? language;
}

/** A day as the person's locale writes it: the portal sends dates as texts to show. */
export function dateText(date: Date, person: Person): string {
  const [day, month] = [two(date.getDate()), two(date.getMonth() + 1)];
  const days = isMonthFirst(person) ? [month, day] : [day, month];
  return [...days, date.getFullYear()].join('/');
}

export function dateTimeText(date: Date, person: Person): string {
  const [hours, minutes] = [date.getHours(), two(date.getMinutes())];
  const time = isSpanish(person)
    ? `${two(hours)}:${minutes}`
    : `${two(hours % 12 || 12)}:${minutes} ${hours < 12 ? 'AM' : 'PM'}`;
  return `${dateText(date, person)} ${time}`;
}

/** "Sat 05/18", or "sáb 18/05" in Spanish. */
export function shortDayText(date: Date, person: Person): string {
  const locale = isSpanish(person) ? 'es-MX' : 'en-US';
  const weekday = date.toLocaleDateString(locale, { weekday: 'short' });
  return `${weekday} ${dateText(date, person).slice(0, 5)}`;
}

/** What the clocks of a zone show at this moment, for texts that the app reads as the store's time. */
export function onClocksOf(timeZone: string | undefined, date: Date): Date {
  return timeZone ? new Date(clockOf(timeZone).format(date)) : date;
}

/** Making one takes longer than everything else in a list of tasks. */
const clocks = new Map<string, Intl.DateTimeFormat>();

function clockOf(timeZone: string): Intl.DateTimeFormat {
  const clock =
    clocks.get(timeZone) ??
    new Intl.DateTimeFormat('en-US', {
      timeZone,
      year: 'numeric',
      month: 'numeric',
      day: 'numeric',
      hour: 'numeric',
      minute: 'numeric',
      second: 'numeric',
    });
  clocks.set(timeZone, clock);
  return clock;
}

/** The moment at which the clocks of a zone show this. */
export function whenClocksShow(timeZone: string | undefined, shown: Date): Date {
  const correct = (guess: Date) =>
    new Date(guess.getTime() + shown.getTime() - onClocksOf(timeZone, guess).getTime());
  // The first guess can lie on the other side of a change of the clocks.
  return correct(correct(shown));
}

/** The moment that a text of `dateTimeText` names, on either clock. */
export function readDateTimeText(text: string, person: Person): Date {
  const [, hours, minutes, half] = /(\d+):(\d+) *([ap])?/i.exec(text) ?? [];
  const hour = half ? (Number(hours) % 12) + (/p/i.test(half) ? 12 : 0) : Number(hours);
  return new Date(readDateText(text, person).setHours(hour, Number(minutes)));
}

/** "Sat 05/18/2024 09:00 AM" */
export function weekdayTimeText(date: Date, person: Person): string {
  return `${date.toDateString().slice(0, 3)} ${dateTimeText(date, person)}`;
}

/** The day that such a text names. */
export function readDateText(text: string, person: Person): Date {
  const [first, second, year] = text.split(/[/ ]/).map(Number);
  const [day, month] = isMonthFirst(person) ? [second, first] : [first, second];
  return new Date(year, month - 1, day);
}
