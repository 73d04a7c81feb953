/*
 * Builds the forms in which reports ask for parameters, checks them when they come back filled in,
 * and turns the choices into text for the finished report. `queryForm` and `timeForm` assemble the
 * parameters with `param`. `faultOf` and `chosenValues` later read the returned form by its type
 * codes and `isRelative`, not by parameter names. Only the form from `timeForm` is relative, with
 * a store and its departments.
 */
import { getItemsByIds } from '@app/common/records';
import type { QueryReportParam, ReportPerformReply } from '@app/domain/reports/report';
import { choices } from '../../choices';
import { dateText, readDateText } from '../../dates';
import type { LoggedInContext } from '../../operations';
import { MEAT_DEPARTMENT, STORE_LEVEL } from '../../store';

const TEXT = 0;
const DATE = 1;
const ONE = 3;
const SEVERAL = 4;
const FIXED = 5;
/** The one store that cuts no meat. */
const SMALL_STORE = 134;

/**
 * Values count from 1, so a default of '1' means the first label.
 */
const listOf = (...labels: string[]) => labels.map((label, index) => ({ value: index + 1, label }));

export function queryForm(context: LoggedInContext): ReportPerformReply {
  const items = choices(context.store.company.departments);
  const params = [
    param('place', 'Organization', FIXED, { value: context.session.focus.org.name }),
    ...days(context),
    param('departments', 'Departments', SEVERAL, { items, value: '2,3' }),
    param('order', 'Sort by', ONE, { items: listOf('Amount', 'Name'), value: '1' }),
    param('product', 'Product contains', TEXT),
  ];
  return { params };
}

export function timeForm(context: LoggedInContext): ReportPerformReply {
  const { org } = context.session.focus;
  // The first store is preselected, so the organization must have at least one.
  const stores = context.store.storesOf(org);
  // This choice travels as numbers in `generalLongList` instead of as text in `value`. Here 1 and
  // 2 preselect 'In' and 'Out'.
  const punches = { items: listOf('In', 'Out', 'Meal'), isNumeric: true, generalLongList: [1, 2] };
  return {
    isRelative: true,
    isStore: org.level >= STORE_LEVEL,
    tempstoreOrgId: stores[0].id,
    tempstoreOrgName: stores[0].name,
    tempstoreItems: choices(stores),
    ...departmentsOf(stores[0].id, context),
    params: [
      ...days(context),
      param('punches', 'Punch types', SEVERAL, punches),
      param('order', 'Sort by', ONE, { items: listOf('Time', 'Name'), taParamValue: '1' }),
      param('name', 'Name contains', TEXT),
    ],
  };
}

/**
 * Serves both the first form and a later change of store. Every department offered is also
 * preselected, and the id is converted because it may arrive as text.
 */
export function departmentsOf(storeId: unknown, { store }: LoggedInContext): ReportPerformReply {
  const departments = store.company.departments.filter(
    ({ id }) => Number(storeId) !== SMALL_STORE || id !== MEAT_DEPARTMENT,
  );
  return { tempdeptItems: choices(departments), tempdeptOrgIds: departments.map(({ id }) => id) };
}

/** Why a filled-in form is refused; undefined if it is not. */
export function faultOf(form: ReportPerformReply, { session }: LoggedInContext) {
  // Relies on `days` putting the first day before the last. Without date parameters both are
  // undefined, the comparison is false and nothing is refused. Equal days pass.
  const [from, to] = (form.params ?? [])
    .filter(({ type }) => type === DATE)
    .map(({ value }) => readDateText(value ?? '', session.person));
  if (from > to) return 'The last day lies before the first.';
  const hasDepartment = getItemsByIds(form.tempdeptItems, form.tempdeptOrgIds).length > 0;
  return form.isRelative && !hasDepartment ? 'Choose at least one department.' : undefined;
}

/** The chosen parameters, for the head of the finished report. */
export function chosenValues(form: ReportPerformReply): string[] {
  const labels = (items: QueryReportParam['items'], ids: unknown) =>
    getItemsByIds(items, ids)
      .map(({ label }) => label)
      .join(', ');
  const shown = ({ type, items, value, taParamValue, generalLongList }: QueryReportParam) => {
    // Dates are taken from `value` alone; for other types `taParamValue` wins, which the time form
    // uses for its sort order.
    const given = type === DATE ? value : (taParamValue ?? value);
    // Ids in text are split at commas, so '2,3' becomes the labels of two departments. A parameter
    // without items shows its text as it is.
    return items ? labels(items, generalLongList ?? given?.split(',')) : given;
  };
  const place = [
    `Store: ${labels(form.tempstoreItems, form.tempstoreOrgId)}`,
    `Departments: ${labels(form.tempdeptItems, form.tempdeptOrgIds)}`,
  ];
  return [
    ...(form.isRelative ? place : []),
    ...(form.params ?? []).map((one) => `${one.desc}: ${shown(one) || 'any'}`),
  ];
}

function days({ store, session }: LoggedInContext): QueryReportParam[] {
  return [
    param('from', 'First day', DATE, { value: dateText(store.day(-7), session.person) }),
    param('to', 'Last day', DATE, { value: dateText(store.day(0), session.person) }),
  ];
}

/**
 * `more` is spread last, so it can replace the empty default value.
 */
function param(name: string, desc: string, type: number, more?: Partial<QueryReportParam>) {
  return { name, desc, type, userInput: type !== FIXED, value: '', ...more };
}
