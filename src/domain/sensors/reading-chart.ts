import type { EChartsOption } from 'echarts';
import { writeDate } from '@app/common/dates/display';
import { isValidDate, parseDateTime } from '@app/common/dates/reading';
import { monthAndDayPattern } from '@app/common/locale-formats';
import type { SensorDetail } from './sensor';
import { numberOf } from './sensor-readings';

const LINE = 'var(--accent)';
const ALLOWED_RANGE = 'rgba(121, 196, 71, 0.25)';
const UNSCHEDULED = 'rgba(140, 140, 140, 0.3)';
/** Up to this length the axis shows times. For longer periods it shows dates, with its ticks at midnight. */
const MAX_SPAN_WITHOUT_DATES_MS = 36 * 3_600_000;

/** The readings over time, on a band for the allowed range and one for each unscheduled time. */
export function readingChart(detail: SensorDetail): EChartsOption {
  const millisOf = timeReader();
  const start = millisOf(detail.startTimeForViewReadingHistory);
  const end = millisOf(detail.endTimeForViewReadingHistory);
  const axisLabel = end - start > MAX_SPAN_WITHOUT_DATES_MS ? axisDayOrTime : axisTime;
  const points = (detail.readingListForView ?? [])
    .map(({ savedTime, temperature }) => [millisOf(savedTime), numberOf(temperature)])
    .filter((point) => point.every(Number.isFinite))
    .sort(([one], [other]) => one - other);
  const bounds = [detail.lowTemp, detail.highTemp].map(numberOf);
  const range = bounds.every(Number.isFinite) && bounds;
  const bands = (detail.unscheduleRangeList ?? []).map((times) =>
    band('xAxis', times.map(millisOf), UNSCHEDULED),
  );
  if (range) bands.unshift(band('yAxis', range, ALLOWED_RANGE));
  return {
    grid: { top: 12, right: 16, bottom: 0, left: 0 },
    xAxis: {
      type: 'time',
      min: start || undefined,
      max: end || undefined,
      axisLabel: { formatter: axisLabel, hideOverlap: true },
    },
    yAxis: {
      type: 'value',
      splitLine: { show: false },
      // The labels at both ends are not round numbers, and would be too close to the next ones.
      axisLabel: { showMinLabel: false, showMaxLabel: false },
      // Keeps the allowed range visible, even if all readings are outside it.
      min: ({ min }) => Math.floor(Math.min(min, ...(range || [])) - 2),
      max: ({ max }) => Math.ceil(Math.max(max, ...(range || [])) + 2),
    },
    series: {
      type: 'line',
      // Pairs in a flat array: the chart library copies each element of a list, and there can be thousands.
      data: Float64Array.from(points.flat()) as unknown as number[],
      dimensions: ['time', 'temperature'],
      color: LINE,
      showSymbol: false,
      sampling: 'minmax',
      markArea: { silent: true, data: bands },
    },
  };
}

/** Writes "12:30 a". */
function axisTime(millis: number): string {
  const time = new Date(millis);
  const minutes = String(time.getMinutes()).padStart(2, '0');
  return `${time.getHours() % 12 || 12}:${minutes} ${time.getHours() < 12 ? 'a' : 'p'}`;
}

function axisDayOrTime(millis: number): string {
  const isMidnight = new Date(millis).setHours(0, 0, 0, 0) === millis;
  return isMidnight ? writeDate(millis, monthAndDayPattern()) : axisTime(millis);
}

function band(axis: 'xAxis' | 'yAxis', [from, to]: number[], color: string): [object, object] {
  return [{ [axis]: from, itemStyle: { color } }, { [axis]: to }];
}

/** A parser that caches days and times of day. Parsing thousands of texts would take seconds on a handheld. */
function timeReader(): (dateTime: string | undefined) => number {
  const days = new Map<string, Date>();
  const clocks = new Map<string, Date>();
  return (dateTime) => {
    if (!dateTime) return NaN;
    // The time begins at the last part: the portal's date format can contain spaces too.
    const blank = dateTime.search(/ \d+:/);
    const [dayText, clockText] = [dateTime.slice(0, blank), dateTime.slice(blank)];
    const [day, clock] = [days.get(dayText), clocks.get(clockText)];
    if (day && clock) return new Date(day).setHours(clock.getHours(), clock.getMinutes());
    const time = parseDateTime(dateTime);
    if (blank > 0 && isValidDate(time)) {
      days.set(dayText, time);
      clocks.set(clockText, time);
    }
    return time.getTime();
  };
}
