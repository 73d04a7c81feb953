import { text } from '../text';
import { isToday, isTomorrow } from './calendar';

/** "Today" or "Tomorrow"; empty for any other day. */
export function dayRelativeLabel(date: Date, now: Date): string {
  if (isToday(date, now)) return text('common.today');
  return isTomorrow(date, now) ? text('common.tomorrow') : '';
}
