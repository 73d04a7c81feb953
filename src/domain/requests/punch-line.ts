/*
 * Turns one entry of a missing punch form into three display texts, with a dash for what is
 * absent.
 */
import { formatDateWithFormat, shortTime } from '@app/common/dates/display';
import { isValidDate, parseDateTime } from '@app/common/dates/reading';
import { datePattern } from '@app/common/locale-formats';
import { labelOf, textOf } from '@app/common/records';
import type { MissingPunchEntry, ScheduleRequestData } from './request-form';

/** A missing punch as text. An unreadable time is shown as it is instead of the day. */
export function punchLine(
  { punchTypeItems }: ScheduleRequestData,
  { punchType, punchTimeStr }: MissingPunchEntry,
): { type: string; day: string; time: string } {
  // `||` also replaces an empty label with the dash.
  const type = labelOf(punchTypeItems, punchType) || '-';
  const written = textOf(punchTimeStr).trim();
  const date = parseDateTime(written);
  // Blank text gives "-" twice; an unreadable "abc" gives the day "abc" and the time "-".
  if (!written || !isValidDate(date)) return { type, day: written || '-', time: '-' };
  // Shortens the year: a pattern MM/dd/yyyy becomes MM/dd/yy.
  const day = formatDateWithFormat(date, `EEE, ${datePattern().replace('yyyy', 'yy')}`);
  return { type, day, time: shortTime(date) };
}
