/*
 * Builds the key figure tiles of a manager's stores. The request picks a department, the trades of
 * three periods are summed over the stores, and each indicator turns those sums into one tile. The
 * tiles are computed twice, once for the chosen department and once for everything, so the second
 * set does not change with the choice.
 */
import type { KeyFigures, KpiTile } from '@app/domain/analytics/key-figures';
import type { Sow1Request } from '@app/domain/home/dashboard';
import { choices } from '../../choices';
import type { LoggedInContext } from '../../operations';
import { STORE_MANAGER } from '../../store';
import { mondayOf } from '../schedule/shifts';
import { addDays, daysFromTo, ratio, sumOf, type Trade, tradeSoFar } from './sales';
import { departmentsFor } from './scope';

const WHOLE_STORE = 0;

/**
 * The pattern travels with each tile and the figures go out unformatted. Labor therefore stays a
 * fraction: wages of 100 on sales of 800 give 0.125, which the percent pattern shows as 12.5%.
 */
const INDICATORS: [name: string, pattern: string, value: (trade: Trade) => number][] = [
  ['Sales', '$#,##0', ({ sales }) => sales],
  ['Items', '#,##0', ({ items }) => items],
  ['Actual Hours', '#,##0.0', ({ hours }) => hours],
  ['Earned Hours', '#,##0.0', ({ earnedHours }) => earnedHours],
  ['Payroll Dollars', '$#,##0', ({ wages }) => wages],
  ['Labor', '0.0%', ({ wages, sales }) => ratio(wages, sales)],
];

/**
 * The key figures of a manager: for the strip those of all their stores, and for the card also those of the department
 * that the request names.
 */
export function keyFigures({ subOrg }: Sow1Request, context: LoggedInContext): KeyFigures {
  const { store, session } = context;
  if (session.person.position < STORE_MANAGER) return {};
  const { departments } = store.company;
  // A missing, unreadable or unknown department falls back to the whole store, because `Number`
  // then gives 0 or NaN, or an id that no department has.
  const part = departments.some(({ id }) => id === Number(subOrg)) ? Number(subOrg) : WHOLE_STORE;
  return {
    kpiArray: {
      2: tiles(departmentsFor(store, `${part}`), context),
      3: tiles(departmentsFor(store, ''), context),
    },
    subOrg: part,
    subOrgList: [{ value: WHOLE_STORE, label: 'Store' }, ...choices(departments)],
  };
}

function tiles(departments: number[], { store, session }: LoggedInContext): KpiTile[] {
  const today = store.day(0);
  const monday = mondayOf(today);
  const stores = store.storesOf(store.homeOrg(session.person)).map(({ id }) => id);
  const scope = { stores, departments };
  // The order here decides which field each period fills below: `desc`, `desc2`, `desc3`. On
  // Wednesday the 14th the ranges are the 13th alone, the 12th to the 14th, and the 5th to the
  // 11th. Days are added up before an indicator is applied, so a ratio is weighted: wages of 100
  // on sales of 500 and 100 on 1,500 give 0.1, not the mean of the two daily ratios.
  const [yesterday, weekToDate, lastWeek] = [
    [addDays(today, -1), addDays(today, -1)],
    [monday, today],
    [addDays(monday, -7), addDays(monday, -1)],
  ].map(([first, last]) =>
    sumOf(daysFromTo(first, last).map((date) => tradeSoFar(store, scope, date, 'actual'))),
  );
  return INDICATORS.map(([name, desc8, value]) => ({
    desc: String(value(yesterday)),
    desc2: String(value(weekToDate)),
    desc3: String(value(lastWeek)),
    desc4: name,
    desc6: name,
    desc8,
  }));
}
