/*
 * Fills the store, department and sub-department choices of the supervisor's filters and decides
 * whether a person falls inside such a filter. The lists build on each other: stores give
 * departments, and departments give sub-departments. Each lookup answers with a copy of the filter
 * it was sent, in which only the computed fields are replaced. `isCovered` works out
 * sub-department ids by the same formula as `subDepartmentsOf`, so the two must change together.
 */
import type { ManagementOperations } from '@app/domain/management/operations';
import { idsOf, type OrgFilter, type OrgIds } from '@app/domain/management/org-filter';
import type { MasterScheduleOperations } from '@app/domain/master-schedule/operations';
import { choices } from '../../choices';
import type { LoggedInContext, Operations } from '../../operations';
import type { Person, Store } from '../../store';

/** The status that the lists of open shifts ask for. */
const ANY_STATUS = 85;
/**
 * Spaces the ids of sub-departments: the second one of department 4 is 4 * 10 + 1 + 1 = 42. An
 * eleventh one would get 51, which is the first of department 5.
 */
const IDS_A_DEPARTMENT = 10;

/** What the supervisor can filter by, with the first store chosen. */
function orgFilter(context: LoggedInContext): OrgFilter {
  const { store, session } = context;
  // The focus must have at least one store, because the first item is read without a check.
  const storeItems = choices(store.storesOf(session.focus.org));
  const selected = { selectedStoreId: storeItems[0].value, selectedDeptId: 0 };
  return findDepartments({ storeItems, ...selected }, context);
}

/** The departments of the chosen stores: only where somebody works. */
function departmentsOf(
  { selectedStoreId, selectedStoreIdList }: OrgFilter,
  { store }: LoggedInContext,
) {
  // A list of stores, even an empty one, takes precedence over the single store.
  const stores = selectedStoreIdList ? idsOf(selectedStoreIdList) : [selectedStoreId];
  const people = store.company.people.filter((person) => isChosen(stores, person.store));
  return store.company.departments.filter(({ id }) => people.some((one) => one.department === id));
}

function subDepartmentsOf(store: Store, departments: readonly unknown[]) {
  return store.company.departments
    .filter(({ id }) => isChosen(departments, id))
    .flatMap(({ id, sub }) =>
      sub.map((label, index) => ({ value: id * IDS_A_DEPARTMENT + index + 1, label })),
    );
}

/** Whether a person belongs to the chosen stores, departments and sub-departments. No choice means all. */
export function isCovered(
  filter: OrgFilter,
  { id, store: home, department }: Person,
  store: Store,
) {
  const subs = store.company.departments.find((one) => one.id === department)?.sub ?? [];
  // People carry no sub-department of their own, so it is derived from their id: 5001 in
  // department 4 with three subs gives 5001 % 3 = 0 and thus 41. Without subs the result is 0,
  // below the ids handed out, so a choice of sub-departments leaves that person out.
  const sub = subs.length && (department ?? 0) * IDS_A_DEPARTMENT + (id % subs.length) + 1;
  const covers = (chosen: OrgIds | undefined, org: number | null) =>
    !chosen?.length || isChosen(idsOf(chosen), org);
  return (
    covers(filter.selectedStoreIdList, home) &&
    covers(filter.selectedDeptIdList, department) &&
    covers(filter.selectedSubDeptIdList, sub)
  );
}

/**
 * Converts the chosen ids first, so "12" matches 12. An id of null matches nothing, which excludes
 * people without a store or department once one is chosen.
 */
function isChosen(ids: readonly unknown[], id: number | null): boolean {
  return ids.some((one) => Number(one) === id);
}

function findDepartments(filter: OrgFilter, context: LoggedInContext): OrgFilter {
  const deptItems = choices(departmentsOf(filter, context));
  const subDeptItems = subDepartmentsOf(
    context.store,
    deptItems.map(({ value }) => value),
  );
  return { ...filter, message: '', deptItems, subDeptItems, scheduleStatusId: ANY_STATUS };
}

export const orgLists: Partial<Operations<ManagementOperations & MasterScheduleOperations>> = {
  enterVirtualScheduleList: (_credential, context) => orgFilter(context),
  findDeptAndSubDeptByOrg: findDepartments,
  findDeptAndSubDeptByOrgs: findDepartments,
  findSubDeptsByDeptIds: (filter, { store }) => ({
    ...filter,
    message: '',
    subDeptItems: subDepartmentsOf(store, idsOf(filter.selectedDeptIdList)),
  }),
};
