import type { EChartsOption } from 'echarts';
import { writeDate } from '@app/common/dates/display';
import { parseDateTime } from '@app/common/dates/reading';
import { monthAndDayPattern } from '@app/common/locale-formats';
import { paging } from '@app/common/records';
import { readTime } from '@app/domain/schedule/merged-shifts';
import type { SensorDetail } from './sensor';
import { numberOf } from './sensor-readings';

/** A temperature and the text of its time, or the milliseconds of that time. */
type Reading<Time> = readonly [time: Time, temperature: number];

const LINE = 'var(--accent)';
const ALLOWED_RANGE = 'rgba(121, 196, 71, 0.25)';
const UNSCHEDULED = 'rgba(140, 140, 140, 0.3)';
/** Up to this length the axis shows times. For longer periods it shows dates, with its ticks at midnight. */
const MAX_SPAN_WITHOUT_DATES_MS = 36 * 3_600_000;
/** Two for each pixel across a wide screen. */
const MAX_POINTS = 2000;

/** The readings over time, on a band for the allowed range and one for each unscheduled time. */
export function readingChart(detail: SensorDetail): EChartsOption {
  const millisOf = timeReader();
  const start = millisOf(detail.startTimeForViewReadingHistory);
  const end = millisOf(detail.endTimeForViewReadingHistory);
  const axisLabel = end - start > MAX_SPAN_WITHOUT_DATES_MS ? axisDayOrTime : axisTime;
  const readings = (detail.readingListForView ?? [])
    .map(({ savedTime, temperature }): Reading<string> => [savedTime, numberOf(temperature)])
    .filter(([, temperature]) => Number.isFinite(temperature));
  const points = extremes(readings)
    .map(([time, temperature]): Reading<number> => [millisOf(time), temperature])
    .filter(([time]) => Number.isFinite(time))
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
      // One block of numbers: the library copies other arrays point by point.
      data: Float64Array.from(points.flat()) as never,
      dimensions: ['time', 'temperature'],
      color: LINE,
      showSymbol: false,
      markArea: { silent: true, data: bands },
    },
  };
}

/** Of a long history, each group of neighbors is drawn as its lowest and its highest reading. */
function extremes<Time>(readings: Reading<Time>[]): Reading<Time>[] {
  if (readings.length <= MAX_POINTS) return readings;
  const groups = paging(readings, Math.ceil((2 * readings.length) / MAX_POINTS));
  return groups.flatMap((group) => {
    const lowest = group.reduce((one, other) => (other[1] < one[1] ? other : one));
    const highest = group.reduce((one, other) => (other[1] > one[1] ? other : one));
    return group.filter((reading) => reading === lowest || reading === highest);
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

/** A parser that reads each day once. Reading thousands of whole texts would take seconds on a handheld. */
function timeReader(): (dateTime: string | undefined) => number {
  const days = new Map<string, Date>();
  return (dateTime) => {
    if (!dateTime) return NaN;
    // The portal's date format can contain spaces too.
    const blank = dateTime.lastIndexOf(' ', dateTime.indexOf(':'));
    if (blank <= 0) return parseDateTime(dateTime).getTime();
    const dayText = dateTime.slice(0, blank);
    const day = days.get(dayText) ?? parseDateTime(dayText);
    days.set(dayText, day);
    const { hour, minute } = readTime(dateTime.slice(blank));
    return new Date(day).setHours(hour, minute);
  };
}
