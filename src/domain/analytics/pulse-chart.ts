import type { EChartsOption } from 'echarts';
import { niceStep, roundTo } from './figures';
import type { PulseBar, PulseMetricChart, Trend } from './payloads';

type Format = PulseMetricChart['valueFormat'];

/** The style sheet of the metric's section gives the prior years their colors for each theme. */
const LOOKS = {
  current: { fill: 'var(--accent)', text: 'var(--on-accent)' },
  prior: { fill: 'var(--prior)', text: 'var(--on-prior)' },
};

export function currentYear(bars: readonly PulseBar[]): number {
  return Math.max(...bars.map(({ year }) => year));
}

/** The portal's own trend, else the change of the latest year against the one before. */
export function chartTrend({ bars, trend }: PulseMetricChart): Trend | undefined {
  if (!bars?.length) return undefined;
  if (trend?.direction) return trend;
  if (bars.length < 2) return undefined;
  const [previous, last] = [...bars].sort((one, other) => one.year - other.year).slice(-2);
  const delta = last.value - previous.value;
  const percent = +previous.value ? Math.round(Math.abs(delta / previous.value) * 1000) / 10 : 0;
  return { percent, direction: delta >= 0 ? 'up' : 'down' };
}

export function pulseTrendLabel({ percent, direction }: Trend): string {
  const value = Number(percent) || 0;
  const arrow = { up: ' ▲', down: ' ▼' }[direction] ?? '';
  return `${value.toFixed(Math.abs(value) < 1 ? 2 : 1)}%${arrow}`;
}

/**
 * Fits the axis closely around the bars, so that a difference of a few percent is visible. It includes zero only for
 * negative bars.
 */
export function computePulseAxisRange(values: readonly number[]) {
  const low = Math.min(...values);
  const high = Math.max(...values);
  // Negative bars hang from zero, so the axis spans that too.
  const span = Math.max(high, low < 0 ? 0 : high) - low;
  const step = niceStep(Math.max(span, 0.08 * Math.abs(high), 1) / 4);
  const floor = (Math.floor(low / step) - 0.5) * step;
  return {
    min: low < 0 ? floor : Math.max(0, floor),
    max: Math.max(step, (Math.ceil(high / step) + 0.3) * step),
    step,
  };
}

/** 12.3%, 1.23k, $1.5M. A fine `step` adds decimals, or the lines at 1.45M and 1.5M would read the same. */
export function formatPulseAxisValue(value: number, format: Format, step = Infinity): string {
  if (format === 'percent') return `${roundTo(value, 1)}%`;
  const prefix = (value < 0 ? '-' : '') + (format === 'number' ? '' : '$');
  const inUnits = (unit: number, decimals: number) =>
    roundTo(Math.abs(value) / unit, Math.max(decimals, Math.ceil(Math.log10(unit / step))));
  const size = inUnits(1, format === 'number' ? 0 : 2);
  const thousands = inUnits(1e3, 2);
  if (thousands >= 1000) return `${prefix}${inUnits(1e6, 1)}M`;
  return size >= 1000 ? `${prefix}${thousands}k` : `${prefix}${size}`;
}

export function buildPulseChartOptions(bars: readonly PulseBar[], format: Format): EChartsOption {
  const { min, max, step } = computePulseAxisRange(bars.map(({ value }) => Number(value) || 0));
  // The axis may begin between two steps, but its lines stand on whole steps.
  const first = Math.ceil(min / step);
  const length = Math.floor(max / step) - first + 1;
  const ticks = Array.from({ length }, (_, index) => (first + index) * step);
  const latest = currentYear(bars);
  return {
    grid: { top: 36, right: 0, bottom: 0, left: 0 },
    xAxis: {
      type: 'category',
      data: bars.map(({ year }) => `${year}`),
      axisLine: { onZero: false },
    },
    yAxis: {
      type: 'value',
      min,
      max,
      axisTick: { customValues: ticks },
      axisLabel: {
        customValues: ticks,
        formatter: (value: number) => formatPulseAxisValue(value, format, step),
      },
    },
    series: {
      type: 'bar',
      silent: true,
      barMaxWidth: 84,
      barCategoryGap: '36%',
      data: bars.map(({ year, value, valueLabel }) => {
        const { fill, text } = LOOKS[+year === latest ? 'current' : 'prior'];
        return {
          value,
          itemStyle: { color: fill },
          label: {
            show: true,
            position: 'inside',
            formatter: () => valueLabel ?? '',
            fontWeight: 'bold',
            color: text,
            // The label needs a background, since it can be higher than its bar.
            backgroundColor: fill,
            lineHeight: 14,
            padding: 2,
          },
        };
      }),
    },
  };
}
