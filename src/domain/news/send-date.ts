import { elapsedSince } from '@app/common/dates/age';
import { isValidDate, parseDateTimeWithoutYear } from '@app/common/dates/reading';
import { readMoment } from '@app/common/dates/widget-time-label';
import type { NewsPost } from './message-board';

const NAMES_A_MONTH = /^[a-z]{3}/i;
const LACKS_ITS_YEAR = /^(\d\d?\/\d\d?(\s|$)|[a-z]{3}(?!.*\d{4}))/i;

/** The time at which a post was sent. A date without a year is taken to be in the last twelve months. */
export function sentAt({ sendDate }: NewsPost, now = new Date()): Date | null {
  const written = String(sendDate ?? '').trim();
  const date = readSendDate(written);
  if (!date || !isValidDate(date)) return null;
  if (LACKS_ITS_YEAR.test(written))
    date.setFullYear(now.getFullYear() - Number(date.getMonth() > now.getMonth()));
  return date;
}

/** "5m", "3h" or "2d"; empty where the date cannot be read. */
export function newsAge(post: NewsPost): string {
  return elapsedSince(sentAt(post));
}

function readSendDate(written: string): Date | null {
  if (NAMES_A_MONTH.test(written)) return /\d/.test(written) ? new Date(written) : null;
  return LACKS_ITS_YEAR.test(written) ? parseDateTimeWithoutYear(written) : readMoment(written);
}
