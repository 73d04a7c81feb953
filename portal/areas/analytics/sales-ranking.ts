/*
 * Ranks what sells best and worst, and gives the daily quantities of a single item. Sales are
 * known by department, so quantities of items and sub-departments are derived by giving each a
 * fixed share of its department's count. The rankings compute the department totals once per
 * period and then build every list from them. Both entry points use the same item share, but the
 * rankings cover all of the visitor's stores together while the item history keeps them apart.
 */
import {
  PERIODS,
  type Period,
  type RankedEntry,
  rankingCode,
  type SalesRankings,
} from '@app/domain/analytics/sales-ranking';
import type { UpcQuantities } from '@app/domain/analytics/upc-quantities';
import type { UpcRequest } from '@app/domain/home/operations';
import { dateText } from '../../dates';
import { type LoggedInContext, refuse } from '../../operations';
import type { Department, Store } from '../../store';
import { goods, type Item } from '../production/goods';
import { mondayOf } from '../schedule/shifts';
import { addDays, daysFromTo, sumOf, tradeOn } from './sales';

const MAX_RANKED = 5;
/**
 * Counted back from today and ending yesterday, which makes 14 full days.
 */
const ITEM_HISTORY_DAYS = 14;
const YESTERDAY = -1;

/**
 * Only items have a `upc`; departments and sub-departments are ranked without one, and their
 * entries then lack `desc4`.
 */
interface Sold {
  name: string;
  quantity: number;
  upc?: string;
}

/** The sales rankings in the dashboard's first data set. */
export function salesRankings(context: LoggedInContext): SalesRankings {
  const { store } = context;
  const { departments } = store.company;
  const soldIn = soldByDepartment(context);
  // Takes the unit and departments first and returns a function of the period, the form that
  // `rankings` calls once for each period.
  const items = (unit: string, of: readonly Department[]) => (period: Period) =>
    of
      .flatMap((department) => itemsOf(department, store))
      .filter((item) => item.unit === unit)
      .map((item) => ({
        name: item.name,
        upc: item.upc,
        quantity: soldIn(item.department, period) * shareOf(item),
      }));
  // The divisor is the sum of 1 to n, so the parts add up to the department's total: with three
  // sub-departments they get 1/6, 2/6 and 3/6.
  const subs = (of: readonly Department[]) => (period: Period) =>
    of.flatMap(({ id, sub }) =>
      sub.map((name, index) => ({
        name,
        quantity: (soldIn(id, period) * (index + 1)) / ((sub.length * (sub.length + 1)) / 2),
      })),
    );
  const whole = (period: Period) =>
    departments.map(({ id, name }) => ({ name, quantity: soldIn(id, period) }));

  // Departments without items are left out of the item lists and their selection, but still appear
  // in the category lists.
  const selling = departments.filter((department) => itemsOf(department, store).length);
  // Merges one object per department into a single one. The keys must differ between departments,
  // as a later one would overwrite an earlier one.
  const byDepartment = (list: readonly Department[], lists: (one: Department) => object) =>
    Object.assign({}, ...list.map(lists));
  const ranked = (soldOf: (period: Period) => Sold[]) => rankings(soldOf, context);
  const allKeys = departments.map((one) => `${keyOf(one)};`).join('');
  // List names are put together from a department's key and a suffix, and the same keys and the
  // words Item and Pound appear in `sourceTypeMap`. Change them together, or the names no longer
  // match the lists.
  return {
    upcArrayNew: {
      Store_Item: ranked(items('Ea', departments)),
      Store_Pound: ranked(items('Lb', departments)),
      ...byDepartment(selling, (one) => ({
        [`${keyOf(one)}_Item`]: ranked(items('Ea', [one])),
        [`${keyOf(one)}_Pound`]: ranked(items('Lb', [one])),
      })),
    },
    sourceTypeMap: {
      Store: ['Item', 'Pound'],
      ...byDepartment(selling, (one) => ({ [keyOf(one)]: unitsOf(one, store) })),
    },
    subDeptList: [
      { value: 'All', label: 'All' },
      ...selling.map(({ name }) => ({ value: name, label: name })),
    ],
    subDeptStr: selling.map((one) => `${keyOf(one)};`).join(''),
    categoryArrayNew: {
      All_category: ranked(whole),
      All_sub_category: ranked(subs(departments)),
      ...byDepartment(departments, (one) => ({
        [`${keyOf(one)}_category`]: ranked(subs([one])),
        [`${keyOf(one)}_sub_category`]: ranked(subs([one])),
      })),
    },
    categoryTypeList: [
      { value: '0', label: 'Category' },
      { value: '1', label: 'Sub Category' },
    ],
    categoryType: '0',
    subDeptCateStr: allKeys,
    subDeptSubCateStr: allKeys,
  };
}

