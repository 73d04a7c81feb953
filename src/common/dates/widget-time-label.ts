import moment from 'moment';
import { getTimeFormatLanguage } from '../locale-formats';
import { text } from '../text';
import { parseLooseDate } from './age';
import { isToday } from './calendar';
import { isValidDate } from './reading';

type Sent = Date | string | null | undefined;

const NAMES_A_TIME = /\d{1,2}:\d{2}|\b[ap]m\b/i;

/** The moment that a display text or an ISO text names. Unlike `parseDate`, it never falls back to now. */
export function readMoment(value: Sent): Date | null {
  if (value instanceof Date) return isValidDate(value) ? value : null;
  return parseLooseDate(String(value ?? ''));
}

/** When something was sent, for the cards of the home: "Today, 3:05p", "Today" or "Mar 5"; empty if unreadable. */
export function widgetTimeLabel(value: Sent, todayLabel = text('common.today')): string {
  const date = readMoment(value);
  if (!date) return '';
  if (!isToday(date, new Date())) return moment(date).format('MMM D');
  const hasTime = value instanceof Date || NAMES_A_TIME.test(String(value));
  return hasTime ? `${todayLabel}, ${clockTime(date)}` : todayLabel;
}

function clockTime(date: Date): string {
  if (getTimeFormatLanguage() === 'es') return moment(date).format('HH:mm');
  return moment(date).format('h:mma').slice(0, -1);
}
