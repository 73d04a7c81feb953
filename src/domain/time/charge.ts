import { isSameValue, labelOf } from '@app/common/records';
import { fieldRules } from '@app/domain/portal/merge';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';

export type ChargeId = Choice['value'] | null | undefined;
type List = Choice[] | null;

/**
 * The organization to which hours are charged and the one where they were worked, with the options for both. Each form
 * uses other field names on the wire.
 */
export interface Charge {
  stores?: List;
  storeId?: ChargeId;
  depts?: List;
  deptId?: ChargeId;
  jobCodes?: List;
  jobCodeId?: ChargeId;
  /** Undefined in a form without a work organization. */
  workOrgSameAsCharge?: boolean;
  workStores?: List;
  workStoreId?: ChargeId;
  workDepts?: List;
  workDeptId?: ChargeId;
}

/** The charged organization and the work organization of one shift. */
export interface OrgJobCodeData extends PortalReply {
  storeList?: List;
  selectedChargeStoreId?: ChargeId;
  depList?: List;
  selectedChargeDepId?: ChargeId;
  jobCodeList?: List;
  selectedJobCodeId?: ChargeId;
  workOrgSameAsCharge?: boolean;
  selectedWorkStoreId?: ChargeId;
  workDepList?: List;
  /** The work department. The misspelt name is the portal's. */
  selectedWordDepId?: ChargeId;
  payTypeList?: List;
  selectedPayTypeId?: ChargeId;
  credential?: Credential;
}

export interface DeptItems extends PortalReply {
  deptItems?: List;
}

export interface JobCodeItems extends PortalReply {
  jobCodeItems?: List;
}

export const SHIFT_CHARGE_RULES = fieldRules<OrgJobCodeData>([
  {
    label: 'supervisor.ta.chargeOrgChange.ChargeOrgWorkOrg',
    fields: [
      'selectedChargeStoreId',
      'selectedChargeDepId',
      'selectedJobCodeId',
      'workOrgSameAsCharge',
      'selectedWorkStoreId',
      'selectedWordDepId',
    ],
    along: ['depList', 'jobCodeList', 'workDepList'],
    words: (data) => chargeWords(chargeOfShift(data)),
  },
  {
    label: 'supervisor.ta.PayType',
    fields: ['selectedPayTypeId'],
    words: (data) => labelOf(data.payTypeList, data.selectedPayTypeId),
  },
]);

/** "Store 12, Bakery, Baker / Store 12, Deli" */
export function chargeWords(charge: Charge): string {
  const charged = [
    labelOf(charge.stores, charge.storeId),
    labelOf(charge.depts, charge.deptId),
    labelOf(charge.jobCodes, charge.jobCodeId),
  ];
  const worked = [
    labelOf(charge.workStores, charge.workStoreId),
    labelOf(charge.workDepts, charge.workDeptId),
  ];
  return [charged, charge.workOrgSameAsCharge ? [] : worked]
    .map((names) => names.filter(Boolean).join(', '))
    .filter(Boolean)
    .join(' / ');
}

/** The id where the list offers it, else null. */
export function keptIn(list: List | undefined, id: ChargeId): ChargeId {
  return list?.some(({ value }) => isSameValue(value, id)) ? id : null;
}

/** Sets the departments of another store. Job codes are cleared, since they depend on the department. */
export function withDepts(charge: Charge, depts: List = []): Charge {
  const deptId = keptIn(depts, charge.deptId);
  const changed = { ...charge, depts, deptId };
  return deptId === null ? withJobCodes(changed, []) : changed;
}

export function withJobCodes(charge: Charge, jobCodes: List = []): Charge {
  return { ...charge, jobCodes, jobCodeId: keptIn(jobCodes, charge.jobCodeId) };
}

export function withWorkDepts(charge: Charge, workDepts: List = []): Charge {
  return { ...charge, workDepts, workDeptId: keptIn(workDepts, charge.workDeptId) };
}

/** Switches between one organization and two. The separate work organization is preset to the charged one. */
export function withSameWorkOrg(charge: Charge, workOrgSameAsCharge: boolean): Charge {
  const workStoreId = keptIn(charge.workStores, charge.storeId);
  const changed = { ...charge, workOrgSameAsCharge, workStoreId, workDeptId: charge.deptId };
  return withWorkDepts(changed, workStoreId === null ? [] : charge.depts);
}

export function chargeOfShift(data: OrgJobCodeData): Charge {
  return {
    stores: data.storeList,
    storeId: data.selectedChargeStoreId,
    depts: data.depList,
    deptId: data.selectedChargeDepId,
    jobCodes: data.jobCodeList,
    jobCodeId: data.selectedJobCodeId,
    workOrgSameAsCharge: !!data.workOrgSameAsCharge,
    workStores: data.storeList,
    workStoreId: data.selectedWorkStoreId,
    workDepts: data.workDepList ?? data.depList,
    workDeptId: data.selectedWordDepId,
  };
}

export function shiftWithCharge(data: OrgJobCodeData, charge: Charge): OrgJobCodeData {
  const { storeId, deptId, workOrgSameAsCharge } = charge;
  return {
    ...data,
    selectedChargeStoreId: storeId,
    depList: charge.depts,
    selectedChargeDepId: deptId,
    jobCodeList: charge.jobCodes,
    selectedJobCodeId: charge.jobCodeId,
    workOrgSameAsCharge,
    selectedWorkStoreId: workOrgSameAsCharge ? storeId : charge.workStoreId,
    selectedWordDepId: workOrgSameAsCharge ? deptId : charge.workDeptId,
  };
}
