/*
 * Builds the weekly timesheet of one employee and the chart of hours by pay type. Both start from
 * the rows of a day: the timesheet turns them into shifts and adds these up to days and then to
 * the week, while the chart goes through the current week of all supervised people and collects
 * hours in a map. `sum` rounds at every level, so totals are sums of rounded figures.
 */
import type { TaChartData } from '@app/domain/time/timesheet-alerts';
import type { TaFilterData } from '@app/domain/time/timesheet-filter';
import type {
  TimesheetDay,
  TimesheetShift,
  WeeklyTimesheet,
} from '@app/domain/time/weekly-timesheet';
import { dateText } from '../../dates';
import type { LoggedInContext } from '../../operations';
import type { Store } from '../../store';
import { clock, dayNumber, HOURLY_RATE, paidHours } from '../schedule/shifts';
import { currentAdjustments, worthOf } from './adjustments';
import { listedAdjustment } from './daily-timesheet';
import { hoursPaid, listedExceptions } from './exceptions';
import { endOf, hourOf, startOf } from './punches';
import { employeeOf, type PersonDay, supervisedPeople, weekDayList, weekOf } from './supervision';
import { chargeTexts, rowsOf, type TimesheetRow } from './timesheet-rows';

export function findWeek(filter: TaFilterData, context: LoggedInContext): WeeklyTimesheet {
  const person = employeeOf(context, filter.selectedAssociateId);
  const week = weekOf(filter.selectedWeekDayStr, context);
  const dailyList = week.map((date) => timesheetDay(context, { person, date }));
  // Only hours of shifts count here and in the dollars, which use one rate for everybody.
  // Adjustments are listed with their day but not added, unlike in the chart.
  const totalActualHours = sum(dailyList.map(({ totalHours }) => totalHours));
  return {
    message: '',
    associateId: person.id,
    calendarId: dayNumber(week[0]),
    weekDayList: weekDayList(week, context),
    dailyList,
    totalScheduleHours: sum(dailyList.map(({ totalScheduleHours }) => totalScheduleHours)),
    totalActualHours,
    totalDollars: totalActualHours * HOURLY_RATE,
    jobCodeEnabled: true,
  };
}

/** What the people of the caller's stores have worked this week. */
export function payTypeChart(context: LoggedInContext): TaChartData {
  const { store } = context;
  const hours = new Map<string, number>();
  // Zero hours add no entry, so a pay type appears only once it has hours.
  const count = (payType = '', amount: number) =>
    amount && hours.set(payType, sum([hours.get(payType), amount]));
  const days = supervisedPeople(context).flatMap((person) =>
    weekOf(null, context).map((date) => ({ person, date })),
  );
  for (const day of days) {
    for (const row of rowsOf(store, day))
      count(chargeTexts(store, row).payTypeCode, hoursPaid(store, row));
    for (const worth of currentAdjustments(store, day).map(worthOf))
      count(worth.payType, worth.hours);
  }
  // A map yields keys and values in the same order of insertion, so the two texts match by
  // position: "Regular;Vacation;" goes with "32;8;".
  const listed = (entries: Iterable<unknown>) => [...entries].map((entry) => `${entry};`).join('');
  return { dataType: listed(hours.keys()), data: listed(hours.values()) };
}

function timesheetDay(context: LoggedInContext, day: PersonDay): TimesheetDay {
  const { store, session } = context;
  const rows = rowsOf(store, day);
  const shiftList = rows.map((row) => timesheetShift(store, row));
  // A day's total of 0 becomes undefined and so drops out of the JSON; the weekly sums count it as
  // 0 again.
  return {
    associateId: day.person.id,
    dayId: dayNumber(day.date),
    dateStr: dateText(day.date, session.person),
    totalScheduleHours: sum(shiftList.map(({ scheduleHours }) => scheduleHours)) || undefined,
    totalHours: sum(shiftList.map((shift) => shift.hoursPaid)) || undefined,
    shiftList,
    dailyExceptionlist: listedExceptions(context, day, rows),
    adjustmentList: currentAdjustments(store, day).map(listedAdjustment),
  };
}

function timesheetShift(store: Store, row: TimesheetRow): TimesheetShift {
  const { worked, planned } = row;
  // Without punches there is no range at all. If just one end is missing, its side of the dash
  // stays blank.
  const ends = worked?.punches.length ? [startOf(worked), endOf(worked)] : undefined;
  return {
    ...chargeTexts(store, row),
    scheduleRangeStr: planned && `${clock(planned.start)} - ${clock(planned.end)}`,
    scheduleHours: planned && paidHours(store, planned),
    punchRangeStr: ends?.map((punch) => (punch ? clock(hourOf(punch)) : '')).join(' - '),
    hoursPaid: hoursPaid(store, row),
  };
}

/**
 * Missing hours count as 0 and an empty list gives 0. Rounding to hundredths removes
 * floating-point residue: 0.1 + 0.2 gives 0.3.
 */
function sum(hours: (number | null | undefined)[]): number {
  return Math.round(hours.reduce<number>((total, one) => total + (one ?? 0), 0) * 100) / 100;
}
