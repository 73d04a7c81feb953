import { formatIonDate } from '@app/common/dates/control-texts';
import { formatDateWithFormat } from '@app/common/dates/display';
import { parseDateWithFormat } from '@app/common/dates/reading';
import { datePattern } from '@app/common/locale-formats';
import type { Fact } from '../summary';
import type { ShelfLocationItem } from './shelf-item';

/**
 * The items whose survey was started on this day, given as text of the date field. The time of pausing does not matter.
 */
export function startedOn(items: readonly ShelfLocationItem[], day: string): ShelfLocationItem[] {
  return items.filter(({ timestamp }) => formatIonDate(Number(timestamp)) === day.slice(0, 10));
}

export function pauseFacts(item: ShelfLocationItem): Fact[] {
  return [
    ['ImsTask.Survey.Shelf.Location.Label.Dept', withoutBrackets(item.deptName)],
    ['ImsTask.Survey.Shelf.Location.Label.Employee', withoutBrackets(item.userName)],
    ['ImsTask.Survey.Shelf.Location.Label.Start', shownTime(item.startTime)],
    ['ImsTask.Survey.Shelf.Location.Label.Pause', shownTime(item.pauseTime)],
  ];
}

/** Removes a number in brackets from the beginning or end of a name. The brackets can be fullwidth ones. */
export function withoutBrackets(name: string | null | undefined): string {
  return (name ?? '')
    .replace(/^[(\uff08][^)\uff09]*[)\uff09]/, '')
    .trim()
    .replace(/[(\uff08][^)\uff09]*[)\uff09]$/, '')
    .trim();
}

function shownTime(time?: string): string {
  const date = parseDateWithFormat(time, 'MM/DD/YYYY h:mmA');
  const day = /^\W*d/.test(datePattern()) ? 'd/M/yy' : 'M/d/yy';
  return formatDateWithFormat(date, `${day},h:mma`).toLowerCase();
}
