/*
 * Turns the timesheet rows of one person's day into the entries of their hours page. Each entry is
 * built in layers: the planned fields, then the worked fields over them, then totals and
 * exceptions. The order matters, because the job text and pay type of the punched charge must
 * replace the scheduled ones.
 */
import type { HoursAndPayShift } from '@app/domain/time/hours-and-pay';
import { PunchType } from '@app/domain/time/punch';
import type { Person, Store } from '../../store';
import { clock, HOURLY_RATE, labelsOf, paidHours, type Shift } from '../schedule/shifts';
import { chargeLabels } from './charges';
import { timeText } from './clock-state';
import { exceptionsOf, hoursPaid } from './exceptions';
import { endOf, pausesOf, type Punch, startOf, type WorkedShift } from './punches';
import { rowsOf } from './timesheet-rows';

/** A person's day as their own hours page shows it. */
export function paidShifts(store: Store, person: Person, date: Date): HoursAndPayShift[] {
  return rowsOf(store, { person, date }).map((row) => {
    const totalHours = hoursPaid(store, row);
    // A row with neither a worked shift nor paid hours gets no totals, while a worked one shows
    // them even at 0, for instance while its last punch is missing.
    return {
      ...(row.planned && asPlanned(store, row.planned)),
      ...(row.worked && asWorked(store, row.worked)),
      ...((row.worked || totalHours > 0) && { totalHours, totalPay: totalHours * HOURLY_RATE }),
      violation: exceptionsOf(store, row)
        .map(({ name }) => name)
        .join('\n'),
    };
  });
}

function asPlanned(store: Store, shift: Shift): HoursAndPayShift {
  return {
    schHours: paidHours(store, shift),
    schStartStr: clock(shift.start),
    schEndStr: clock(shift.end),
    orgJobCodeStr: labelsOf(store, shift).orgName,
    payTypeCode: shift.leaveFrom === shift.start ? 'Vacation' : 'Regular',
  };
}

function asWorked(store: Store, shift: WorkedShift): HoursAndPayShift {
  const labels = chargeLabels(store, shift.charge);
  // A missing punch leaves its text undefined, so an open shift or pause is still listed.
  const times = (start?: Punch, end?: Punch) => ({
    startPunchStr: start && timeText(start),
    endPunchStr: end && timeText(end),
  });
  return {
    ...times(startOf(shift), endOf(shift)),
    orgJobCodeStr: `${labels.store} ${labels.department}`,
    payTypeCode: labels.payType,
    breaks: pausesOf(shift).map(({ start, end }) => ({
      breakTypeName: start.type === PunchType.START_MEAL ? 'Meal' : 'Break',
      ...times(start, end),
    })),
  };
}
