/*
 * Compares one range of days across three years for every metric. The request yields an
 * organization, an optional department and sub-department, and the days; the first two become the
 * scope in which trades are summed. Each metric is then worked out from the yearly sums and given
 * a ready-made label. The period last asked for is remembered for each session, because the answer
 * to the same dates depends on whether the period has just changed.
 */
import { roundTo } from '@app/domain/analytics/figures';
import type { PulseMetricChart, PulsePayload } from '@app/domain/analytics/payloads';
import type { Credential } from '@app/domain/session/credential';
import { type LoggedInContext, refuse } from '../../operations';
import type { Session } from '../../sessions';
import { STORE_LEVEL } from '../../store';
import { mondayOf } from '../schedule/shifts';
import {
  addDays,
  daysFromTo,
  ratio,
  type Scope,
  sumOf,
  type Trade,
  tradeSoFar,
  YEAR_DAYS,
} from './sales';
import { askedDays, type Days, departmentsFor, optionsOf, rangeTexts, refusalOf } from './scope';

type Format = 'currency' | 'number' | 'percent';

/**
 * The keys are sent as the metric ids, in this order. Percent metrics are already multiplied by
 * 100, since the label only appends the sign.
 */
const METRICS: Record<string, [Format, (trade: Trade) => number]> = {
  sales_actual: ['currency', ({ sales }) => sales],
  items: ['number', ({ items }) => items],
  customer_count: ['number', ({ customers }) => customers],
  labor_pct: ['percent', ({ wages, sales }) => 100 * ratio(wages, sales)],
  ahr: ['currency', ({ wages, hours }) => ratio(wages, hours)],
  avg_items_per_basket: ['number', ({ items, customers }) => ratio(items, customers)],
  avg_basket_size: ['currency', ({ sales, customers }) => ratio(sales, customers)],
  // Hours saved against the standard; negative where the work took longer.
  oe_performance: ['percent', ({ earnedHours, hours }) => 100 * ratio(earnedHours - hours, hours)],
  aiv: ['currency', ({ sales, items }) => ratio(sales, items)],
  hours: ['number', ({ hours }) => hours],
  ot_hrs: ['number', ({ overtime }) => overtime],
  ot_pct: ['percent', ({ overtime, hours }) => 100 * ratio(overtime, hours)],
  ebt_sales: ['currency', ({ ebt }) => ebt],
};

/** The organization level that each store level stands for. */
const LEVELS: Record<string, number> = { chain: 1, banner: 2, division: 3, store: STORE_LEVEL };

/** The first day of the period that holds a date. */
const PERIOD_STARTS: Partial<Record<string, (date: Date) => Date>> = {
  ptd: (date) => new Date(date.getFullYear(), date.getMonth()),
  // Months count from 0: August is 7, and 7 - 7 % 3 gives 6, so the quarter starts on July 1.
  qtd: (date) => new Date(date.getFullYear(), date.getMonth() - (date.getMonth() % 3)),
  ytd: (date) => new Date(date.getFullYear(), 0),
};

/**
 * Oldest first, which is the order of the bars.
 */
const YEARS_BACK = [2, 1, 0];

