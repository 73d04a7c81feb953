import type { Choice } from './choice';
import type { PortalReply } from '@app/domain/portal/portal-reply';

/** The choices that lead to a reduced role. -1 means no choice. */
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

/** Sorts by label, upper case first. People with the same name keep the portal's order. */
export function byLabel(people: readonly Choice[]): Choice[] {
  return [...people].sort((a, b) => Number(a.label > b.label) - Number(a.label < b.label));
}
