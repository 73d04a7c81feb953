/*
 * Sums up a week of paid shifts, once as a plain overview for the user and once as a full
 * timesheet that supervisors can also open for their people. Both collect the shifts of each day
 * through paidShifts and add up their fields with sum. The timesheet also brings in the
 * adjustments and splits the totals by pay type.
 */
import type { Credential } from '@app/domain/session/credential';
import type {
  HoursAndPayData,
  TimesheetInformation,
  TimesheetQuery,
} from '@app/domain/time/hours-and-pay';
import { dateText, readDateText } from '../../dates';
import { type LoggedInContext, refuse } from '../../operations';
import { balancesOf } from '../requests/balances';
import { HOURLY_RATE, mondayOf, weekFrom } from '../schedule/shifts';
import { currentAdjustments, worthOf } from './adjustments';
import { paidShifts } from './paid-shifts';
import { supervisedPeople, weekOf } from './supervision';

/**
 * Weekly hours above this count as overtime.
 */
const FULL_TIME = 40;

/** The user's week, as scheduled and as punched. */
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
        schPay: sum(shifts, 'schHours') * HOURLY_RATE,
        dailyList: days.map((day) => ({ dayStr: dateText(day.date, person), shifts: day.shifts })),
      },
    ],
    dataList: [],
    jobCodeEnabled: true,
    viewRatesAndDollars: true,
  };
}

/** The caller's own week, or that of one of their employees. */
export function findInformation(
  { selectedAssociateId, selectedWeekDayStr }: TimesheetQuery,
  context: LoggedInContext,
): TimesheetInformation {
  const { store, session } = context;
  // The user stands first in the list, so their own timesheet opens without their being among the
  // supervised people.
  const person = [session.person, ...supervisedPeople(context)].find(
    ({ id }) => id === Number(selectedAssociateId),
  );
  if (!person) return refuse('This employee is not on your timesheets.');
  const week = weekOf(selectedWeekDayStr, context);
  const shifts = week.flatMap((date) => paidShifts(store, person, date));
  const adjustments = week
    .flatMap((date) => currentAdjustments(store, { person, date }))
    .map(worthOf);
  // Shifts without punched hours are left out here, so that scheduled and actual cover the same
  // shifts; scheduledTotal below covers the whole week.
  const worked = shifts.filter(({ totalHours }) => totalHours);
  const scheduled = sum(worked, 'schHours');
  const actual = sum(worked, 'totalHours');
  const scheduledTotal = sum(shifts, 'schHours');
  // Without a pay type everything is counted, under the name "Total".
  const total = (payType?: string) => {
    const punched = worked.filter(({ payTypeCode }) => !payType || payTypeCode === payType);
    const adjusted = adjustments.filter((one) => !payType || one.payType === payType);
    return {
      payTypeShowName: payType ?? 'Total',
      hours: sum(punched, 'totalHours'),
      adjustment: sum(adjusted, 'hours'),
      dollars: sum(punched, 'totalPay') + sum(adjusted, 'dollars'),
    };
  };
  // The types come from shifts and adjustments together, so a type that occurs only as an
  // adjustment, such as a bonus, still gets its row.
  const payTypes = new Set([
    ...worked.map(({ payTypeCode }) => payTypeCode),
    ...adjustments.map(({ payType }) => payType),
  ]);
  // With five shifts of 8 hours planned and two of them worked for 9 and 8 hours, scheduled is 16,
  // actual 17 and variance 1. The projection replaces the plan of the worked shifts by their real
  // hours: 40 + 17 - 16 = 41.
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
    benefitsInfoList: balancesOf(store, person),
    totalHoursList: [total(), ...[...payTypes].map(total)],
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
  // A given day is used as the start of the week without being moved to a Monday; that happens
  // only for the default, the current week.
  const first = firstDay ? readDateText(firstDay, person) : mondayOf(store.day(0));
  return weekFrom(first).map((date) => ({
    date,
    shifts: paidShifts(store, person, date),
  }));
}

function sum<Field extends string>(
  records: readonly Partial<Record<Field, unknown>>[],
  field: Field,
): number {
  // Missing and null fields count as 0, but text that is not a number would turn the whole sum
  // into NaN.
  return records.reduce((total, record) => total + Number(record[field] ?? 0), 0);
}
