import type { EChartsOption } from 'echarts';
import { writeDate } from '@app/common/dates/display';
import { parseDateTime } from '@app/common/dates/reading';
import { monthAndDayPattern } from '@app/common/locale-formats';
import { paging } from '@app/common/records';
import { readTime } from '@app/domain/schedule/merged-shifts';
import type { SensorDetail } from './sensor';
import { numberOf } from './sensor-readings';

const LINE = 'var(--accent)';
const ALLOWED_RANGE = 'rgba(121, 196, 71, 0.25)';
const UNSCHEDULED = 'rgba(140, 140, 140, 0.3)';
/** Up to this length the axis shows times. For longer periods it shows dates, with its ticks at midnight. */
const MAX_SPAN_WITHOUT_DATES_MS = 36 * 3_600_000;
/** Two for each pixel across a wide screen. */
const MAX_POINTS = 2000;
const MINUTE_MS = 60_000;
const DAY_MS = 24 * 60 * MINUTE_MS;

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
      data: extremes(points),
      color: LINE,
      showSymbol: false,
      sampling: 'minmax',
      markArea: { silent: true, data: bands },
    },
  };
}

/** Of a long history, each group of neighbors is drawn as its lowest and its highest reading. */
function extremes(points: number[][]): number[][] {
  if (points.length <= MAX_POINTS) return points;
  const groups = paging(points, Math.ceil((2 * points.length) / MAX_POINTS));
  return groups.flatMap((group) => {
    const lowest = group.reduce((one, other) => (other[1] < one[1] ? other : one));
    const highest = group.reduce((one, other) => (other[1] > one[1] ? other : one));
    return group.filter((point) => point === lowest || point === highest);
  });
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

/** A parser that reads each day and each time of day once. Parsing thousands of texts would take seconds on a handheld. */
function timeReader(): (dateTime: string | undefined) => number {
  const dayOf = cached((day) => timesOf(parseDateTime(day)));
  const clockOf = cached(readTime);
  return (dateTime) => {
    if (!dateTime) return NaN;
    // The portal's date format can contain spaces too.
    const blank = dateTime.lastIndexOf(' ', dateTime.indexOf(':'));
    if (blank <= 0) return parseDateTime(dateTime).getTime();
    const { hour, minute } = clockOf(dateTime.slice(blank));
    return dayOf(dateTime.slice(0, blank))(60 * hour + minute);
  };
}

/** Adds minutes to the start of a day. Only a day on which the clocks change needs the calendar, which is slow. */
function timesOf(day: Date): (minutes: number) => number {
  const start = new Date(day).setHours(0, 0);
  const isPlain = new Date(day).setHours(24, 0) - start === DAY_MS;
  return (minutes) =>
    isPlain ? start + minutes * MINUTE_MS : new Date(start).setHours(0, minutes);
}

function cached<T>(read: (text: string) => T): (text: string) => T {
  const known = new Map<string, T>();
  return (text) => {
    if (!known.has(text)) known.set(text, read(text));
    return known.get(text) as T;
  };
}
