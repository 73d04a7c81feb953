import { appState } from '../app-state';
// This build of moment-timezone has the clock changes of only ten years, at a third of the size.
import moment, { Moment } from 'moment-timezone/builds/moment-timezone-with-data-10-year-range';
import {
  datePattern,
  getTimeOnlyFormat,
  monthAndDayPattern,
  uses24HourClock,
} from '../locale-formats';
import { textOf } from '../records';
import { formatIonDateString, parseIonDate } from './control-texts';
import { formatDate } from './display';
import { i18nDatePatternToMoment, inNearestYear } from './reading';

export type { Moment };

type Text = string | null | undefined;
type Time = Date | number | Text;

/** How far the portal's clock is ahead of the device's, in milliseconds. */
let clientClockOffset = 0;

/** A moment in the store's time zone; an invalid one for what names no time. */
export function momentInStoreTz(time: Time): Moment {
  if (typeof time !== 'string') return moment.tz(time ?? NaN, storeZone());
  if (/^\d{9,}$/.test(time)) return moment.tz(Number(time), storeZone());
  const iso = moment.tz(time, moment.ISO_8601, storeZone());
  return iso.isValid() ? iso : moment.tz(new Date(time), storeZone());
}

/** Reads a text as the store's local time. */
export function parseMomentInStoreTz(text: string, patterns?: string[], strict = false): Moment {
  return patterns ? moment.tz(text, patterns, strict, storeZone()) : momentInStoreTz(text);
}

/** Now, by the portal's clock. */
export function clientNowForClipboard(): Moment {
  return momentInStoreTz(Date.now() + clientClockOffset);
}

/** A missing or invalid time keeps the current offset. */
export function syncClientNowFromApi(portalMilliseconds: number | Text): void {
  const portalNow = new Date(Number(portalMilliseconds)).getTime();
  if (portalNow > 0) clientClockOffset = portalNow - Date.now();
}

export function isSameClipboardClientDay(one: Moment, other: Moment): boolean {
  return momentInStoreTz(one.valueOf()).isSame(other, 'day');
}

function isTaskStringDayFirstOrder(): boolean {
  const pattern = monthAndDayPattern();
  return pattern.indexOf('d') < pattern.indexOf('M');
}

/** The moment that a task's text names, else the fallback's, else an invalid one. */
export function parseTaskDisplayMoment(text: Text, fallback?: Time): Moment {
  const latin = textOf(text).replace(/上午/g, ' AM ').replace(/下午/g, ' PM ');
  const named = readTaskText(latin.replace(/\s+/g, ' ').trim());
  return fallback && !named.isValid() ? momentInStoreTz(fallback) : named;
}

/** Today's times without a date, all others with day and month. */
export function formatClipboardTaskListDateTime(time: Moment | null, forceDate = false): string {
  return formatTaskTime(time, dayAndMonth(), clipboardListShortTimeMomentPattern(), forceDate);
}

/** Like `formatClipboardTaskListDateTime`, in the patterns of the locale. */
export function formatClipboardTaskDateTime(time: Moment | null): string {
  const day = i18nDatePatternToMoment(monthAndDayPattern());
  return formatTaskTime(time, day, i18nDatePatternToMoment(getTimeOnlyFormat()));
}

export function formatClipboardMonthDayOnly(time: Moment | null): string {
  return time?.isValid() ? momentInStoreTz(time.valueOf()).format(dayAndMonth()) : '';
}

export function clipboardListShortTimeMomentPattern(): string {
  return uses24HourClock() ? 'H:mm' : 'h:mm A';
}

/** Whether a task is due within the days of two control texts. A task without a due time always is. */
export function clipboardDueInIonRange(
  dueText: Text,
  fallback: Time,
  from: Text,
  to: Text,
): boolean {
  const written = textOf(dueText);
  if (!written.trim()) return true;
  const due = parseTaskDisplayMoment(written, fallback);
  // A text that names no time can only be compared with the days as they are written.
  const write = due.isValid() ? formatIonDateString : (day: Text) => formatDate(parseIonDate(day));
  const day = due.isValid() ? due.format('YYYY-MM-DD') : written;
  const first = write(from);
  const last = write(to);
  return (!first || day >= first) && (!last || day <= last);
}

function storeZone(): string {
  const zone = appState.userInfo?.timeZone;
  return zone && moment.tz.zone(zone) ? zone : moment.tz.guess();
}

function dayAndMonth(): string {
  return isTaskStringDayFirstOrder() ? 'D/M' : 'M/D';
}

function formatTaskTime(
  time: Moment | null,
  day: string,
  clock: string,
  forceDate = false,
): string {
  if (!time?.isValid()) return '';
  const isToday = isSameClipboardClientDay(time, clientNowForClipboard());
  const pattern = isToday && !forceDate ? clock : `${day} ${clock}`;
  return momentInStoreTz(time.valueOf()).format(pattern);
}

/** Reads with the locale's patterns, then with all usual ones, the user's order of day and month first. */
function readTaskText(text: string): Moment {
  for (const pattern of taskTextPatterns()) {
    const time = moment.tz(text, pattern, true, storeZone());
    if (time.isValid()) return pattern.includes('YYYY') ? time : inNearestYear(time);
  }
  return momentInStoreTz(text);
}

function* taskTextPatterns(): Generator<string> {
  for (const day of [monthAndDayPattern(), datePattern()]) {
    yield i18nDatePatternToMoment(`${day} ${getTimeOnlyFormat()}`);
  }
  const orders = [
    ['D/M', 'DD/MM'],
    ['M/D', 'MM/DD'],
  ];
  if (!isTaskStringDayFirstOrder()) orders.reverse();
  for (const day of orders.flat()) {
    for (const date of [day, `${day}/YYYY`]) {
      for (const time of ['h:mm A', 'hh:mm A', 'H:mm', 'HH:mm']) yield `${date} ${time}`;
    }
  }
  yield 'YYYY/MM/DD HH:mm';
}
