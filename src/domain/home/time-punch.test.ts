/*
 * Runs `workNow` over a table of punch situations on a Sunday and the Monday after it, and
 * compares state, minutes and goal hours together. The small builders make shifts and breaks in
 * the portal's form, where a missing end punch means still open.
 */
import type { HoursAndPayShift } from '@app/domain/time/hours-and-pay';
import { type WorkNow, workNow } from './time-punch';

const MONDAY = new Date(2026, 11, 28);
const SUNDAY = new Date(2026, 11, 27);
const at = (day: Date, hour: number, minute = 0) =>
  new Date(day.getFullYear(), day.getMonth(), day.getDate(), hour, minute);

const meal = (startPunchStr: string, endPunchStr?: string) => ({
  breakTypeName: 'Meal',
  startPunchStr,
  endPunchStr,
});
const pause = (startPunchStr: string, endPunchStr?: string) => ({
  breakTypeName: 'Break',
  startPunchStr,
  endPunchStr,
});
const begun = (startPunchStr: string, breaks: HoursAndPayShift['breaks'] = []) => ({
  schHours: 8,
  startPunchStr,
  breaks,
});
const worked = {
  schHours: '4',
  startPunchStr: '06:00 AM',
  endPunchStr: '10:00 AM',
  totalHours: '4',
};
/**
 * The meal ends at midnight, which as a clock time lies before its start, so this shift also
 * covers the step to the next date.
 */
const nightShift = begun('10:00 PM', [meal('11:30 PM', '12:00 AM')]);

// The second shift adds 240 finished minutes to 60 running ones, and its goal is 4 + 8 hours. The
// night shift has run 240 minutes less a meal of 30. The forgotten punch is 22 hours old, beyond
// the limit of 16.
it.each<[string, HoursAndPayShift[], HoursAndPayShift[], Date, WorkNow['state'], number, number]>([
  ['nothing yet', [], [], at(MONDAY, 7), 'out', 0, 8],
  ['not begun', [], [{ schHours: 6 }], at(MONDAY, 7), 'out', 0, 6],
  ['begun', [], [begun('07:02 AM')], at(MONDAY, 9, 32), 'in', 150, 8],
  ['ahead of the device', [], [begun('07:02 AM')], at(MONDAY, 7, 1), 'in', 0, 8],
  ['on break', [], [begun('07:00 AM', [pause('09:00 AM')])], at(MONDAY, 9, 10), 'break', 130, 8],
  ['at lunch', [], [begun('07:00 AM', [meal('11:00 AM')])], at(MONDAY, 11, 20), 'meal', 240, 8],
  ['back', [], [begun('07:00 AM', [meal('11:00 AM', '11:30 AM')])], at(MONDAY, 12), 'in', 270, 8],
  ['finished', [], [worked], at(MONDAY, 12), 'out', 240, 4],
  ['the second shift', [], [worked, begun('04:00 PM')], at(MONDAY, 17), 'in', 300, 12],
  ['a night shift', [nightShift], [], at(MONDAY, 2), 'in', 210, 8],
  ['a forgotten last punch', [begun('09:00 AM')], [], at(MONDAY, 7), 'out', 0, 8],
])('the clock says %s', (_, yesterday, today, now, state, minutes, goalHours) => {
  const days = [
    { date: SUNDAY, shifts: yesterday },
    { date: MONDAY, shifts: today },
  ];
  expect(workNow(days, now)).toEqual({ state, minutes, goalHours });
});
