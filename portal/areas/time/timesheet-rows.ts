import type { Store } from '../../store';
import { type Shift, shiftsOf } from '../schedule/shifts';
import { chargeLabels, usualCharge } from './charges';
import { workedBy, type WorkedShift } from './punches';
import type { PersonDay } from './supervision';

/** A line of a timesheet: a shift that was worked, planned, or both. */
export interface TimesheetRow {
  date: Date;
  worked?: WorkedShift;
  /** Where a transition has split the shift, only its first part has this. */
  planned?: Shift;
}

/** The shifts that a person worked on a day, followed by planned shifts without punches. */
export function rowsOf(store: Store, { person, date }: PersonDay): TimesheetRow[] {
  const shifts = workedBy(store, person, date);
  const firstPartOf = (shift?: Shift) => shifts.find(({ planned }) => planned === shift);
  const waiting = shiftsOf(store, person, date).filter((shift) => !firstPartOf(shift));
  return [
    ...shifts.map((worked) => ({
      date,
      worked,
      planned: firstPartOf(worked.planned) === worked ? worked.planned : undefined,
    })),
    ...waiting.map((planned) => ({ date, planned })),
  ];
}

export function isLeave({ planned }: TimesheetRow): boolean {
  return !!planned && planned.leaveFrom === planned.start;
}

export function chargeTexts(store: Store, row: TimesheetRow) {
  const charge = row.worked?.charge ?? (row.planned && usualCharge(row.planned));
  const labels = charge && chargeLabels(store, charge);
  return {
    orgJobCodeStr: labels && `${labels.store} ${labels.department} / ${labels.jobCode}`,
    payTypeCode: !row.worked && isLeave(row) ? 'Vacation' : labels?.payType,
  };
}
