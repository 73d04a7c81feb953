/*
 * Keeps the choices behind the pulse dashboard and translates them between the portal and the
 * filter controls. A filter starts from defaultPulseFilter, goes out through pulseSlots, and is
 * brought in line with the reply by one of the two adopt functions. pulseChoices and
 * pulseDepartmentChip then derive the controls from filter and reply together. Nothing here
 * changes a filter in place: adopting returns a new one, and a control's change returns just the
 * fields to replace.
 */
import { subtractDayToDate } from '@app/common/dates/calendar';
import { text } from '@app/common/text';
import type { CredentialSlots } from '@app/domain/session/credential';
import { rangeOf } from './date-range';
import {
  adoptNarrowing,
  adoptScope,
  type AnalyticsFilter,
  type FilterChoice,
  itemsOf,
  labelFor,
  textOr,
} from './filter';
import type { AnalyticsOption, PulsePayload } from './payloads';
import { PULSE_STORE_LEVELS } from './pulse-ids';

export interface PulseFilter extends AnalyticsFilter {
  storeLevel: string;
  subOrgType: string;
}

type Choice = FilterChoice<PulseFilter>;

const NONE = 'sollant.filter.none';

/**
 * The range runs from six days back to today, which is seven days with both ends counted.
 */
export function defaultPulseFilter(today: Date): PulseFilter {
  const range = rangeOf(subtractDayToDate(today, 6), today);
  return {
    periodId: 'wtd',
    storeLevel: 'store',
    orgCode: '',
    orgType: '',
    subOrgType: '',
    ...range,
  };
}

/**
 * Empty choices go out as null, but the fifth slot joins three by position. Its empty parts must
 * stay: the default filter gives "store||", and dropping a blank would shift a sub-department into
 * the department's place.
 */
export function pulseSlots(filter: PulseFilter): Partial<CredentialSlots> {
  return {
    paramString1: filter.periodId || null,
    paramString2: filter.orgCode || null,
    paramString3: filter.dateRangeStart || null,
    paramString4: filter.dateRangeEnd || null,
    paramString5: [filter.storeLevel || 'store', filter.orgType, filter.subOrgType].join('|'),
  };
}

/**
 * One chart with at least one bar is enough. A null reply, missing charts and empty bar lists all
 * give false.
 */
export function hasPulseFigures(reply: PulsePayload | null): reply is PulsePayload {
  return Object.values(reply?.metricCharts ?? {}).some((chart) => chart?.bars?.length);
}

/**
 * Takes over the choices that the portal's figures are for, except the period: the filter page returns that as it got
 * it.
 */
export function adoptPulseScope(
  filter: PulseFilter,
  payload: PulsePayload,
  isFirstLoad: boolean,
): PulseFilter {
  // The spread comes first so that the two fields below it override what it carries. An empty
  // level in the reply leaves the current one in place.
  return {
    ...adoptScope(filter, payload, isFirstLoad),
    storeLevel: payload.selectedStoreLevel || filter.storeLevel,
    subOrgType: adoptNarrowing(filter.subOrgType, payload.selectedSubOrgType, isFirstLoad),
  };
}

export function adoptPulseChoices(
  filter: PulseFilter,
  payload: PulsePayload,
  isFirstLoad: boolean,
): PulseFilter {
  const periodId = payload.selectedPeriodId || filter.periodId;
  // The period must follow the spread, which would otherwise put back the value from
  // adoptPulseScope.
  return { ...adoptPulseScope(filter, payload, isFirstLoad), periodId };
}

const levelLabel = (id: string) => textOr(`sollant.pulse.storeLevel.${id}`, id);

/** The fields of the filter page, from the widest to the narrowest. A new value clears those after it. */
export function pulseChoices(filter: PulseFilter, payload: PulsePayload = {}) {
  const { storeLevel, orgCode, orgType, subOrgType } = filter;
  const { storeLevelOptions, orgOptions, orgTypeOptions, subOrgTypeOptions } = payload;
  // An empty list counts like an absent one, so the level picker falls back to the fixed levels.
  const levels = storeLevelOptions?.length
    ? storeLevelOptions
    : PULSE_STORE_LEVELS.map((id) => ({ id, label: levelLabel(id) }));
  // An explicit flag wins, even false. Without one it takes two organizations, since a single one
  // leaves nothing to choose.
  const mayChooseOrg = payload.showOrgSelector ?? (orgOptions?.length ?? 0) > 1;
  return {
    level: {
      title: 'sollant.pulse.storeLevelPicker',
      options: (payload.showStoreLevelSelector ?? true) ? itemsOf(levels) : [],
      value: storeLevel,
      shown: labelFor(levels, storeLevel) || levelLabel(storeLevel),
      // The narrower choices were made under the old level and may not exist under the new one, so
      // they are emptied in the same change.
      change: (storeLevel) => ({ storeLevel, orgCode: '', orgType: '', subOrgType: '' }),
    },
    org: {
      title: 'sollant.pulse.orgPicker',
      search: true,
      options: mayChooseOrg ? itemsOf(orgOptions) : [],
      value: orgCode,
      shown: labelFor(orgOptions, orgCode) || orgCode,
      change: (orgCode) => ({ orgCode, orgType: '', subOrgType: '' }),
    },
    department: {
      title: 'sollant.pulse.deptPicker',
      ...narrowing(orgType, orgTypeOptions, payload.showOrgTypeSelector),
      change: (orgType) => ({ orgType, subOrgType: '' }),
    },
    subDepartment: {
      title: 'sollant.pulse.subDeptPicker',
      ...narrowing(subOrgType, subOrgTypeOptions, payload.showSubOrgTypeSelector),
      change: (subOrgType) => ({ subOrgType }),
    },
  } satisfies Record<string, Choice>;
}

/**
 * Builds the part that both department fields share. Unlike the organization field, one option is
 * enough here when the flag is absent, because the entry for no choice is added in front of it.
 */
function narrowing(
  value: string,
  options: AnalyticsOption[] | null | undefined,
  isOffered: boolean | null | undefined,
): Omit<Choice, 'title' | 'change'> {
  const items = [{ value: '', label: text(NONE) }, ...itemsOf(options)];
  return {
    search: true,
    options: (isOffered ?? !!options?.length) ? items : [],
    value,
    shown: value ? labelFor(options, value) || value : text(NONE),
  };
}

/** The department button of the dashboard; undefined if there is no department to choose or to show. */
export function pulseDepartmentChip(
  filter: PulseFilter,
  payload: PulsePayload = {},
): Choice | undefined {
  const { department } = pulseChoices(filter, payload);
  const { orgType } = filter;
  // A department that is already chosen keeps the button visible even when there are no options.
  if (!department.options.length && !orgType) return undefined;
  // The name comes from the options first, then from the reply's own label, and last from the bare
  // code.
  const name = labelFor(payload.orgTypeOptions, orgType) || payload.orgTypeLabel || orgType;
  return {
    ...department,
    title: 'sollant.pulse.orgTypePicker',
    options: payload.orgTypeOptions?.length ? department.options : [],
    shown: orgType ? name : text('sollant.pulse.deptPicker'),
  };
}
