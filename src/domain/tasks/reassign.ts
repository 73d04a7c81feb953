import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';

/** What a task can be reassigned to, with the user's choices; chosen ids are texts. */
export interface TaskEscalateData extends PortalReply {
  currentOrgLevel?: number | null;
  unitOrgLevel?: number | null;
  orgLevels?: { id: number; name: string; description?: string | null }[] | null;
  orgs?: { orgId: number; orgName: string; orgLevelId: number }[] | null;
  /** `idString` lists the levels that have this type, with commas around each. */
  orgTypes?: LevelChoice[] | null;
  /** `idString` is the level where the position exists. */
  positions?: LevelChoice[] | null;
  orgIds?: string | null;
  orgLevel?: string | null;
  orgTypesId?: string[] | null;
  positionsId?: string[] | null;
  associateSelection?: SelectableAssociate[] | null;
  associateSelectionDisplay?: SelectableAssociate[] | null;
}

interface LevelChoice {
  id: number;
  name: string;
  idString: string;
}

export interface SelectableAssociate {
  lastName: string;
  displayName: string;
  selected?: boolean;
  display?: boolean;
}

export interface AssociateSelectionQuery {
  credential: Credential;
  selectedOrgs: number[];
  selectedOrgTypes: string[];
  selectedOrgLevel: string;
  selectedPositions: string[];
  actorType?: number | string | null;
}

export interface AssociateSelection extends PortalReply {
  associateSelection?: SelectableAssociate[] | null;
}

export interface TaskEscalateRequest {
  credential: Credential;
  taskId: number;
  orgIds: number[];
  orgLevel: number;
  orgTypes: number[];
  positions: number[];
  /** Set only if all occurrences of the task are reassigned. */
  all?: true;
}
