/*
 * Turns a request into what its calendar page shows: a period, weeks of cells, a header and rows
 * of details. `requestPeriod` comes first, and its result is passed to the functions that place
 * days. For the weeks, a lookup from date to lines is built by kind of request, and `weekCells`
 * asks it for each date. The functions keep no state and leave the request unchanged.
 */
import { addDayToDate, sevenDaysFrom } from '@app/common/dates/calendar';
import { formatDate, formatDateWithFormat } from '@app/common/dates/display';
import { paging } from '@app/common/records';
import { text } from '@app/common/text';
import type { CalendarKind } from '@app/domain/management/calendar-kind';
import { paidHoursText } from '@app/domain/management/paid-hours';
import type { EasRequest, RequestedDay } from '@app/domain/management/request-detail';
import type { AvailabilitySegment } from '@app/domain/schedule/day-time-range';
import { getDurationInMinutesForTimeRange } from '@app/domain/schedule/merged-shifts';
import { paidDaysByDate, paidDaysOf } from './paid-days';
import {
  columnOf,
  datesOf,
  dayLabel,
  mondayOf,
  type Period,
  readDay,
  shortRange,
  weekdayOf,
} from './request-days';

export interface CalendarCell {
  date: Date;
  /**
   * True exactly when `lines` has an entry.
   */
  isMarked: boolean;
  /** The two ends of a time range, or the paid hours. */
  lines: string[];
  /** Set where the week or the month begins. */
  monthLabel: string;
}

export interface TimeOffRow {
  dayLabel: string;
  timeRange: string;
  isAllDay: boolean;
}

export interface AvailabilityRow {
  dayLabel: string;
  available: string[];
  preferred: string[];
}

/**
 * The field of a requested day that holds each kind of hours.
 */
const RANGES = { available: 'detailList', preferred: 'preferDetailList' } as const;
/**
 * Lengths in minutes that count as a whole day: "12:00 AM-11:59 PM" lasts 1439.
 */
const WHOLE_DAY = [0, 24 * 60 - 1];

/** The first and last day of a request. Without a valid end date, the last of its requested days is the end. */
export function requestPeriod(request: EasRequest, kind: CalendarKind): Period {
  const { startCalendarStartDateStr, endCalendarStartDateStr } = request;
  // The calendar field also steps in where `startDate` is filled but unreadable.
  const start = readDay(request.startDate) ?? readDay(startCalendarStartDateStr);
  const end = readDay(request.endDate) ?? readDay(endCalendarStartDateStr);
  if (!start || (end && end >= start)) return { start, end };
  const last =
    kind === 'paid' ? lastPaidDay(paidDaysOf(request), start) : lastOf(detailsOf(request));
  // A last day on or after the start replaces an end that is missing or too early. With start
  // 03/03, end 02/01 and a last day of 03/05, the end becomes 03/05; without such a day 02/01
  // stays, and `calendarWeeks` copes with it.
  return { start, end: end && !(last && last >= start) ? end : last };
}

/**
 * Days without dates are counted from the start: three from 03/03 end on 03/05. A single one gives
 * no end.
 */
function lastPaidDay(days: readonly RequestedDay[], start: Date): Date | undefined {
  return lastOf(days) ?? (days.length > 1 ? addDayToDate(start, days.length - 1) : undefined);
}

function lastOf(days: readonly RequestedDay[]): Date | undefined {
  // The empty list makes `flatMap` drop dates that are missing or unreadable.
  const dates = days.flatMap(({ dayDateStr }) => readDay(dayDateStr) ?? []);
  return dates.sort((one, other) => +other - +one).at(0);
}

/** The requested hours as "8 h", from a number or a text. */
export function submittedHours(request: EasRequest): string {
  const { totalRequestHours, totalRequestHoursShowStr } = request;
  // `||` lets a total of 0 fall through to the text.
  const hours = String(totalRequestHours || totalRequestHoursShowStr || '').trim();
  // A text that already contains an "h", such as "8 hrs", keeps its unit.
  return !hours || /h/i.test(hours) ? hours : `${hours} h`;
}

export function periodText({ start, end }: Period): string {
  // The set merges equal texts, so a request for one day shows its date once.
  return [...new Set([start, end].flatMap((date) => (date ? formatDate(date) : [])))].join(' - ');
}

/** Whole weeks, Monday first, with the requested days. */
export function calendarWeeks(
  request: EasRequest,
  kind: CalendarKind,
  period: Period,
): CalendarCell[][] {
  const { start, end } = period;
  if (!start) return [];
  // Covers an end that is missing or lies before the start.
  const last = end && end > start ? end : start;
  // Runs from a Monday to a Sunday, so paging by 7 leaves no partial week.
  const dates = datesOf({ start: mondayOf(start), end: addDayToDate(mondayOf(last), 6) });
  return paging(dates, 7).map((week) => weekCells(week, linesFor(request, kind, period)));
}

/** What stands below a date: its paid hours, or when the time off begins and ends. */
function linesFor(
  request: EasRequest,
  kind: CalendarKind,
  period: Period,
): (date: Date) => string[] {
  if (kind !== 'paid') {
    const timeOff = timeOffByDate(request, period);
    // The cell has room for the first range alone.
    return (date) => splitRange(timeOff(date)?.detailList?.[0]);
  }
  const paidDay = paidDaysByDate(paidDaysOf(request), period);
  return (date) => [paidHoursText(paidDay(date) ?? {})].filter(Boolean);
}

