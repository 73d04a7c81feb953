import { parseIonDate } from '@app/common/dates/control-texts';
import { formatDateWithFormat } from '@app/common/dates/display';

/** Jan 5 - Jan 9; "Jan 5 -" while the end is open, and nothing without a day. */
export function rangeText(days: readonly string[], write: (date: Date) => string): string {
  const [start, end] = days.filter(Boolean);
  if (!start) return '';
  return `${write(parseIonDate(start))} - ${end ? write(parseIonDate(end)) : ''}`.trimEnd();
}

/** 1/5/24, month first for everyone. */
export function shortDate(date: Date): string {
  return formatDateWithFormat(date, 'M/d/yy');
}

/** Fri, Jan 5 9a: for English alone. */
export function shortDateTime(date: Date): string {
  return formatDateWithFormat(date, 'EEE, MMM d h:mma')
    .replace(':00', '')
    .replace('AM', 'a')
    .replace('PM', 'p');
}
