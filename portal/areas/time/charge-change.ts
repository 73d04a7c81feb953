/*
 * Serves the form in which a supervisor changes who pays for a worked shift and where it was
 * worked. Opening and saving both start in supervisedShift, and the two list queries supply the
 * departments of a store and the job codes of a department. On saving, the typed ids become a
 * complete charge, which replaces the old one only after chargeFault finds nothing wrong.
 */
import type { OrgJobCodeData } from '@app/domain/time/charge';
import type { TaOperations } from '@app/domain/time/operations';
import type { Credential } from '@app/domain/session/credential';
import { DONE, type LoggedInContext } from '../../operations';
import { chargeFault, chargeStores, departmentsOf, jobCodesOf, PAY_TYPES } from './charges';
import { findWorked, type WorkedShift } from './punches';
import { employeeOf, forSupervisors, mustBeOpen, Refused } from './supervision';

type ChargeChange = Pick<
  TaOperations,
  'enterChargeandWorkOrgChange' | 'saveChargeandWorkOrgChange'
>;

export const chargeOperations = {
  baseQueryDeptItemsByStoreId: ({ paramLong2 }: Credential, { store }: LoggedInContext) => ({
    message: '',
    deptItems: departmentsOf(store, paramLong2),
  }),
  baseQueryJobCodeItemsByOrgId: ({ paramLong1 }: Credential, { store }: LoggedInContext) => ({
    message: '',
    jobCodeItems: jobCodesOf(store, paramLong1),
  }),
  ...forSupervisors<ChargeChange>({
    enterChargeandWorkOrgChange: enterChange,
    saveChargeandWorkOrgChange: saveChange,
  }),
};

function enterChange({ paramLong1 }: Credential, context: LoggedInContext): OrgJobCodeData {
  const { store } = context;
  const { charge } = supervisedShift(paramLong1, context);
  // The pay types are those for punched hours, plus the shift's present one even if it is of
  // another kind, so that the current selection does not drop out of the list.
  return {
    message: '',
    storeList: chargeStores(store),
    selectedChargeStoreId: charge.store,
    depList: departmentsOf(store, charge.store),
    selectedChargeDepId: charge.department,
    jobCodeList: jobCodesOf(store, charge.department),
    selectedJobCodeId: charge.jobCode,
    workOrgSameAsCharge:
      charge.workStore === charge.store && charge.workDepartment === charge.department,
    selectedWorkStoreId: charge.workStore,
    workDepList: departmentsOf(store, charge.workStore),
    selectedWordDepId: charge.workDepartment,
    payTypeList: PAY_TYPES.filter(({ forPunch, value }) => forPunch || value === charge.payType),
    selectedPayTypeId: charge.payType,
  };
}

function saveChange(data: OrgJobCodeData, context: LoggedInContext) {
  const shift = supervisedShift(data.credential?.paramLong1, context);
  // A field left undefined becomes NaN, which is in no list, so chargeFault names it: without a
  // department the answer is "Department is required."
  const charge = {
    store: Number(data.selectedChargeStoreId),
    department: Number(data.selectedChargeDepId),
    jobCode: Number(data.selectedJobCodeId),
    payType: Number(data.selectedPayTypeId),
    workStore: Number(data.selectedWorkStoreId),
    workDepartment: Number(data.selectedWordDepId),
  };
  const fault = chargeFault(context.store, charge);
  if (fault) throw new Refused(fault);
  shift.charge = charge;
  return DONE;
}

/**
 * Opening and saving share these steps, because the shift may have been deleted or its day closed
 * while the form was open.
 */
function supervisedShift(id: unknown, context: LoggedInContext): WorkedShift {
  const shift = findWorked(context.store, id);
  if (!shift) throw new Refused('This shift no longer exists.');
  employeeOf(context, shift.person.id);
  mustBeOpen(context.store, shift.date);
  return shift;
}
