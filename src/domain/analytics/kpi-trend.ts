import { isNullOrEmpty } from '@app/common/records';
import { daysOf } from './date-range';
import { niceStep } from './figures';
import type { DayRange } from './filter';
import { type KpiFilter, sentRange } from './kpi-filter';
import { KPI_SETTINGS } from './kpi-settings';
import type { KpiMetricChart, KpiPayload } from './payloads';

export interface TrendPoint {
  category: string;
  /** The value of the left series, drawn as a bar; 0 where it is missing. */
  actual: number;
  /** The portal has no left value, for example for an hour that is still to come. */
  isMissing: boolean;
  /** The value of the right series, drawn on the line. */
  target: number;
}

export interface Scale {
  min: number;
  max: number;
  interval: number;
}

/** Above the highest value the scale leaves a little room. */
const HEADROOM = 1.08;

/** The points of a card's chart; none where there is nothing to draw. */
export function trendPoints(payload: KpiPayload, filter: KpiFilter, cardId: string): TrendPoint[] {
  const { categories, series } = chartOfCard(payload, cardId);
  const sent = sentRange(filter);
  const indexes = indexesInRange(categories ?? [], {
    dateRangeStart: payload.dateRangeStart || sent.dateRangeStart,
    dateRangeEnd: payload.dateRangeEnd || sent.dateRangeEnd,
  });
  const hasForecast = indexes.some((index) => Number.isFinite(series?.['forecast']?.[index]));
  if ([filter.scenario1, filter.scenario2].includes('forecast') && !hasForecast) return [];
  const [left, right] = [filter.scenario1, filter.scenario2].map((id) => series?.[id]);
  return indexes.map((index) => ({
    category: String(categories?.[index]),
    actual: Number(left?.[index]) || 0,
    isMissing: isNullOrEmpty(left?.[index]),
    target: Number(right?.[index]) || 0,
  }));
}

function chartOfCard({ metricCharts }: KpiPayload, id: string): KpiMetricChart {
  const keys = [id, ...(KPI_SETTINGS.chartAliases[id] ?? [])];
  return keys.map((key) => metricCharts?.[key]).find(Boolean) ?? {};
}

/** The categories within the range; all of them where they are hours instead of days. */
function indexesInRange(categories: readonly string[], range: DayRange): number[] {
  const all = [...categories.keys()];
  const ends = daysOf(range);
  if (!ends) return all;
  const readings = categories.map((category) => daysNamed(String(category), ends));
  if (!readings.some((days) => days.length)) return all;
  return all.filter((index) => readings[index].some((day) => day >= ends[0] && day <= ends[1]));
}

/** The day that a category names. Without a year it can lie in the year of either end of the range. */
function daysNamed(category: string, ends: readonly Date[]): Date[] {
  const iso = /(\d{4})-(\d{2})-(\d{2})/.exec(category)?.map(Number);
  if (iso) return [new Date(iso[1], iso[2] - 1, iso[3])];
  const [, month, day, year] = /(\d{1,2})\/(\d{1,2})(?:\/(\d{2,4}))?/.exec(category) ?? [];
  if (!month) return [];
  const years = year ? [+year < 100 ? 2000 + +year : +year] : ends.map((end) => end.getFullYear());
  return years.map((fullYear) => new Date(fullYear, +month - 1, +day));
}

/** Whether the left series has reached the right one; for costs, whether it has stayed within it. */
export function isMet({ actual, target }: TrendPoint, isCost: boolean): boolean {
  return isCost ? actual <= target : actual >= target;
}

export function isIntraday(points: readonly TrendPoint[]): boolean {
  return points.length > 0 && points.every(({ category }) => /^\d{1,2} ?[ap]?$/i.test(category));
}

export function hourLabel(category: string): string {
  return /^0?([1-9]|1[0-2])$/.test(category) ? `${category}a` : category;
}

/** The point with the highest left value, the first one of equals. */
export function peakOf(points: readonly TrendPoint[]): TrendPoint {
  return knownPoints(points).reduce((peak, point) => (point.actual > peak.actual ? point : peak));
}

export function averageOf(points: readonly TrendPoint[]): number {
  const known = knownPoints(points);
  return known.reduce((sum, { actual }) => sum + actual, 0) / known.length;
}

/** The points whose left value the portal has; all of them, with their zeros, if it has none. */
function knownPoints(points: readonly TrendPoint[]): readonly TrendPoint[] {
  const known = points.filter(({ isMissing }) => !isMissing);
  return known.length ? known : points;
}

/** The value axis starts at zero, or below it if there are negative values. */
export function trendScale(points: readonly TrendPoint[]): Scale {
  const values = points.flatMap(({ actual, target }) => [actual, target]);
  const low = Math.min(0, ...values);
  const high = Math.max(0, ...values);
  const divisions = KPI_SETTINGS.tickCount - 1;
  const interval = niceStep((HEADROOM * (high - low)) / divisions || 1);
  const below = Math.ceil(-low / interval);
  const above = Math.max(divisions - below, Math.ceil(high / interval));
  return { min: 0 - below * interval, max: above * interval, interval };
}
