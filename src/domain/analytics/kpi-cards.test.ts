/*
 * Checks the texts and trends of the KPI cards, which card ends up selected, and the paging of the
 * card strip.
 */
import { offsetOfPage, pageAtOffset } from './card-paging';
import { cardToSelect, formatKpiValue, kpiCardView, kpiTrendLabel, valueKind } from './kpi-cards';

// The label alone sets the kind here, as the id is empty. 9.999 gets two decimals because its size
// is judged before rounding, and 999,999 rounds to 1000K, so it moves on to $1M.
it.each([
  [12.345, 'Sales %', '12.3%'],
  [9.999, 'Waste %', '10.00%'],
  [-0.5, 'Percent lost', '-0.50%'],
  [250.7, '%', '251%'],
  [40, '%', '40%'],
  [120, 'Visits', '120'],
  [1254, 'Visits', '1.25K'],
  [38.5, 'Basket $', '$38.50'],
  [999_999, 'Dollars', '$1M'],
  [-2_500_000, 'Net sales', '-$2.5M'],
  [NaN, 'Sales', '—'],
])('writes %d of "%s" as %s', (value, label, shown) => {
  expect(formatKpiValue(value, valueKind('', label))).toBe(shown);
});

// Null counts as zero and so falls by 100%, while undefined is no number and shows a dash. A
// comparison with zero has no percentage and is flat.
it.each([
  [110, 100, '110', '▲ 10%', 'up'],
  ['87.5', '100', '87.5', '▼ 12.50%', 'down'],
  [-50, -100, '-50', '▲ 50%', 'up'],
  [5, 0, '5', '▲ 0.00%', 'flat'],
  [null, 100, '0', '▼ 100%', 'down'],
  [undefined, 100, '—', '▲ 0.00%', 'flat'],
])('shows %j against %j', (scenario1Value, scenario2Value, value, trend, direction) => {
  const card = kpiCardView({ id: 'visits', scenario1Value, scenario2Value });
  expect(card).toMatchObject({ label: 'visits', scenario1ValueLabel: value, trend: { direction } });
  expect(kpiTrendLabel(card.trend)).toBe(trend);
});

// A selected card that is gone counts as no selection.
it("keeps the user's card, else takes the portal's, else the first", () => {
  const kpiCards = [{ id: 'a' }, { id: 'b' }, { id: 'c' }];
  expect(cardToSelect({ kpiCards, selectedChartMetricId: 'b' }, 'c')).toBe('c');
  expect(cardToSelect({ kpiCards, selectedChartMetricId: 'b' }, 'gone')).toBe('b');
  expect(cardToSelect({ kpiCards, selectedChartMetricId: 'gone' })).toBe('a');
  expect(cardToSelect({})).toBe('');
});

it('pages five cards by two, the last page at the very end', () => {
  // Two cards a page make 340 pixels, and the third page stops at the range of 510 instead of 680.
  const strip = { cards: 5, stride: 170, range: 510 };
  expect([0, 1, 2].map((page) => offsetOfPage(strip, page))).toEqual([0, 340, 510]);
  // 300 is nearest to the second stride, hence page 1; 503 is within 8 pixels of the end, hence
  // the last page.
  expect([8, 170, 300, 503].map((offset) => pageAtOffset(strip, offset))).toEqual([0, 0, 1, 2]);
});