function weekCells(dates: readonly Date[], linesOn: (date: Date) => string[]): CalendarCell[] {
  return dates.map((date, column) => {
    // The first column has no predecessor, so the comparison with undefined gives it a label too.
    const isNewMonth = dates[column - 1]?.getMonth() !== date.getMonth();
    const monthLabel = isNewMonth ? formatDateWithFormat(date, 'MMM') : '';
    const lines = linesOn(date);
    return { date, isMarked: lines.length > 0, lines, monthLabel };
  });
}

/** "Feb - Mar 2025" */
export function monthHeader(weeks: readonly CalendarCell[][]): string {
  const first = weeks.at(0)?.at(0)?.date;
  const last = weeks.at(-1)?.at(-1)?.date;
  if (!first || !last) return '';
  const months = [first, last].map((date) => formatDateWithFormat(date, 'MMM'));
  // The year is that of the last day shown: a week from 12/29/2025 to 01/04/2026 reads "Dec - Jan
  // 2026".
  return `${[...new Set(months)].join(' - ')} ${last.getFullYear()}`;
}

/** A requested day without a date applies to its weekday in the whole period. */
function timeOffByDate(
  request: EasRequest,
  { start, end = start }: Period,
): (date: Date) => RequestedDay | undefined {
  const days = detailsOf(request);
  // A map keeps the last value set for a key, so reversing lets the first entry of a date win.
  // Entries without a readable date share the key undefined, which no lookup asks for.
  const dated = new Map(
    days.map((day) => [readDay(day.dayDateStr)?.toDateString(), day] as const).reverse(),
  );
  const weekly = days.filter(({ dayDateStr }) => !dayDateStr);
  return (date) => {
    // Without an end the period is the start day alone, by the default above.
    const isInPeriod = !!start && !!end && start <= date && date <= end;
    return (
      dated.get(date.toDateString()) ??
      (isInPeriod ? weekly.find((day) => weekdayOf(day) === date.getDay()) : undefined)
    );
  };
}

/**
 * One row for each date that has time off, in order of date. Dated days are added to the dates of
 * the period because they can lie outside it; the map keeps each date once. Without an end only
 * dated days give rows.
 */
export function timeOffRows(request: EasRequest, period: Period): TimeOffRow[] {
  const timeOff = timeOffByDate(request, period);
  const dated = detailsOf(request).flatMap(({ dayDateStr }) => readDay(dayDateStr) ?? []);
  const dates = new Map(
    [...dated, ...(period.end ? datesOf(period) : [])].map((date) => [date.toDateString(), date]),
  );
  return [...dates.values()]
    .sort((one, other) => +one - +other)
    .flatMap((date) => {
      const day = timeOff(date);
      if (!day) return [];
      const range = day.detailList?.[0] ?? '';
      return {
        dayLabel: dayLabel(date, day),
        timeRange: shortRange(range),
        isAllDay: isWholeDay(range),
      };
    });
}

/** The first whole week of the availability, for one kind of hours. */
export function availabilityWeek(
  request: EasRequest,
  period: Period,
  segment: AvailabilitySegment,
): CalendarCell[] {
  const days = detailsOf(request);
  return weekCells(sevenDaysFrom(firstWholeWeek(period)), (date) => {
    // Columns count from Monday, so Sunday's 0 becomes 6. An entry of unknown weekday has column
    // -1 and matches no date. Where several entries share a weekday, the last one wins.
    const day = days.findLast((one) => columnOf(one) === (date.getDay() + 6) % 7);
    return splitRange(day?.[RANGES[segment]]?.[0]);
  });
}

/** The Monday of the first whole week; for an availability that ends before it, that of the week in which it begins. */
function firstWholeWeek({ start = new Date(), end }: Period): Date {
  // Six days on from a Monday is still the same week, from any other day it is the next: Tuesday
  // 03/11 leads to 03/17.
  const monday = mondayOf(addDayToDate(start, 6));
  return end && end < monday ? mondayOf(start) : monday;
}

/**
 * One row for each requested day, sorted from Monday to Sunday, with those of unknown weekday
 * first.
 */
export function availabilityRows(request: EasRequest, period: Period): AvailabilityRow[] {
  const monday = firstWholeWeek(period);
  return detailsOf(request)
    .map((day) => ({ day, column: columnOf(day) }))
    .sort((one, other) => one.column - other.column)
    .map(({ day, column }) => {
      // Its own date comes first, then its weekday in the first whole week. With neither, the row
      // is labelled by the day's name.
      const date =
        readDay(day.dayDateStr) ?? (column < 0 ? undefined : addDayToDate(monday, column));
      return {
        dayLabel: date ? dayLabel(date, day) : (day.dayName ?? ''),
        available: (day.detailList ?? []).map(shortRange),
        preferred: (day.preferDetailList ?? []).map(shortRange),
      };
    });
}

function detailsOf({ requestTimeDetailList }: EasRequest): RequestedDay[] {
  return requestTimeDetailList ?? [];
}

/** Start and end on separate lines, to fit into a narrow cell. */
function splitRange(range = ''): string[] {
  if (isWholeDay(range)) return [text('supervisor.calendarView.AllDayColumn')];
  // An empty range leaves no lines, so its cell stays unmarked.
  return shortRange(range).split(' - ').filter(Boolean);
}

function isWholeDay(range: string): boolean {
  // Without a dash, a text free of digits, such as "All day", counts as a whole day; an empty one
  // does not.
  if (!range.includes('-')) return !!range && !/\d/.test(range);
  return WHOLE_DAY.includes(getDurationInMinutesForTimeRange(range));
}
