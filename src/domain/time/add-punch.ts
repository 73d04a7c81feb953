import { isSameValue } from '@app/common/records';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Choice } from '@app/domain/session/choice';
import type { Charge } from './charge';
import type { WeekDay } from './weekly-timesheet';

type Id = Choice['value'];

/** One or two punches that a supervisor adds. The record is sent back whole. */
export interface AddPunchData extends PortalReply {
  associateId: number;
  punchPairItems?: Choice[] | null;
  selectedPunchPair?: Id | null;
  selectedDayId?: Id | null;
  startTimeStr?: string | null;
  endTimeStr?: string | null;
  storeItems?: Choice[] | null;
  selectedStoreId?: Id | null;
  deptItems?: Choice[] | null;
  selectedDeptId?: Id | null;
  jobCodeItems?: Choice[] | null;
  selectedJobCode?: Id | null;
  workStoreItems?: Choice[] | null;
  selectedWorkStoreId?: Id | null;
  workDeptItems?: Choice[] | null;
  selectedWorkDeptId?: Id | null;
  payTypeItems?: Choice[] | null;
  selectedPayType?: Id | null;
  workOrgEqualsChargeOrg?: boolean;
  weekDayList?: WeekDay[] | null;
}

/** The kinds that the app knows; any other is a pair of times within a shift. */
export const PunchPair = { Shift: 2, Single: 5 } as const;

export function isSinglePunch({ selectedPunchPair }: AddPunchData): boolean {
  return isSameValue(selectedPunchPair, PunchPair.Single);
}

/** Whether the punch names where its hours are charged. */
export function isCharged(punch: AddPunchData): boolean {
  return isSinglePunch(punch) || isSameValue(punch.selectedPunchPair, PunchPair.Shift);
}

/** The initial organizations of a punch. The work organization is always preset to the charged one. */
export function chargeOfPunch(data: AddPunchData): Charge {
  return {
    stores: data.storeItems,
    storeId: data.selectedStoreId,
    depts: data.deptItems,
    deptId: data.selectedDeptId,
    jobCodes: data.jobCodeItems,
    jobCodeId: data.selectedJobCode,
    workOrgSameAsCharge: true,
    workStores: data.workStoreItems,
    workDepts: data.workDeptItems,
  };
}

export function punchWithCharge(data: AddPunchData, charge: Charge): AddPunchData {
  const isSame = !!charge.workOrgSameAsCharge;
  return {
    ...data,
    selectedStoreId: charge.storeId,
    deptItems: charge.depts,
    selectedDeptId: charge.deptId,
    jobCodeItems: charge.jobCodes,
    selectedJobCode: charge.jobCodeId,
    workOrgEqualsChargeOrg: isSame,
    selectedWorkStoreId: isSame ? null : charge.workStoreId,
    workDeptItems: charge.workDepts,
    selectedWorkDeptId: isSame ? null : charge.workDeptId,
  };
}
