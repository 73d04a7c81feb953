/*
 * Checks how a day's paid hours become text: numeric hours win over the ready-made texts, and
 * 7.999 h (479.94 minutes) rounds to a full 8h.
 */
import { paidHoursText } from './paid-hours';

it.each([
  [{ ptoHours: 7.5 }, '7h 30m'],
  [{ ptoHours: '0.25' }, '0h 15m'],
  [{ ptoHours: 7.999 }, '8h'],
  [{ ptoHours: 0, dayHours: '8' }, '0h'],
  [{ ptoHours: null, dayHours: ' 8 hrs ' }, '8 hrs'],
  [{ ptoHours: '', dayHours: '', transientDurationStr: '4 hrs' }, '4 hrs'],
  [{ transientDurationStr: '0 Hrs' }, ''],
])('the paid hours of %j read "%s"', (day, expected) => {
  expect(paidHoursText(day)).toBe(expected);
});
