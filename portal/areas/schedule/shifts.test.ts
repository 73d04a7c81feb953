/*
 * A night shift with the same planned hours is paid for the time that really passes.
 */
import { expect, it } from 'vitest';
import { Store } from '../../store';
import { paidHours } from './shifts';

it.each([
  ['an ordinary night', new Date(2027, 1, 6), 8],
  ['the night when clocks go forward', new Date(2027, 2, 13), 7],
  ['the night when clocks go back', new Date(2027, 10, 6), 9],
])('pays the hours that pass in %s', (_name, date, hours) => {
  // Hours 22 to 30.5 make 8.5, less the half-hour meal.
  const night = { date, start: 22, meal: 27, end: 30.5, store: 118, department: 2 };
  expect(paidHours(new Store(), night)).toBe(hours);
});
