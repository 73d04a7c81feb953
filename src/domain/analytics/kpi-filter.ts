/*
 * Keeps the state of the KPI dashboard's filter and translates it both ways. A filter starts from
 * the defaults, goes out to the portal as credential slots, and takes over what the reply says its
 * figures are for. From filter and reply together come the choices of the filter page, and from
 * those the chips of the dashboard. Nothing here changes a filter in place: choices return the
 * fields to change, and adopting returns a new object.
 */
import { text } from '@app/common/text';
import type { CredentialSlots } from '@app/domain/session/credential';
import { rangeOf } from './date-range';
import {
  adoptScope,
  type AnalyticsFilter,
  type DayRange,
  type FilterChoice,
  idsOr,
  itemsOf,
  labelFor,
  textOr,
} from './filter';
import { KPI_SETTINGS } from './kpi-settings';
import type { KpiPayload } from './payloads';

export interface KpiFilter extends AnalyticsFilter {
  /** The series of the bars and of the cards' main value. */
  scenario1: string;
  /** The series that `scenario1` is compared with. */
  scenario2: string;
}

type Choice = FilterChoice<KpiFilter>;

const DONE = 'sollant.kpi.done';

/**
 * The empty store and department leave the choice to the portal, whose first reply fills them in
 * through `adoptKpiChoices`.
 */
export function defaultKpiFilter(today: Date): KpiFilter {
  const series = { scenario1: 'actual', scenario2: 'forecast' };
  return { periodId: 'yesterday', orgCode: '', orgType: '', ...series, ...rangeOf(today, today) };
}

export function isCustomPeriod({ periodId }: KpiFilter): boolean {
  return periodId === 'custom';
}

/** Only a custom period is sent with its days: the portal works out those of all others. */
export function sentRange(filter: KpiFilter): DayRange {
  // A custom period returns the whole filter, not just its two days, so callers should pick the
  // fields they need.
  return isCustomPeriod(filter) ? filter : { dateRangeStart: '', dateRangeEnd: '' };
}

/**
 * Empty choices go out as null, but the days stay empty texts when the period is not a custom one.
 */
export function kpiSlots(filter: KpiFilter): Partial<CredentialSlots> {
  const { dateRangeStart, dateRangeEnd } = sentRange(filter);
  return {
    paramString1: filter.periodId || null,
    paramString2: filter.orgCode || null,
    paramString3: dateRangeStart,
    paramString4: dateRangeEnd,
    paramString5: filter.orgType || null,
    paramString6: filter.scenario1 || null,
    paramString7: filter.scenario2 || null,
  };
}

/**
 * Either cards or charts are enough. A null reply has neither and gives false, so a true result
 * also rules out null.
 */
export function hasKpiFigures(reply: KpiPayload | null): reply is KpiPayload {
  return !!reply?.kpiCards?.length || Object.keys(reply?.metricCharts ?? {}).length > 0;
}

/** The dashboard names what its figures are; the filter page keeps the user's period and series. */
export function adoptKpiChoices(
  filter: KpiFilter,
  payload: KpiPayload,
  isFirstLoad: boolean,
): KpiFilter {
  // Null and empty ids from the portal both leave the filter's own value in place.
  return {
    ...adoptScope(filter, payload, isFirstLoad),
    periodId: payload.selectedPeriodId || filter.periodId,
    scenario1: payload.selectedCompareLeftId || filter.scenario1,
    scenario2: payload.selectedCompareRightId || filter.scenario2,
  };
}

/**
 * A period that the portal names but the app has no text for is shown by its id.
 */
const periodLabel = (id: string) => textOr(`sollant.kpi.period.${id}`, id);

export function compareLabel(id: string): string {
  return textOr(`sollant.kpi.compare.${id}`, id);
}

export function versusLabel(id: string): string {
  return `${text('sollant.kpi.vsPrefix')} ${compareLabel(id)}`;
}

/**
 * Prefers the name in the list, since `payload.orgLabel` may belong to another store than the one
 * in the filter; the result is empty when neither is there.
 */
export function orgLabel({ orgCode }: KpiFilter, payload: KpiPayload): string {
  return labelFor(payload.orgOptions, orgCode) || payload.orgLabel || '';
}

/**
 * The empty department must be handled first: it means the whole store, and the portal's own label
 * would name something else.
 */
