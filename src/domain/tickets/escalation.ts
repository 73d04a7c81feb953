import { isSameValue } from '@app/common/records';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Credential } from '@app/domain/session/credential';
import type { Id } from './ticket';

/** The portal's proposal for an escalation, and what of it the user may change. */
export interface TicketReassignData {
  enableReassign?: boolean;
  defaultReassignPosition?: Id | null;
  /** The misspelt name is the portal's. */
  positonOverride?: boolean;
  defaultReassignOrgTypes?: Id[] | null;
  orgTypesOverride?: boolean;
  /** A single organization, despite the plural. */
  reassignOrgIds?: Id | null;
  days?: number | null;
  hours?: number | null;
  mins?: number | null;
  addDurationOverride?: boolean;
}

export interface ReassignOrgData extends PortalReply {
  positions?: { id: Id; name: string; level: number; orgLevel: number }[] | null;
  /** The organization level of a store. Positions with a higher number also need organization types. */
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

/** The organization types for the selected position; undefined if it needs none. */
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

/**
 * Removes organization types and organizations that the selected position does not offer, so that no hidden value is
 * sent.
 */
export function settledChoice(
  offer: ReassignOrgData,
  choice: TicketReassignData,
): TicketReassignData {
  const offered = offeredOrgTypes(offer, choice);
  // Types that the user can't change must stay, since they could not be selected again.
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

/**
 * The request for a choice that `settledChoice` has checked. Missing values are sent as null, and the portal reports
 * them.
 */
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
