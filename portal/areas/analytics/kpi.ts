/*
 * Answers the KPI page with cards that compare two series and a chart for each indicator. The
 * request is first narrowed to one of the visitor's own stores and to a range of days, and either
 * can end in a refusal. The timeline then cuts the range into hours or days, and both cards and
 * charts are computed from the same trades at those points. How many points have figures by now
 * limits the cards and blanks the rest of the actual line.
 */
import { roundTo } from '@app/domain/analytics/figures';
import { KPI_SETTINGS } from '@app/domain/analytics/kpi-settings';
import type { KpiPayload } from '@app/domain/analytics/payloads';
import type { Credential } from '@app/domain/session/credential';
import { type LoggedInContext, refuse } from '../../operations';
import { mondayOf } from '../schedule/shifts';
import {
  addDays,
  byHour,
  daysFromTo,
  hoursOverToday,
  OPEN_HOURS,
  OPENING_HOUR,
  ratio,
  type Scope,
  type Series,
  sumOf,
  type Trade,
  tradeOn,
  tradeSoFar,
} from './sales';
import { askedDays, type Days, departmentsFor, optionsOf, rangeTexts, refusalOf } from './scope';

/**
 * Contribution is this share of sales less wages and shrink: sales of 10,000, wages of 1,200 and
 * shrink of 100 leave 1,600.
 */
const MARGIN = 0.29;

/**
 * Each function must work on the trade of one point as well as on a sum of many, since charts use
 * the first and cards the second.
 */
const INDICATORS: [id: string, label: string, value: (trade: Trade) => number][] = [
  ['sales', 'Sales', ({ sales }) => sales],
  ['customers', 'Customers', ({ customers }) => Math.round(customers)],
  ['labor_pct', 'Labor %', ({ wages, sales }) => 100 * ratio(wages, sales)],
  ['hours', 'Hours', ({ hours }) => roundTo(hours, 1)],
  ['avg_basket_size', 'Basket', ({ sales, customers }) => ratio(sales, customers)],
  ['contribution', 'Contribution', ({ sales, wages, shrink }) => MARGIN * sales - wages - shrink],
  ['shrink', 'Shrink', ({ shrink }) => shrink],
];

/**
 * The first two entries are also the defaults for the left and right side of the comparison, so
 * reordering the list changes what an unspecific request compares.
 */
const SERIES: Series[] = ['actual', 'forecast', 'budget', 'lastYear'];

/**
 * Both ends are inclusive. For `mtd` on the 17th, 1 - 17 moves back 16 days to the 1st. A name
 * that is not listed here leaves the choice to the dates in the request.
 */
const PERIODS: Partial<Record<string, (today: Date) => Days>> = {
  today: (today) => [today, today],
  wtd: (today) => [mondayOf(today), today],
  lastWeek: (today) => [addDays(mondayOf(today), -7), addDays(mondayOf(today), -1)],
  mtd: (today) => [addDays(today, 1 - today.getDate()), today],
};

/** There is no forecast of shrink. */
const isKnown = (id: string, series: Series) => id !== 'shrink' || series !== 'forecast';

export function findKpiAnalyticsData(credential: Credential, context: LoggedInContext): KpiPayload {
  const { store, session } = context;
  const { paramString1: period, paramString2: orgCode, paramString5: orgType } = credential;
  const stores = store.storesOf(store.homeOrg(session.person));
  // Without a code the first store is taken. A code outside the visitor's own stores finds nothing
  // and is refused, as is a visitor without stores.
  const org = orgCode ? stores.find(({ id }) => `${id}` === orgCode) : stores[0];
  if (!org) return refuse('This store is not one of yours.');
  // A listed period wins over dates in the request, and yesterday is used when neither is there.
  const days = PERIODS[period ?? '']?.(store.day(0)) ??
    askedDays([credential.paramString3, credential.paramString4], context) ?? [
      store.day(-1),
      store.day(-1),
    ];
  const refusal = refusalOf(days, context);
  if (refusal) return refuse(refusal);

  const scope = { stores: [org.id], departments: departmentsFor(store, orgType) };
  const { categories, tradesOf, elapsed } = timeline(scope, days, context);
  const trades = new Map(SERIES.map((series) => [series, tradesOf(series)]));
  // Cuts every series at the same point, so that after three hours of today the actual sales are
  // compared with three hours of forecast, not with the full day.
  const soFar = (series: Series) => sumOf((trades.get(series) ?? []).slice(0, elapsed));
  const [left, right] = [credential.paramString6, credential.paramString7].map(
    (asked, side) => SERIES.find((series) => series === asked) ?? SERIES[side],
  );
  // An unknown pairing stays undefined instead of 0, which would read as a real figure.
  const kpiCards = INDICATORS.map(([id, label, value]) => {
    const [scenario1Value, scenario2Value] = [left, right].map((series) =>
      isKnown(id, series) ? roundTo(value(soFar(series)), 2) : undefined,
    );
    return { id, label, scenario1Value, scenario2Value };
  });
  const charts = INDICATORS.map(([id, , value]) => {
    const series = [...trades].map(([name, points]) => [
      name,
      points.map((trade, index) => {
        // Only the actual series stops at the present; the others run on to the end of the day.
        // The null keeps the later points in step with their categories.
        const isToCome = name === 'actual' && index >= elapsed;
        return isKnown(id, name) && !isToCome ? roundTo(value(trade), 2) : null;
      }),
    ]);
    return [id, { categories, series: Object.fromEntries(series) }];
  });
  return {
    message: '',
    kpiCards,
    metricCharts: Object.fromEntries(charts),
    periodIds: KPI_SETTINGS.periodIds,
    compareSeriesIds: SERIES,
    orgOptions: optionsOf(stores),
    orgTypeOptions: optionsOf(store.company.departments),
    selectedOrgCode: `${org.id}`,
    selectedOrgType: scope.departments.length === 1 ? orgType : '',
    selectedPeriodId: period,
    selectedCompareLeftId: left,
    selectedCompareRightId: right,
    selectedChartMetricId: 'sales',
    ...rangeTexts(days, context),
  };
}

/** One point for each hour of a single day, or for each of several days, and how many of them have figures by now. */
function timeline(scope: Scope, [first, last]: Days, { store }: LoggedInContext) {
  const dates = daysFromTo(first, last);
  // The number of days decides, not the period's name: `wtd` on a Monday is a single day and is
  // shown by the hour.
  if (dates.length > 1) {
    return {
      categories: dates.map((date) => `${date.getMonth() + 1}/${date.getDate()}`),
      tradesOf: (series: Series) => dates.map((date) => tradeSoFar(store, scope, date, series)),
      elapsed: dates.length,
    };
  }
  const hours = Array.from({ length: OPEN_HOURS }, (_, index) => OPENING_HOUR + index);
  // Hour 9 becomes 9a, 12 becomes 12p and 13 becomes 1p; the `|| 12` is for noon and midnight,
  // where the remainder is 0. An earlier day has all its hours behind it, while today counts only
  // those that are over.
  return {
    categories: hours.map((hour) => `${hour % 12 || 12}${hour < 12 ? 'a' : 'p'}`),
    tradesOf: (series: Series) => byHour(tradeOn(store, scope, first, series), first, series),
    elapsed: first < store.day(0) ? OPEN_HOURS : hoursOverToday(),
  };
}
