import { isSameValue } from '@app/common/records';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Credential } from '@app/domain/session/credential';
import type { Id } from './ticket';

/** The portal's proposal for an escalation, and what of it the user may change. */
export interface TicketReassignData {
  enableReassign?: boolean;
  defaultReassignPosition?: Id | null;
  /** The portal spells it so. */
  positonOverride?: boolean;
  defaultReassignOrgTypes?: Id[] | null;
  orgTypesOverride?: boolean;
  /** One org, despite the plural. */
  reassignOrgIds?: Id | null;
  days?: number | null;
  hours?: number | null;
  mins?: number | null;
  addDurationOverride?: boolean;
}

export interface ReassignOrgData extends PortalReply {
  positions?: { id: Id; name: string; level: number; orgLevel: number }[] | null;
  /** The level of a store. A position of a greater level needs org types. */
  unitOrgLevel?: number | null;
  orgTypes?: { id: Id; name: string; orgLevel: number }[] | null;
  orgs?: { orgId: Id; orgName: string; orgLevelId: number; orgTypeId: Id }[] | null;
  associateSelectionDisplay?: { displayName: string; selected?: boolean }[] | null;
}

export interface TicketEscalateRequest {
  credential: Credential;
  nodeDetailIds: Id[];
  orgIds: (Id | null)[];
  orgTypes: number[];
  positions: (Id | null)[];
  additionalDay: number | null;
  additionalHour: number | null;
  additionalMin: number | null;
}

/** The org types of the chosen position; nothing where it needs none. */
export function offeredOrgTypes(offer: ReassignOrgData, choice: TicketReassignData) {
  const position = chosenPosition(offer, choice);
  if (!position || !(Number(position.level) > Number(offer.unitOrgLevel))) return undefined;
  return (offer.orgTypes ?? []).filter(({ orgLevel }) => isSameValue(orgLevel, position.level));
}

export function offeredOrgs(offer: ReassignOrgData, choice: TicketReassignData) {
  const position = chosenPosition(offer, choice);
  if (!position) return [];
  const types = choice.defaultReassignOrgTypes ?? [];
  return (offer.orgs ?? [])
    .filter(({ orgLevelId }) => isSameValue(orgLevelId, position.orgLevel))
    .filter(({ orgTypeId }) => !types.length || types.some((id) => isSameValue(id, orgTypeId)));
}

/** Drops the org types and the org that the position does not offer, so that nothing unseen is sent. */
export function settledChoice(
  offer: ReassignOrgData,
  choice: TicketReassignData,
): TicketReassignData {
  const offered = offeredOrgTypes(offer, choice);
  // Types that the portal has fixed could not be chosen again.
  const stays = (type: Id) =>
    !!offered && (!choice.orgTypesOverride || offered.some(({ id }) => isSameValue(id, type)));
  const typed = {
    ...choice,
    defaultReassignOrgTypes: choice.defaultReassignOrgTypes?.filter(stays),
  };
  const hasOrg = offeredOrgs(offer, typed).some(({ orgId }) =>
    isSameValue(orgId, choice.reassignOrgIds),
  );
  return hasOrg ? typed : { ...typed, reassignOrgIds: null };
}

/** For a settled choice. What is still empty travels as null: the portal says what is missing. */
export function escalateRequest(
  credential: Credential,
  nodeDetailIds: Id[],
  choice: TicketReassignData,
): TicketEscalateRequest {
  return {
    credential,
    nodeDetailIds,
    orgIds: [choice.reassignOrgIds ?? null],
    orgTypes: (choice.defaultReassignOrgTypes ?? []).map(Number),
    positions: [choice.defaultReassignPosition ?? null],
    additionalDay: choice.days ?? null,
    additionalHour: choice.hours ?? null,
    additionalMin: choice.mins ?? null,
  };
}

function chosenPosition({ positions }: ReassignOrgData, choice: TicketReassignData) {
  return positions?.find(({ id }) => isSameValue(id, choice.defaultReassignPosition));
}
