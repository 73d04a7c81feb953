import { DAY_MS } from '../../dates';
import type { Store } from '../../store';
import { HOURLY_RATE } from '../schedule/shifts';

const MEASURES = [
  'sales',
  'items',
  'customers',
  'hours',
  'earnedHours',
  'overtime',
  'wages',
  'ebt',
  'shrink',
] as const;

/** Figures of sales and labor. All of them add up over stores, departments and days. */
export type Trade = Record<(typeof MEASURES)[number], number>;

export type Series = 'actual' | 'forecast' | 'budget' | 'lastYear';

/** The stores and departments for which figures are computed. */
export interface Scope {
  stores: number[];
  departments: number[];
  /** The share of a sub-department in its department. */
  share?: number;
}

/** An average day in a store, by department: sales, the value of an item, hours. The front end costs more than it sells. */
const USUAL_DAY: Record<number, [number, number, number]> = {
  1: [19_400, 3.4, 96],
  2: [8_900, 4.1, 38],
  3: [6_700, 2.6, 41],
  4: [7_800, 8.9, 47],
  5: [2_600, 4.4, 33],
  6: [1_300, 2.2, 104],
};
const STORE_SIZES: Record<number, number> = { 118: 1, 121: 0.74, 134: 1.22 };
/** Factors from Sunday to Saturday. */
const WEEKDAYS = [1.16, 0.86, 0.84, 0.9, 0.95, 1.08, 1.27];
const MONTHS = [0.92, 0.9, 0.96, 0.98, 1.02, 1.04, 1.06, 1.01, 0.97, 0.99, 1.07, 1.16];
const GROWTH_A_YEAR = 0.035;
const BASKET = 38;

/** 52 weeks, so that a comparison with last year meets the same weekday. */
export const YEAR_DAYS = 364;

export const OPENING_HOUR = 6;
/** The customers of each opening hour, with peaks at noon and after work. */
const TRAFFIC = [1.5, 2.8, 3.9, 5, 6.3, 7.6, 8.2, 7, 6.6, 7.7, 9.6, 11, 9.4, 6.6, 4.3, 2.5];
export const OPEN_HOURS = TRAFFIC.length;

/** A pseudo-random number between -1 and 1. The same seeds always give the same number, so the past never changes. */
function noise(...seeds: number[]): number {
  const wave = Math.sin(seeds.reduce((sum, seed) => sum * 31.7 + seed, 0)) * 10_000;
  return 2 * (wave - Math.floor(wave)) - 1;
}

export function addDays(date: Date, days: number): Date {
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + days);
}

export function daysFromTo(first: Date, last: Date): Date[] {
  const length = Math.round((+last - +first) / DAY_MS) + 1;
  return Array.from({ length }, (_, index) => addDays(first, index));
}

export function sumOf(trades: readonly Trade[], factor = 1): Trade {
  const sums = MEASURES.map((name) => [
    name,
    factor * trades.reduce((sum, trade) => sum + trade[name], 0),
  ]);
  return Object.fromEntries(sums) as Trade;
}

/** The trade of a whole day. It is computed, not stored, so there are figures for every year. */
export function tradeOn(store: Store, scope: Scope, date: Date, series: Series): Trade {
  if (series === 'lastYear') return tradeOn(store, scope, addDays(date, -YEAR_DAYS), 'actual');
  const years = (+date - +store.day(0)) / DAY_MS / YEAR_DAYS;
  const day = Math.round(+date / DAY_MS);
  const calendar = WEEKDAYS[date.getDay()] * MONTHS[date.getMonth()];
  const trades = scope.stores.flatMap((storeId) =>
    scope.departments.map((department): Trade => {
      const vary = (seed: number, by: number) =>
        series === 'actual'
          ? 1 + by * noise(day, storeId, seed) + (by / 2) * noise(day, department, seed)
          : 1;
      const [usualSales, itemValue, usualHours] = USUAL_DAY[department];
      const size = STORE_SIZES[storeId] ?? 1;
      const ambition = series === 'budget' ? 1.025 : 1;
      const sales =
        usualSales * size * calendar * (1 + GROWTH_A_YEAR) ** years * ambition * vary(1, 0.07);
      const earnedHours = usualHours * size * (0.5 + calendar / 2);
      const hours = earnedHours * 0.99 ** years * vary(2, 0.05);
      return {
        sales,
        items: (sales / itemValue / 1.025 ** years) * vary(3, 0.02),
        customers: (sales / BASKET / 1.015 ** years) * vary(4, 0.03),
        hours,
        earnedHours,
        overtime: hours * 0.024 * 0.9 ** years * vary(5, 0.4),
        wages: hours * HOURLY_RATE * 1.03 ** years * vary(6, 0.01),
        ebt: sales * 0.085 * 0.95 ** years * vary(7, 0.15),
        shrink: sales * 0.027 * vary(8, 0.3),
      };
    }),
  );
  return sumOf(trades, scope.share);
}

/** A day's trade in each of its opening hours. Hours of work follow the customers only in part. */
export function byHour(day: Trade, date: Date, series: Series): Trade[] {
  const spread = series === 'actual' || series === 'lastYear' ? 0.14 : 0;
  const weights = TRAFFIC.map(
    (weight, hour) => weight * (1 + spread * noise(date.getDate(), hour, series.length)),
  );
  const total = weights.reduce((sum, weight) => sum + weight);
  return weights.map((weight) => {
    const { hours, earnedHours, overtime, wages } = sumOf(
      [day],
      (weight / total + 1 / OPEN_HOURS) / 2,
    );
    return { ...sumOf([day], weight / total), hours, earnedHours, overtime, wages };
  });
}

/** How many of today's opening hours are over. */
export function hoursOverToday(): number {
  return Math.max(0, Math.min(OPEN_HOURS, new Date().getHours() - OPENING_HOUR));
}

/** The trade of a day so far. Where the day is in an earlier year, `asOf` is the day with which it is compared. */
export function tradeSoFar(
  store: Store,
  scope: Scope,
  date: Date,
  series: Series,
  asOf = date,
): Trade {
  const day = tradeOn(store, scope, date, series);
  if (asOf < store.day(0)) return day;
  return sumOf(byHour(day, date, series).slice(0, hoursOverToday()));
}

/** 0 where the whole is 0. */
export function ratio(part: number, whole: number): number {
  return whole ? part / whole : 0;
}
