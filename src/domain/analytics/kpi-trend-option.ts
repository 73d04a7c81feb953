/*
 * Turns the points of a KPI card into the ECharts option that draws them. The points come from
 * trendPoints, in chart order, and pass through isIntraday first, since that decides labels, zoom,
 * bar width and the average line. The kind shapes the axis texts, while isCost flips the test
 * behind the marker colors. An empty list takes a separate path, which draws bare axes with
 * placeholder categories and no bars.
 */
import type { EChartsOption } from 'echarts';
import { roundTo } from './figures';
import { formatKpiValue, type KpiCardView } from './kpi-cards';
import { KPI_SETTINGS, type ValueKind } from './kpi-settings';
import { averageOf, hourLabel, isIntraday, isMet, type TrendPoint, trendScale } from './kpi-trend';

export const TREND_COLORS = {
  bar: 'var(--accent)',
  line: '#EA8516',
  met: '#2B9A1F',
  missed: '#E22D20',
};

const FRAME = { top: 24, right: 4, bottom: 0, left: 0 };

/** $50k, 1.5M, 12% */
function axisText(value: number, kind: ValueKind): string {
  if (kind === 'percent') return `${roundTo(value, KPI_SETTINGS.decimals)}%`;
  return formatKpiValue(value, kind).replace('K', 'k');
}

/** Draws the left series as bars and the right one as a line, whose markers show where the left series met it. */
export function trendOption(
  points: readonly TrendPoint[],
  { kind, isCost }: Pick<KpiCardView, 'kind' | 'isCost'>,
): EChartsOption {
  // Leaving here keeps averageOf and trendScale from running on no points; trendScale would give a
  // bare 0 to 5 axis.
  if (!points.length) return emptyOption();
  const { hoursInView, hoursPerLabel } = KPI_SETTINGS;
  const intraday = isIntraday(points);
  // ECharts counts the labels to skip, so 4 hours per label becomes an interval of 3.
  const labels = intraday ? { interval: hoursPerLabel - 1, formatter: hourLabel } : {};
  // The end is a percentage of the points: 48 hours give 100 * 24 / 48 = 50, and 24 or fewer are
  // capped at 100, which shows them all.
  const end = intraday ? Math.min(100, (100 * hoursInView) / points.length) : 100;
  return {
    animation: true,
    animationDuration: 400,
    animationDurationUpdate: 0,
    grid: FRAME,
    dataZoom: { type: 'inside', start: 0, end, filterMode: 'weakFilter' },
    xAxis: {
      type: 'category',
      data: points.map(({ category }) => category),
      axisLabel: { hideOverlap: true, ...labels },
    },
    yAxis: {
      type: 'value',
      ...trendScale(points),
      axisLabel: { formatter: (value: number) => axisText(value, kind) },
    },
    series: [
      {
        type: 'bar',
        barWidth: '70%',
        barMaxWidth: intraday ? 8 : 20,
        color: TREND_COLORS.bar,
        data: points.map(({ actual }) => actual),
        markLine: {
          silent: true,
          symbol: 'none',
          label: { show: false },
          lineStyle: { color: 'var(--edge)' },
          data: intraday ? [{ yAxis: averageOf(points) }] : [],
        },
      },
      {
        type: 'line',
        symbol: 'circle',
        symbolSize: 8,
        showAllSymbol: true,
        lineStyle: { color: TREND_COLORS.line },
        data: points.map((point) => ({
          value: point.target,
          itemStyle: { color: TREND_COLORS[isMet(point, isCost) ? 'met' : 'missed'] },
        })),
      },
    ],
  };
}

function emptyOption(): EChartsOption {
  const { categories, scale } = KPI_SETTINGS.emptyChart;
  // No card kind reaches this function, so the placeholder scale is labelled as money.
  const formatter = (value: number) => axisText(value, 'currency');
  return {
    grid: FRAME,
    xAxis: { type: 'category', data: categories },
    yAxis: { type: 'value', ...scale, axisLabel: { formatter } },
    series: { type: 'bar', data: [] },
  };
}
