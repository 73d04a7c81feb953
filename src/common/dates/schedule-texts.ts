import { CommonLabel, MONTHS, WEEKDAYS } from '../common-label';
import { getTimeOnlyFormat } from '../locale-formats';
import { formatDateWithFormat } from './display';
import { readClockTime } from './reading';

const QUARTER_HOURS_A_DAY = 96;

/** The day header of a virtual schedule: "Monday,January 5". */
export function virtualListStyleDate(time: Date | number): string {
  const date = new Date(time);
  return `${weekday(date)},${CommonLabel[MONTHS[date.getMonth()]]} ${date.getDate()}`;
}

/** The shift time of a virtual schedule: "Monday 09:05AM". */
export function virtualAssignStyleTime(time: Date | number): string {
  const date = new Date(time);
  const hour = twoDigits(date.getHours() % 12 || 12);
  const meridiem = date.getHours() < 12 ? 'AM' : 'PM';
  return `${weekday(date)} ${hour}:${twoDigits(date.getMinutes())}${meridiem}`;
}

/** The length of a shift between two time texts, "8h 30m". A shift that ends before it starts ends the next day. */
export function getDateDuration(start: string, end: string): string {
  const minutes = (readClockTime(end).getTime() - readClockTime(start).getTime()) / 60_000;
  if (Number.isNaN(minutes)) return '';
  const length = (minutes + 24 * 60) % (24 * 60);
  const rest = length % 60;
  return `${Math.floor(length / 60)}h${rest ? ` ${rest}m` : ''}`;
}

/** The clock time of a schedule offset, which counts quarter hours. */
export function getTimeFromOffset(offset: number): string {
  const minutes = (offset % QUARTER_HOURS_A_DAY) * 15;
  return formatDateWithFormat(new Date(2000, 0, 1, 0, minutes), getTimeOnlyFormat());
}

function weekday(date: Date): string {
  return CommonLabel[WEEKDAYS[date.getDay()]];
}

function twoDigits(number: number): string {
  return String(number).padStart(2, '0');
}
