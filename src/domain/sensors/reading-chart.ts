import type { EChartsOption } from 'echarts';
import { parseDateTime } from '@app/common/dates/reading';
import type { SensorDetail } from './sensor';

const LINE = '#5470c6';
const ALLOWED_RANGE = 'rgba(121, 196, 71, 0.25)';
const UNSCHEDULED = 'rgba(140, 140, 140, 0.3)';

/** The readings over time, on a band for the allowed range and one for each unscheduled time. */
export function readingChart(detail: SensorDetail): EChartsOption {
  const { lowTemp, highTemp } = detail;
  const points = (detail.readingListForView ?? [])
    .map(({ savedTime, temperature }) => [millisOf(savedTime), Number(temperature)])
    .sort(([one], [other]) => one - other);
  const range = typeof lowTemp === 'number' && typeof highTemp === 'number' && [lowTemp, highTemp];
  const bands = (detail.unscheduleRangeList ?? []).map(([start, end]) =>
    band('xAxis', [millisOf(start), millisOf(end)], UNSCHEDULED),
  );
  if (range) bands.unshift(band('yAxis', range, ALLOWED_RANGE));
  return {
    grid: { top: 12, right: 16, bottom: 0, left: 0 },
    xAxis: {
      type: 'time',
      min: millisOf(detail.startTimeForViewReadingHistory) || undefined,
      max: millisOf(detail.endTimeForViewReadingHistory) || undefined,
      axisLabel: { formatter: axisTime, hideOverlap: true },
    },
    yAxis: {
      type: 'value',
      splitLine: { show: false },
      // The allowed range stays in view when every reading lies outside it.
      min: ({ min }) => Math.floor(Math.min(min, ...(range || [])) - 2),
      max: ({ max }) => Math.ceil(Math.max(max, ...(range || [])) + 2),
    },
    series: {
      type: 'line',
      data: points,
      color: LINE,
      showSymbol: false,
      sampling: 'minmax',
      markArea: { silent: true, data: bands },
    },
  };
}

/** "12:30 a" */
export function axisTime(millis: number): string {
  const time = new Date(millis);
  const minutes = String(time.getMinutes()).padStart(2, '0');
  return `${time.getHours() % 12 || 12}:${minutes} ${time.getHours() < 12 ? 'a' : 'p'}`;
}

function band(axis: 'xAxis' | 'yAxis', [from, to]: number[], color: string): [object, object] {
  return [{ [axis]: from, itemStyle: { color } }, { [axis]: to }];
}

function millisOf(dateTime: string | undefined): number {
  return dateTime ? parseDateTime(dateTime).getTime() : NaN;
}
