import { getItemsByIds } from '@app/common/records';
import type { PageRecord } from '@app/domain/schedule/page-record';
import type { Choice } from '@app/domain/session/choice';

export type OrgId = Choice['value'];
/** The ids of the chosen options. Some replies have the options themselves instead. */
export type OrgIds = (OrgId | Choice)[] | null;

/** Which stores, departments and sub-departments a list covers, and what can be chosen. */
export interface OrgFilter extends PageRecord {
  storeItems?: Choice[] | null;
  /** Used instead of `selectedStoreIdList` by filters for a single store. */
  selectedStoreId?: OrgId | null;
  selectedStoreIdList?: OrgIds;
  deptItems?: Choice[] | null;
  selectedDeptId?: OrgId | null;
  selectedDeptIdList?: OrgIds;
  subDeptItems?: Choice[] | null;
  selectedSubDeptIdList?: OrgIds;
  /** Sent with the departments, and returned with the filter. */
  scheduleStatusId?: OrgId | null;
}

interface OrgLevel {
  label: string;
  items: 'storeItems' | 'deptItems' | 'subDeptItems';
  several: boolean;
}

const ORG = 'supervisor.scheduleEditFilter.Org';

/** The fields with the chosen ids, from the store down. */
export const ORG_LEVELS = {
  selectedStoreId: { label: ORG, items: 'storeItems', several: false },
  selectedStoreIdList: { label: ORG, items: 'storeItems', several: true },
  selectedDeptId: {
    label: 'supervisor.scheduleEditFilter.Department',
    items: 'deptItems',
    several: false,
  },
  selectedDeptIdList: {
    label: 'schedule.storeSchedules.Dept',
    items: 'deptItems',
    several: true,
  },
  selectedSubDeptIdList: {
    label: 'supervisor.scheduleEditFilter.SubDepartment',
    items: 'subDeptItems',
    several: true,
  },
} satisfies Record<string, OrgLevel>;

export type OrgField = keyof typeof ORG_LEVELS;

export function idsOf(list: OrgIds | undefined): OrgId[] {
  return (list ?? []).map((entry) => (typeof entry === 'object' ? entry.value : entry));
}

/** The chosen options that a new list still has, or all of the list if it has none of them. */
export function keptOrAll(items: Choice[] | null | undefined, chosen?: OrgIds): OrgId[] {
  const kept = getItemsByIds(items, idsOf(chosen));
  return (kept.length ? kept : (items ?? [])).map(({ value }) => value);
}
