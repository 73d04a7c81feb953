import type { Choice } from './choice';
import type { PortalReply } from '@app/domain/portal/portal-reply';

/** The steps towards a reduced role. -1 stands for no choice. */
export interface ReduceRoleData extends PortalReply {
  orgList?: Choice[];
  orgId?: number | string;
  positionList?: Choice[];
  positionId?: number | string;
  showOrgType?: boolean;
  isOrgDept?: boolean;
  orgTypeList?: Choice[];
  orgTypeId?: number | string;
  focusIndivList?: Choice[];
  focusIndivId?: number | string;
}

/** Capitals come before small letters, and people of one name stay as the portal has them. */
export function byLabel(people: readonly Choice[]): Choice[] {
  return [...people].sort((a, b) => Number(a.label > b.label) - Number(a.label < b.label));
}
