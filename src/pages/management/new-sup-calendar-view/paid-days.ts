import { isNullOrEmpty } from '@app/common/records';
import { paidHoursText } from '@app/domain/management/paid-hours';
import type { EasRequest, RequestedDay } from '@app/domain/management/request-detail';
import { datesOf, type Period, readDay, weekdayOf } from './request-days';

const keyOf = (date: Date) => date.toDateString();

/** The paid days of a request. The portal can split their fields between two lists. */
export function paidDaysOf(request: EasRequest): RequestedDay[] {
  const paid = request.mTransientRequestTimeOffList ?? [];
  const all = request.requestDayList ?? [];
  const dated = new Map(
    all.flatMap((day) => {
      const date = readDay(day.dayDateStr);
      return date ? [[keyOf(date), day] as const] : [];
    }),
  );
  if (!paid.length) return dated.size ? all.filter((day) => readDay(day.dayDateStr)) : all;
  if (!dated.size) return paid;
  return paid.map((day, position) => {
    const date = readDay(day.dayDateStr || all[position]?.dayDateStr);
    const partner = (date && dated.get(keyOf(date))) ?? all[position];
    const hours = [day.ptoHours, partner?.ptoHours, partner?.dayHours];
    return {
      ...day,
      ...partner,
      dayDateStr: day.dayDateStr || partner?.dayDateStr,
      ptoHours: hours.find((value) => !isNullOrEmpty(value)),
    };
  });
}

/** Finds the paid day of a date. Paid days without a date are assigned to dates of the period. */
export function paidDaysByDate(
  days: readonly RequestedDay[],
  period: Period,
): (date: Date) => RequestedDay | undefined {
  const placed = new Map<string, RequestedDay>();
  const find = (date: Date) => placed.get(keyOf(date));
  if (!period.start) return find;

  const undated = days.filter((day) => {
    const date = readDay(day.dayDateStr);
    if (!date || find(date)) return true;
    placed.set(keyOf(date), day);
    return false;
  });
  const dates = datesOf(period);
  if (isWeeklyPattern(undated, dates)) {
    for (const date of dates) {
      const day = undated.find((one) => weekdayOf(one) === date.getDay());
      if (day && hasHours(day)) placed.set(keyOf(date), day);
    }
    return find;
  }
  let next = 0;
  for (const day of undated) {
    const weekday = weekdayOf(day);
    const fits = (date: Date) => !find(date) && [-1, date.getDay()].includes(weekday);
    next = dates.findIndex((date, index) => index >= next && fits(date));
    if (next < 0) break;
    placed.set(keyOf(dates[next]), day);
  }
  return find;
}

/** Paid days that each name another weekday, in a period of more than a week, apply to every week of it. */
function isWeeklyPattern(days: readonly RequestedDay[], dates: readonly Date[]): boolean {
  const weekdays = new Set(days.map(weekdayOf));
  return dates.length > 7 && weekdays.size === days.length && !weekdays.has(-1) && days.length > 0;
}

function hasHours(day: RequestedDay): boolean {
  return !['', '0h'].includes(paidHoursText(day));
}
