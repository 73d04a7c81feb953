/*
 * Lists two kinds of alert for this week and the next: shifts that nobody has taken and people
 * planned for more than forty paid hours. The permission is checked first, then the stores are
 * narrowed to the one in focus, and both lists are built from the same weeks and stores. A week or
 * person with nothing to report adds no row, so either list can be empty.
 */
import type { SchedulingChartData } from '@app/domain/analytics/grades';
import {
  type SchedulingAlertQuery,
  type SchedulingAlerts,
  VIRTUAL_WEEK_ALERT,
} from '@app/domain/schedule/scheduling-alerts';
import { dateText } from '../../dates';
import { type LoggedInContext, refuse } from '../../operations';
import { unpostedShifts } from '../master-schedule/open-shifts';
import { permissionsOf } from '../session/permissions';
import { openShifts } from '../schedule/posted-shifts';
import { mondayOf, paidHours, shiftsOn, weekFrom } from '../schedule/shifts';

const FULL_WEEK = 40;
const OVERTIME_ALERT = 1;

/** The department schedules of the last quarter, by grade. */
export const schedulingChartData: SchedulingChartData = {
  value1: 31,
  value2: 24,
  value3: 14,
  value4: 6,
  value5: 3,
};

/** The open shifts and the overtime of this week and the next. */
export function getSchedulingAlert(
  { focusId }: SchedulingAlertQuery,
  { store, session }: LoggedInContext,
): SchedulingAlerts {
  const { person } = session;
  if (!permissionsOf(person).includes('DDS_OP_MGMT_WALL_SCHEDULE'))
    return refuse('You may not see the scheduling alerts.');
  const stores = store.storesOf(store.homeOrg(person)).map(({ id }) => id);
  // An id outside the person's own stores is ignored rather than refused, and the alerts then
  // cover all of their stores.
  const inFocus = stores.includes(Number(focusId)) ? [Number(focusId)] : stores;
  const weeks = [0, 1].map((later) => weekFrom(mondayOf(store.day(0)), later));

  const unfilled = weeks.flatMap(([monday]) => {
    const posted = store.records(openShifts).filter(({ isClosed }) => !isClosed);
    // Dates are compared as numbers, because === on two Date objects is true only for the same
    // object.
    const { length } = [...posted, ...store.records(unpostedShifts)].filter(
      (shift) => inFocus.includes(shift.store) && +mondayOf(shift.date) === +monday,
    );
    const weekDateStr = dateText(monday, person);
    const text = `Week of ${weekDateStr}: ${length} not assigned`;
    return length ? [{ text, weekDateStr, dashboardTypeId: VIRTUAL_WEEK_ALERT }] : [];
  });
  const overtime = weeks.flatMap((days) => {
    const shifts = days
      .flatMap((day) => shiftsOn(store, day))
      .filter((shift) => inFocus.includes(shift.store));
    const weekDateStr = dateText(days[0], person);
    return store.company.people.flatMap(({ id, name }) => {
      // Only shifts in the stores in focus are left here, so hours worked elsewhere do not count
      // towards the limit.
      const own = shifts.filter((shift) => shift.person.id === id);
      const hours = own.reduce((sum, shift) => sum + paidHours(store, shift), 0);
      const text = `${name}: ${hours} hours in the week of ${weekDateStr}`;
      // The comparison is strict: 40 hours give no alert, 40.5 do.
      return hours > FULL_WEEK ? [{ text, weekDateStr, dashboardTypeId: OVERTIME_ALERT }] : [];
    });
  });
  return {
    message: '',
    items: [
      { dashboardName: 'Open shifts', dashboardList: unfilled },
      { dashboardName: 'Overtime', dashboardList: overtime },
    ],
  };
}
