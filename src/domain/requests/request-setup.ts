import { isSameValue, labelOf } from '@app/common/records';
import type { Choice } from '@app/domain/session/choice';
import { stillOffered } from './form-rules';
import type { SupRequestSetup } from './request-form';
import { RequestTypeCode } from './request-list';

/** The choices that lead a supervisor to an employee, each with the lookup for the options of the next one. */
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

/** The pickers for store and departments. For a gig none is disabled, since the employee can be from any store. */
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

/**
 * The setup for another kind of request. A store that is only available for gigs is cleared, together with the
 * employee.
 */
export function withType(before: SupRequestSetup, requestTypeId: number): SupRequestSetup {
  const setup = { ...before, requestTypeId };
  const showsStore = (one: SupRequestSetup) =>
    stillOffered(setupPickers(one)[0].options, [one.selectedStoreId]).length > 0;
  if (showsStore(setup) || !showsStore(before)) return setup;
  return {
    ...afterLookup('selectedStoreId', { ...setup, deptList: [], showSubDept: false }),
    selectedStoreId: null,
    // A disabled picker without a value could not be filled in.
    storeDisabled: false,
  };
}

/** The reply to a lookup, without selected values that belonged to the previous store or department. */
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
