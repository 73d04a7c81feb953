/*
 * Checks the path from a portal reply to a drawn trend: which categories become points, how
 * missing values affect average and peak, how targets color the markers, and where scale and
 * callout end up. The point cases run through pointsOf, so they cover the chart lookup and range
 * filter as well.
 */
import { useLocale } from '@app/common/locale.fixture';
import { calloutPlace } from './callout-place';
import { defaultKpiFilter } from './kpi-filter';
import { averageOf, peakOf, trendPoints, trendScale } from './kpi-trend';
import { TREND_COLORS, trendOption } from './kpi-trend-option';
import type { KpiMetricChart } from './payloads';

beforeEach(() => useLocale('en-US'));

/**
 * The range crosses a year end, so a category such as 1/3 must be tried in both years.
 */
const NEW_YEAR = { dateRangeStart: '12/28/2024', dateRangeEnd: '01/03/2025' };

/**
 * The chart sits under sales_actual while the card asks for sales, so each call also relies on the
 * alias.
 */
function pointsOf(chart: KpiMetricChart, range: object = NEW_YEAR) {
  // A reply without dates falls back to the range of this filter; the fixed day keeps that case
  // independent of the clock.
  const filter = defaultKpiFilter(new Date(2025, 5, 1));
  return trendPoints({ ...range, metricCharts: { sales_actual: chart } }, filter, 'sales');
}

// 12/27 falls outside in 2024 and in 2025, and 1/2/24 carries its own year. Total names no day, so
// it drops out beside categories that do, whereas hours are all kept.
it.each([
  [['12/27', '12/28', '1/3', '1/4'], NEW_YEAR, ['12/28', '1/3']],
  [['Sat 2024-12-28', '1/2/24', '1/2/25', 'Total'], NEW_YEAR, ['Sat 2024-12-28', '1/2/25']],
  [['6/1', '6/2'], NEW_YEAR, []],
  [['9a', '10'], NEW_YEAR, ['9a', '10']],
  [['5/30', '5/31'], {}, ['5/30', '5/31']],
])('of %j, a reply for %j draws %j', (categories, range, drawn) => {
  const points = pointsOf({ categories, series: { forecast: [1, 2, 3, 4] } }, range);
  expect(points.map(({ category }) => category)).toEqual(drawn);
});

it('draws nothing against a forecast without figures', () => {
  expect(pointsOf({ categories: ['9a'], series: { actual: [5], forecast: [null] } })).toEqual([]);
  expect(pointsOf({ categories: ['9a'] })).toEqual([]);
});

// A real zero counts: (1000 + 0 + 2000) / 3 = 1000. Nulls become 0 in the points, so they would
// beat -100 as the peak if they were not left out.
it.each([
  [[1000, 0, 2000, null, null], 1000, '3p'],
  [[-300, -100, null], -200, '2p'],
  [[null, null], 0, '1p'],
])('reads average and peak of %j without the hours still to come', (actual, average, peak) => {
  const categories = actual.map((_, index) => `${index + 1}p`);
  const points = pointsOf({ categories, series: { actual, forecast: actual.map(() => 900) } });
  expect([averageOf(points), peakOf(points).category]).toEqual([average, peak]);
});

it('marks where the target was met, and opens a long day on its first 24 points', () => {
  // Bare numbers from 1 to 12 pass as hours, which the zoom to 24 points depends on.
  const categories = Array.from({ length: 48 }, (_, index) => `${(index % 12) + 1}`);
  const series = { actual: [5, 3], forecast: [4, 4] };
  const optionOf = (isCost: boolean) =>
    trendOption(pointsOf({ categories, series }), { kind: 'plain', isCost });
  const colorsOf = (isCost: boolean) => {
    const [, line] = optionOf(isCost).series as { data: { itemStyle: { color: string } }[] }[];
    return line.data.slice(0, 2).map(({ itemStyle }) => itemStyle.color);
  };
  const { met, missed } = TREND_COLORS;
  expect(colorsOf(false)).toEqual([met, missed]);
  expect(colorsOf(true)).toEqual([missed, met]);
  const option = optionOf(false);
  expect(option.dataZoom).toMatchObject({ start: 0, end: 50 });
});

// For -130 and 260, 1.08 * 390 / 5 = 84.24 gives steps of 100: two below zero and three above.
it.each([
  [46_000, 0, { min: 0, max: 50_000, interval: 10_000 }],
  [-130, 260, { min: -200, max: 300, interval: 100 }],
  [0, 0, { min: 0, max: 5, interval: 1 }],
])('holds %d and %d on its scale', (actual, target, scale) => {
  expect(trendScale([{ category: '', actual, isMissing: false, target }])).toEqual(scale);
});

// Centering 180 on x 160 gives left 70. At x 290 that would be 200, so it stops at 136, and the
// arrow moves 64 from the center at 226.
it.each([
  [
    { x: 160, y: 150 },
    { left: 70, top: 38, arrow: 0, isBelow: false },
  ],
  [
    { x: 5, y: 150 },
    { left: 4, top: 38, arrow: -72, isBelow: false },
  ],
  [
    { x: 290, y: 60 },
    { left: 136, top: 72, arrow: 64, isBelow: true },
  ],
])('keeps the callout of %j in the block and clear of the header', (point, place) => {
  expect(calloutPlace(point, { width: 180, height: 100 }, { width: 320, ceiling: -20 })).toEqual(
    place,
  );
});