/** The daily quantities of one item in each of the visitor's stores over the last two weeks. */
export function upcQuantities({ upc }: UpcRequest, context: LoggedInContext): UpcQuantities {
  const { store, session } = context;
  // Spaces around the requested code are ignored; otherwise it must match exactly.
  const item = store.records(goods).find((one) => one.upc === upc.trim());
  if (!item) return refuse('There is no item with this UPC.');
  const stores = store.storesOf(session.focus.org);
  const days = daysFromTo(store.day(-ITEM_HISTORY_DAYS), store.day(YESTERDAY));
  // March 7, 2025 becomes 03_07_2025. The date list and the quantities share this text, so that
  // one can be looked up in the other.
  const dayKey = (day: Date) =>
    [day.getMonth() + 1, day.getDate(), day.getFullYear()]
      .map((part) => String(part).padStart(2, '0'))
      .join('_');
  // The scope holds one store and the item's whole department, whose count is then reduced to the
  // item's share. With 800 items sold and a share of 0.0125 the result is 10.
  const quantityOn = (storeId: number, day: Date) => {
    const scope = { stores: [storeId], departments: [item.department] };
    return Math.round(tradeOn(store, scope, day, 'actual').items * shareOf(item));
  };
  return {
    message: '',
    upcDesc: item.name,
    upcQtySourceStr: stores.map(({ name }) => `${name};`).join(''),
    upcQtyDateStr: days.map((day) => `${dayKey(day)};`).join(''),
    upcQtyArray: stores.flatMap(({ id, name }) =>
      days.map((day) => `${name}_${dayKey(day)}=${quantityOn(id, day)}`),
    ),
  };
}

/** How many items each department has sold, computed once for each period. */
function soldByDepartment({ store, session }: LoggedInContext) {
  const stores = store.storesOf(session.focus.org).map(({ id }) => id);
  const thisMonday = mondayOf(store.day(0));
  const yesterday = store.day(YESTERDAY);
  // All periods end before today. On a Monday the week has no finished day yet, and yesterday lies
  // before its start, so the list is left empty instead of asking for a reversed range. On a
  // Tuesday it holds Monday alone.
  const days: Record<Period, Date[]> = {
    lastWeek: daysFromTo(addDays(thisMonday, -7), addDays(thisMonday, -1)),
    weekToDate: thisMonday > yesterday ? [] : daysFromTo(thisMonday, yesterday),
    yesterday: [yesterday],
  };
  // Every ranking asks for these totals again, so they are worked out up front and kept under keys
  // such as `yesterday/3`.
  const sold = new Map(
    PERIODS.flatMap((period) =>
      store.company.departments.map(({ id }) => {
        const scope = { stores, departments: [id] };
        const trades = days[period].map((day) => tradeOn(store, scope, day, 'actual'));
        return [`${period}/${id}`, sumOf(trades).items] as const;
      }),
    ),
  );
  return (department: number, period: Period) => sold.get(`${period}/${department}`) ?? 0;
}

/** The best and the worst sellers of each period. In each list, the first rank comes last. */
function rankings(soldOf: (period: Period) => Sold[], { store, session }: LoggedInContext) {
  const asOf = dateText(store.day(YESTERDAY), session.person);
  const entry = ({ name, quantity, upc }: Sold): RankedEntry => ({
    name,
    desc2: Math.round(quantity).toLocaleString('en-US'),
    desc4: upc && `${upc}: ${name}`,
    desc5: asOf,
  });
  const lists = PERIODS.flatMap((period) => {
    // The limit applies before rounding, so 0.9 is dropped although it would be shown as 1.
    // Sorting in place is harmless here, because the filter has made a new array.
    const rising = soldOf(period)
      .filter(({ quantity }) => quantity >= 1)
      .sort((one, other) => one.quantity - other.quantity)
      .map(entry);
    // From 2, 4, 6, 8, 10 and 12, top is 4, 6, 8, 10, 12 and bottom is 10, 8, 6, 4, 2. With fewer
    // than ten sellers, some stand in both lists, and with none both are empty.
    return [
      [rankingCode('top', period), rising.slice(-MAX_RANKED)],
      [rankingCode('bottom', period), rising.slice(0, MAX_RANKED).reverse()],
    ];
  });
  return Object.fromEntries(lists);
}

function itemsOf({ id }: Department, store: Store): Item[] {
  return store.records(goods).filter(({ department }) => department === id);
}

function unitsOf(department: Department, store: Store): string[] {
  const units = itemsOf(department, store).map(({ unit }) => unit);
  // Item comes before Pound whatever the order of the goods, and a unit that the department does
  // not sell is left out.
  return [...(units.includes('Ea') ? ['Item'] : []), ...(units.includes('Lb') ? ['Pound'] : [])];
}

/**
 * The item's share of its department's sales. The samples are only some of the items, so the shares add up to less than
 * 1.
 */
function shareOf({ itemId }: Item): number {
  // Depends on the id alone, so an item has the same share in every store and period. Id 5 gives
  // 35 % 11 = 2 and thus 5 / 400 = 0.0125; for whole ids from 0 up the share lies between 0.0075
  // and 0.0325.
  return (3 + ((itemId * 7) % 11)) / 400;
}

function keyOf({ name }: Department): string {
  return name.replace(' ', '_');
}