export function findPulseAnalyticsData(
  credential: Credential,
  context: LoggedInContext,
): PulsePayload {
  const { store, session } = context;
  // Three values share this parameter: `store|3|Bakery` names the level, the department id and the
  // sub-department. The later parts may be missing and are then undefined, which matches nothing
  // below.
  const [level, orgType, subOrgType] = (credential.paramString5 || 'store').split('|');
  const home = store.homeOrg(session.person);
  const isAboveStores = home.level < STORE_LEVEL;
  // Only visitors above store level can list organizations of another level. For others, and for a
  // level that is not in the table, the list is empty and the request ends in the refusal below.
  const orgs =
    level === 'store'
      ? store.storesOf(home)
      : store.company.orgs.filter((org) => isAboveStores && org.level === LEVELS[level]);
  const org = credential.paramString2
    ? orgs.find(({ id }) => `${id}` === credential.paramString2)
    : orgs[0];
  if (!org) return refuse('This organization is not one of yours.');
  const days = daysFor(credential, context);
  const refusal = refusalOf(days, context);
  if (refusal) return refuse(refusal);

  const subs = store.company.departments.find(({ id }) => `${id}` === orgType)?.sub ?? [];
  const place = subs.indexOf(subOrgType);
  // With four sub-departments the shares are 0.4, 0.3, 0.2 and 0.1: for the second, place is 1 and
  // 2 * 3 / 20 gives 0.3. If none was chosen or the name is unknown, place is -1 and the
  // department counts in full.
  const scope = {
    stores: store.storesOf(org).map(({ id }) => id),
    departments: departmentsFor(store, orgType),
    // The shares fall from the first sub-department to the last, and add up to 1.
    share: place < 0 ? 1 : (2 * (subs.length - place)) / (subs.length * (subs.length + 1)),
  };
  return {
    message: '',
    metricIds: Object.keys(METRICS),
    metricCharts: chartsOf(scope, days, context),
    showStoreLevelSelector: isAboveStores,
    orgOptions: optionsOf(orgs),
    orgTypeOptions: optionsOf(store.company.departments),
    subOrgTypeOptions: subs.map((name) => ({ id: name, label: name })),
    selectedPeriodId: credential.paramString1,
    selectedStoreLevel: level,
    selectedOrgCode: `${org.id}`,
    selectedOrgType: subs.length ? orgType : '',
    selectedSubOrgType: subs[place] ?? '',
    ...rangeTexts(days, context),
  };
}

/**
 * Weak keys let an entry go together with its session, so nothing has to clear this map.
 */
const lastPeriods = () => new WeakMap<Session, string | null>();

/** A request carries both a period and dates. A newly chosen period sets the first day; otherwise the dates apply. */
function daysFor(credential: Credential, context: LoggedInContext): Days {
  const { store, session } = context;
  const period = credential.paramString1 ?? null;
  const opening: Days = [store.day(-6), store.day(0)];
  const [first, last] =
    askedDays([credential.paramString3, credential.paramString4], context) ?? opening;
  // The plus signs turn the dates into numbers; comparing the objects themselves would be false
  // even for the same day.
  const isOpening = +first === +opening[0] && +last === +opening[1];
  // The remembered period must be read before the next line overwrites it. A session's first
  // request also counts as a new period, because undefined differs even from null. So do the
  // opening dates, whatever was remembered.
  const isNewPeriod = isOpening || store.records(lastPeriods).get(session) !== period;
  store.records(lastPeriods).set(session, period);
  // A new period keeps the last day and moves only the first: `qtd` with a last day of August 20
  // starts on July 1. A period without an entry starts on the Monday of the last day's week. If
  // the same period comes again with other dates, both dates stand.
  return [isNewPeriod ? (PERIOD_STARTS[period ?? ''] ?? mondayOf)(last) : first, last];
}

function chartsOf(
  scope: Scope,
  [first, last]: Days,
  { store }: LoggedInContext,
): Record<string, PulseMetricChart> {
  const dates = daysFromTo(first, last);
  // Each year sums equally many days, shifted back by whole multiples of `YEAR_DAYS`. The bar's
  // year is counted from the last day, so a range that crosses New Year carries the year in which
  // it ends. Metrics are applied to the sums afterwards, which keeps their ratios weighted.
  const years = YEARS_BACK.map((back) => ({
    year: last.getFullYear() - back,
    trade: sumOf(
      dates.map((date) =>
        tradeSoFar(store, scope, addDays(date, -back * YEAR_DAYS), 'actual', date),
      ),
    ),
  }));
  const charts = Object.entries(METRICS).map(([id, [valueFormat, valueOf]]) => {
    const bars = years.map(({ year, trade }) => {
      const value = roundTo(valueOf(trade), 2);
      return { year, value, valueLabel: labelOf(value, valueFormat) };
    });
    return [id, { bars, valueFormat }];
  });
  return Object.fromEntries(charts);
}

/**
 * Small amounts keep their cents, larger ones are shortened to three digits: 45.5 becomes $45.50
 * and 1,234,567 becomes $1.23M. A plain number is shortened the same way without the sign, so
 * 12,345 items read 12.3K.
 */
function labelOf(value: number, format: Format): string {
  if (format === 'percent') return `${value.toFixed(1)}%`;
  if (format === 'currency' && value < 100) return `$${value.toFixed(2)}`;
  const digits = value.toLocaleString('en-US', {
    notation: 'compact',
    maximumSignificantDigits: 3,
  });
  return format === 'currency' ? `$${digits}` : digits;
}
