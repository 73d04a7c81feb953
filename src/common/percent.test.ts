/*
 * Checks rounding and fallbacks of `percentOf`: 1 of 8 is 12.5, which gives 13.
 */
import { percentOf } from './percent';

it.each([
  [1, 8, '13'],
  ['1', '3', '33'],
  ['12.5 kg', 50, '25'],
  [5, 0, '0'],
  [undefined, 5, '-'],
  [5, null, '-'],
])('%j of %j are %s percent', (value, total, percent) =>
  expect(percentOf(value, total)).toBe(percent),
);
