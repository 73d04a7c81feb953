import { applyMobileTimeMeridiem } from '@app/common/dates/meridiem';
import {
  clientNowForClipboard,
  clipboardListShortTimeMomentPattern,
  formatClipboardMonthDayOnly,
  isSameClipboardClientDay,
  Moment,
  momentInStoreTz,
  parseTaskDisplayMoment,
} from '@app/common/dates/task-times';
import { isNullOrEmpty, textOf } from '@app/common/records';
import type { TaskListItem } from './task-list-item';

type Text = string | null | undefined;

/** A time in a list. `day` is empty for today. */
export interface ShownTime {
  day: string;
  time: string;
}

const DATE = /\d{4}[/-]\d{1,2}[/-]\d{1,2}|\d{1,2}[/-]\d{1,2}/;
/** The largest accepted difference between a time's text and its milliseconds. */
const TOLERANCE_MINUTES = 30;

/** When the task is due, in the store's time zone. */
export function taskDueMoment({ desc, sortDate }: TaskListItem): Moment | null {
  const text = withoutMark(desc);
  const exact = isNullOrEmpty(sortDate) ? null : valid(momentInStoreTz(sortDate));
  if (!text || (exact && !DATE.test(text))) return exact;
  const told = valid(parseTaskDisplayMoment(text, sortDate));
  const isOff = told && exact && Math.abs(told.diff(exact, 'minutes')) > TOLERANCE_MINUTES;
  return isOff ? exact : (told ?? exact);
}

export function taskStartMoment({ desc4, startDateForSort }: TaskListItem): Moment | null {
  const text = withoutMark(desc4);
  if (text) return valid(parseTaskDisplayMoment(text, startDateForSort));
  return isNullOrEmpty(startDateForSort) ? null : valid(momentInStoreTz(startDateForSort));
}

export function shownTime(moment: Moment | null): ShownTime | null {
  if (!moment) return null;
  const isToday = isSameClipboardClientDay(moment, clientNowForClipboard());
  return {
    day: isToday ? '' : formatClipboardMonthDayOnly(moment),
    time: applyMobileTimeMeridiem(moment.format(clipboardListShortTimeMomentPattern())),
  };
}

/** Removes the asterisks that portals add to some times. */
function withoutMark(text: Text): string {
  return textOf(text)
    .replace(/[\s*]+$/, '')
    .trim();
}

function valid(moment: Moment): Moment | null {
  return moment.isValid() ? moment : null;
}
