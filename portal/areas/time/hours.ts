import type { Credential } from '@app/domain/session/credential';
import type {
  HoursAndPayData,
  HoursAndPayShift,
  TimesheetInformation,
  TimesheetQuery,
} from '@app/domain/time/hours-and-pay';
import { dateText, readDateText } from '../../dates';
import type { LoggedInContext } from '../../operations';
import type { Store } from '../../store';
import {
  clock,
  dayNumber,
  HOURLY_RATE,
  labelsOf,
  MEAL,
  mondayOf,
  paidHours,
  type Shift,
  shiftsOf,
  weekFrom,
} from '../schedule/shifts';

const FULL_TIME = 40;

/** The user's scheduled week. Until the portal keeps punches, the days before today were worked nearly as planned. */
export function findHoursAndPay(
  { paramString1 }: Credential,
  context: LoggedInContext,
): HoursAndPayData {
  const { person } = context.session;
  const days = paidDays(paramString1, context);
  const shifts = days.flatMap((day) => day.shifts);
  return {
    message: '',
    weeklyList: [
      {
        start: dateText(days[0].date, person),
        end: dateText(days[6].date, person),
        scheduledHours: sum(shifts, 'schHours'),
        punchedHours: sum(shifts, 'totalHours'),
        pay: sum(shifts, 'totalPay'),
        dailyList: days.map((day) => ({ dayStr: dateText(day.date, person), shifts: day.shifts })),
      },
    ],
    dataList: [],
    jobCodeEnabled: true,
    viewRatesAndDollars: true,
  };
}

export function findInformation(
  { selectedWeekDayStr }: TimesheetQuery,
  context: LoggedInContext,
): TimesheetInformation {
  const {
    store,
    session: { person },
  } = context;
  const shifts = paidDays(selectedWeekDayStr, context).flatMap((day) => day.shifts);
  const worked = shifts.filter(({ totalHours }) => totalHours);
  const [scheduled, actual, scheduledTotal] = [
    sum(worked, 'schHours'),
    sum(worked, 'totalHours'),
    sum(shifts, 'schHours'),
  ];
  const total = (payTypeShowName: string, list: HoursAndPayShift[]) => ({
    payTypeShowName,
    hours: sum(list, 'totalHours'),
    dollars: sum(list, 'totalPay'),
  });
  const payTypes = [...new Set(worked.map(({ payTypeCode = '' }) => payTypeCode))];
  return {
    message: '',
    associateInfo: {
      org: store.homeOrg(person).name,
      employeeId: person.id,
      rate: `$${HOURLY_RATE.toFixed(2)}`,
      jobCode: store.company.positions.find(({ id }) => id === person.position)?.name,
      contactNo: `555-01${person.id % 100}`.padEnd(8, '0'),
      employeeType: 'Full time',
    },
    benefitsInfoList: [
      {
        code: 'Vacation',
        earned: 80,
        taken: 24,
        available: 56,
        claimed: 4,
        pending: 8,
        remaining: 44,
      },
      {
        code: 'Sick leave',
        earned: 40,
        taken: 8,
        available: 32,
        claimed: 0,
        pending: 0,
        remaining: 32,
      },
    ],
    totalHoursList: [
      total('Total', worked),
      ...payTypes.map((type) =>
        total(
          type,
          worked.filter(({ payTypeCode }) => payTypeCode === type),
        ),
      ),
    ],
    totalHoursInfo: {
      scheduled,
      scheduledOT: Math.max(0, scheduledTotal - FULL_TIME),
      actual,
      actualOT: Math.max(0, actual - FULL_TIME),
      variance: actual - scheduled,
      scheduledTotal,
      projectedTotal: scheduledTotal + actual - scheduled,
    },
  };
}

function paidDays(
  firstDay: string | null | undefined,
  { store, session: { person } }: LoggedInContext,
) {
  const first = firstDay ? readDateText(firstDay, person) : mondayOf(store.day(0));
  return weekFrom(first).map((date) => ({
    date,
    shifts: shiftsOf(store, person, date).map((shift) => paidShift(store, shift)),
  }));
}

function paidShift(store: Store, shift: Shift): HoursAndPayShift {
  const { start, end, meal, date, leaveFrom } = shift;
  const schHours = paidHours(store, shift);
  const planned = {
    schHours,
    schStartStr: clock(start),
    schEndStr: clock(end),
    orgJobCodeStr: labelsOf(store, shift).orgName,
    payTypeCode: leaveFrom === start ? 'Vacation' : 'Regular',
  };
  if (date >= store.day(0)) return planned;
  const late = leaveFrom === undefined && dayNumber(date) % 4 === 0 ? 0.25 : 0;
  const paid = {
    ...planned,
    totalHours: schHours - late,
    totalPay: (schHours - late) * HOURLY_RATE,
  };
  if (leaveFrom === start) return paid;
  const pause = (breakTypeName: string, from: number, length: number) => ({
    breakTypeName,
    startPunchStr: clock(from),
    endPunchStr: clock(from + length),
  });
  return {
    ...paid,
    startPunchStr: clock(start + late),
    endPunchStr: clock(end),
    breaks: [
      pause('Break', start + 2, 0.25),
      ...(meal === undefined ? [] : [pause('Meal', meal, MEAL)]),
    ],
    violation: late ? 'Late in' : '',
  };
}

function sum(
  shifts: readonly HoursAndPayShift[],
  field: 'schHours' | 'totalHours' | 'totalPay',
): number {
  return shifts.reduce((total, shift) => total + Number(shift[field] ?? 0), 0);
}
