import { chosenLocale } from './request-locale';
import type { Person } from './store';

export const MINUTE_MS = 60_000;
export const HOUR_MS = 60 * MINUTE_MS;
export const DAY_MS = 24 * HOUR_MS;

/** The refusal of a period that ends before it starts. */
export const WRONG_ORDER = 'The end date must not be before the start date.';

const two = (number: number) => String(number).padStart(2, '0');

/** Whether the person sees dates day first in every locale. */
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
  const day = two(date.getDate());
  const month = two(date.getMonth() + 1);
  const days = isMonthFirst(person) ? [month, day] : [day, month];
  return [...days, date.getFullYear()].join('/');
}

export function dateTimeText(date: Date, person: Person): string {
  const hours = date.getHours();
  const minutes = two(date.getMinutes());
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

/** The local time of a zone at this moment, for texts that the app reads as the store's time. */
export function toZonedTime(timeZone: string | undefined, date: Date): Date {
  return timeZone ? new Date(clockOf(timeZone).format(date)) : date;
}

/** Cached, since creating a formatter takes longer than everything else in a list of tasks. */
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

/** The moment at which a zone has this local time. */
export function fromZonedTime(timeZone: string | undefined, shown: Date): Date {
  const correct = (guess: Date) =>
    new Date(guess.getTime() + shown.getTime() - toZonedTime(timeZone, guess).getTime());
  // The first guess can be on the other side of a clock change.
  return correct(correct(shown));
}

/** Reads a text of `dateTimeText`, with a 12-hour or 24-hour time. */
export function readDateTimeText(text: string, person: Person): Date {
  const [, hours, minutes, half] = /(\d+):(\d+) *([ap])?/i.exec(text) ?? [];
  const hour = half ? (Number(hours) % 12) + (/p/i.test(half) ? 12 : 0) : Number(hours);
  return new Date(readDateText(text, person).setHours(hour, Number(minutes)));
}

/** "Sat 05/18/2024 09:00 AM" */
export function weekdayTimeText(date: Date, person: Person): string {
  return `${date.toDateString().slice(0, 3)} ${dateTimeText(date, person)}`;
}

/** Reads the day of a text of `dateText`, with or without a time. */
export function readDateText(text: string, person: Person): Date {
  const [first, second, year] = text.split(/[/ ]/).map(Number);
  const [day, month] = isMonthFirst(person) ? [second, first] : [first, second];
  return new Date(year, month - 1, day);
}

/** "1 Day 3 Hours 15 Minutes" */
export function inWords(duration: number): string {
  const minutes = Math.max(0, Math.floor(duration / MINUTE_MS));
  const parts = { Day: Math.floor(minutes / 1440), Hour: Math.floor(minutes / 60) % 24 };
  return Object.entries({ ...parts, Minute: minutes % 60 })
    .filter(([, count]) => count)
    .map(([unit, count]) => `${count} ${unit}${count === 1 ? '' : 's'}`)
    .join(' ');
}