export function orgTypeLabel({ orgType }: KpiFilter, payload: KpiPayload): string {
  if (!orgType) return text('sollant.kpi.totalStore');
  return labelFor(payload.orgTypeOptions, orgType) || payload.orgTypeLabel || orgType;
}

/** The fields of the filter page. */
export function kpiChoices(filter: KpiFilter, payload: KpiPayload = {}) {
  const { periodId, orgCode, orgType, scenario1, scenario2 } = filter;
  // The series chosen on the other side is listed but disabled, so a scenario is not compared with
  // itself. With actual against forecast, forecast is disabled on the left and actual on the
  // right.
  const series = (label: (id: string) => string, otherSide: string) =>
    idsOr(payload.compareSeriesIds, KPI_SETTINGS.compareSeriesIds).map((value) => ({
      value,
      label: label(value),
      disabled: value === otherSide,
    }));
  // Falls back to the code, so a chosen store is still shown before its name is known.
  const storeName = orgLabel(filter, payload) || orgCode;
  // Stands in for a missing store list, so the sheet can offer the current store; with no name and
  // no code it offers nothing.
  const ownStore = storeName ? [{ value: orgCode, label: storeName }] : [];
  const departmentName = orgTypeLabel(filter, payload);
  return {
    store: {
      title: 'sollant.kpi.orgPicker',
      ok: DONE,
      search: true,
      options: payload.orgOptions?.length ? itemsOf(payload.orgOptions) : ownStore,
      value: orgCode,
      shown: storeName,
      // Departments belong to a store, so a new store resets the choice to the whole store;
      // otherwise the old department's id would be sent along with the new store.
      change: (orgCode) => ({ orgCode, orgType: '' }),
    },
    department: {
      title: 'sollant.kpi.orgTypePicker',
      ok: DONE,
      search: true,
      options: payload.orgTypeOptions?.length
        ? departmentItems(payload)
        : [{ value: orgType, label: departmentName }],
      value: orgType,
      shown: departmentName,
      change: (orgType) => ({ orgType }),
    },
    left: {
      title: 'sollant.kpi.scenario1Picker',
      ok: DONE,
      options: series(compareLabel, scenario2),
      value: scenario1,
      shown: compareLabel(scenario1),
      change: (scenario1) => ({ scenario1 }),
    },
    right: {
      title: 'sollant.kpi.scenario2Picker',
      ok: DONE,
      options: series(versusLabel, scenario1),
      value: scenario2,
      shown: versusLabel(scenario2),
      change: (scenario2) => ({ scenario2 }),
    },
    period: {
      title: 'sollant.kpi.periodPicker',
      ok: DONE,
      options: idsOr(payload.periodIds, KPI_SETTINGS.periodIds).map((value) => ({
        value,
        label: periodLabel(value),
      })),
      value: periodId,
      shown: periodLabel(periodId),
      // The days stay as they are, even when the new period is a custom one.
      change: (periodId) => ({ periodId }),
    },
  } satisfies Record<string, Choice>;
}

/**
 * The buttons in the dashboard's first row. There is none for the department if the store has no departments to show.
 */
export function kpiChips(filter: KpiFilter, payload: KpiPayload = {}): Choice[] {
  const { department, left, right } = kpiChoices(filter, payload);
  // An empty list counts as no departments.
  const hasDepartments = !!payload.orgTypeOptions?.length;
  // The portal's explicit yes or no wins over the presence of a list. Only null or undefined falls
  // back to it, so false locks the department even when a list came along.
  const mayChoose = payload.showOrgTypeSelector ?? hasDepartments;
  // Replaces the options of the filter page, where a missing list leaves the current department as
  // the one entry. Here an empty list marks a chip that only shows its value, as for a chosen
  // department D1 without a list.
  const first = { ...department, options: mayChoose ? departmentItems(payload) : [] };
  const chips =
    hasDepartments || mayChoose || filter.orgType ? [first, left, right] : [left, right];
  // Copies each choice to give the dashboard's sheets another button text than the filter page
  // has.
  return chips.map((chip) => ({ ...chip, ok: 'common.ok' }));
}

/**
 * The portal's list lacks an entry for the whole store, so one with the empty value goes first;
 * with D1 alone in the list, the user gets two options.
 */
function departmentItems({ orgTypeOptions }: KpiPayload): Choice['options'] {
  return [{ value: '', label: text('sollant.kpi.totalStore') }, ...itemsOf(orgTypeOptions)];
}
