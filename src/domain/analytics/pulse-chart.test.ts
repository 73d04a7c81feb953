/*
 * Pins the numbers and texts of the pulse chart's axis and trend badge, including negative, zero
 * and nearly equal bars.
 */
import {
  chartTrend,
  computePulseAxisRange,
  formatPulseAxisValue,
  pulseTrendLabel,
} from './pulse-chart';

// For 100 and 120 the span of 20 gives steps of 5. The axis then starts half a step below 100, at
// 97.5, and ends 0.3 of a step above 120, at 121.5.
it.each([
  [[100, 120], 97.5, 121.5],
  [[50], 49.5, 50.3],
  [[0, 0], 0, 0.5],
  [[0.5, 0.7], 0.25, 1.15],
  [[-30, 10], -35, 13],
  [[-100, -98], -125, 50],
])('puts the axis of %j from %d to %d', (values, min, max) => {
  expect(computePulseAxisRange(values)).toMatchObject({
    min: expect.closeTo(min),
    max: expect.closeTo(max),
  });
});

it.each([
  [1234, 'number', '1.23k'],
  [42.4, 'number', '42'],
  [12.345, 'percent', '12.3%'],
  [1_500_000, 'currency', '$1.5M'],
  [12.5, undefined, '$12.5'],
  [-2500, 'currency', '-$2.5k'],
])('labels %d as %s with %s', (value, format, label) => {
  expect(formatPulseAxisValue(value, format)).toBe(label);
});

it.each([
  [10.5, 'number', 0.5, '10.5'],
  [1_450_000, 'currency', 50_000, '$1.45M'],
  [1_500_000, 'currency', 50_000, '$1.5M'],
])('tells the line at %d as %s from those %d away', (value, format, step, label) => {
  expect(formatPulseAxisValue(value, format, step)).toBe(label);
});

// Years count down from 2025, so 112 is compared with 100 before it. A previous value of 0 gives 0
// percent but keeps the direction.
it.each([
  [[112, 100], null, '12.0% ▲'],
  [[199, 200, 1], null, '0.50% ▼'],
  [[-50, -100], null, '50.0% ▲'],
  [[-5, 0], null, '0.00% ▼'],
  [[5], null, undefined],
  [[112, 100], { percent: 3, direction: 'down' }, '3.0% ▼'],
])("gives %j, latest first, with the portal's trend %j the badge %s", (values, given, badge) => {
  const bars = values.map((value, back) => ({ year: 2025 - back, value }));
  const trend = chartTrend({ bars, trend: given });
  expect(trend && pulseTrendLabel(trend)).toBe(badge);
});
