import { isSameValue } from '@app/common/records';
import type { Choice } from '@app/domain/session/choice';
import { labelOf, stillOffered } from './form-rules';
import type { SupRequestSetup } from './request-form';
import { RequestTypeCode } from './request-list';

/** The steps by which a supervisor narrows down to an employee, each with the lookup that fills the next one. */
export const SETUP_LOOKUPS = {
  selectedStoreId: 'getDeptListByStore',
  selectedDeptId: 'getSubDeptOrPersonListByDept',
  selectedSubDeptId: 'getPersonListBySubDept',
} as const;

export type SetupLevel = keyof typeof SETUP_LOOKUPS;

export interface SetupPicker {
  field: SetupLevel;
  label: string;
  options: Choice[];
  isDisabled: boolean;
}

/** The employee of a gig may come from any store, so nothing is locked for it. */
export function setupPickers(setup: SupRequestSetup): SetupPicker[] {
  const isGig = isSameValue(setup.requestTypeId, RequestTypeCode.Gig);
  const pickers: SetupPicker[] = [
    {
      field: 'selectedStoreId',
      label: 'supervisor.scheduleEditFilter.Org',
      options: (isGig ? setup.allStoreList : setup.storeList) ?? [],
      isDisabled: !isGig && !!setup.storeDisabled,
    },
    {
      field: 'selectedDeptId',
      label: 'supervisor.scheduleEditFilter.Department',
      options: setup.deptList ?? [],
      isDisabled: !isGig && !!setup.deptDisabled,
    },
    {
      field: 'selectedSubDeptId',
      label: 'supervisor.scheduleEditFilter.SubDepartment',
      options: setup.subDeptList ?? [],
      isDisabled: !isGig && !!setup.subDeptDisabled,
    },
  ];
  return setup.showSubDept ? pickers : pickers.slice(0, 2);
}

/** The setup for another kind. A store that only a gig offers is cleared, and its employee with it. */
export function withType(before: SupRequestSetup, requestTypeId: number): SupRequestSetup {
  const setup = { ...before, requestTypeId };
  const showsStore = (one: SupRequestSetup) =>
    stillOffered(setupPickers(one)[0].options, [one.selectedStoreId]).length > 0;
  if (showsStore(setup) || !showsStore(before)) return setup;
  return {
    ...afterLookup('selectedStoreId', { ...setup, deptList: [], showSubDept: false }),
    selectedStoreId: null,
    // Locked and empty, the pickers would lead nowhere.
    storeDisabled: false,
  };
}

/** The reply to a lookup, without the choices that belonged to the earlier store or department. */
export function afterLookup(level: SetupLevel, reply: SupRequestSetup): SupRequestSetup {
  const kept = (items: Choice[] | null | undefined, field: SetupLevel | 'selectedFocusIndivId') =>
    stillOffered(items, [reply[field]]).at(0) ?? null;
  const cleared: Record<SetupLevel, SupRequestSetup> = {
    selectedStoreId: {
      selectedDeptId: kept(reply.deptList, 'selectedDeptId'),
      selectedSubDeptId: null,
      associateSelectItems: [],
      selectedFocusIndivId: null,
    },
    selectedDeptId: {
      selectedSubDeptId: kept(reply.subDeptList, 'selectedSubDeptId'),
      selectedFocusIndivId: null,
    },
    selectedSubDeptId: {
      selectedFocusIndivId: kept(reply.associateSelectItems, 'selectedFocusIndivId'),
    },
  };
  return { ...reply, ...cleared[level] };
}

/** For the summary of an availability request. */
export function setupNames(setup: SupRequestSetup) {
  const [org, department, subDepartment] = setupPickers(setup).map(({ options, field }) =>
    labelOf(options, setup[field]),
  );
  const employee = labelOf(setup.associateSelectItems, setup.selectedFocusIndivId);
  return { org, department, subDepartment, employee, showSubDepartment: !!setup.showSubDept };
}
