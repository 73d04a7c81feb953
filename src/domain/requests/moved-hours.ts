import { addDayToDate } from '@app/common/dates/calendar';
import { parseIonDate } from '@app/common/dates/control-texts';
import { writeDate } from '@app/common/dates/display';
import type { DayTimeRange } from '@app/domain/schedule/day-time-range';
import { type Period, periodLength, weekdaySpan } from './form-period';
import type { PtoHourEntry, SelectableDay } from './request-form';

const DAYS_A_WEEK = 7;

/** 0 Monday to 6 Sunday, as ranges count them. */
const weekdayOf = (date: Date) => (date.getDay() + 6) % DAYS_A_WEEK;

/**
 * Moves the hours to the weekdays of a changed period. This is done if the period keeps its length, or if the hours of
 * a single day can only be for the one remaining day.
 */
export function movedRanges(
  ranges: readonly DayTimeRange[],
  before: Period,
  after: Period,
): DayTimeRange[] {
  const length = periodLength(before);
  const newLength = periodLength(after);
  const isOneDay =
    !!after.end && newLength === 1 && new Set(ranges.map(({ dayIndex }) => dayIndex)).size === 1;
  if (length >= DAYS_A_WEEK || (length !== newLength && !isOneDay)) return [...ranges];
  const first = weekdayOf(parseIonDate(before.start));
  return ranges.map((range) => {
    const place = (Number(range.dayIndex) - first + DAYS_A_WEEK) % DAYS_A_WEEK;
    const day = addDayToDate(parseIonDate(after.start), isOneDay ? 0 : place);
    const dayIndex = weekdayOf(day);
    if (place >= length || dayIndex === range.dayIndex) return range;
    return { ...range, dayIndex, dayStr: writeDate(day, 'EEEE') };
  });
}

/** A test for ranges whose weekday is in the period. */
export function isOnDayOf(
  period: Period,
  offered?: readonly SelectableDay[] | null,
): (range: DayTimeRange) => boolean {
  const weekdays =
    !period.end && offered?.length
      ? offered.map(({ value }) => Number(value))
      : weekdaySpan(period).map(weekdayOf);
  return ({ dayIndex }) => weekdays.includes(Number(dayIndex));
}

type PaidHours = PtoHourEntry[] | null | undefined;

/** Copies the hours that the user has entered to the new days, if there are as many. */
export function movedPaidHours(set: PaidHours, proposed: PaidHours): PaidHours {
  if (!set || set.length !== proposed?.length) return proposed;
  return proposed.map((day, position) => {
    const { ptoOffsetHour, ptoOffsetMinute } = set[position];
    return { ...day, ptoOffsetHour, ptoOffsetMinute };
  });
}
